#pragma once

#include <string>

#include "engine/assets/Asset.h"

namespace KippoLocalization {

// Names a text, and says what to show when no string table has it.
class LocalizedStringDefinition final : public Engine::Asset {
 public:
  static void Declare(Engine::ClassBuilder& c);

  const std::string& GetKey() const { return m_Key; }
  const std::string& GetDefaultValue() const { return m_DefaultValue; }

 private:
  std::string m_Key, m_DefaultValue;
};

}  // namespace KippoLocalization
