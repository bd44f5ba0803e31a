#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace KippoPlayset::Pieces {

// One entry of the PieceSKUList on its object or above.
class SerializedPieceSKU final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  const std::string& GetSKU() const { return m_SKU; }

 private:
  std::string m_SKU;
};

}  // namespace KippoPlayset::Pieces
