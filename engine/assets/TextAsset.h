#pragma once

#include <string>

#include "engine/assets/Asset.h"

namespace Engine {

// A text file: a string table, a list, a map.
class TextAsset final : public Asset {
 public:
  const std::string& GetText() const { return m_Text; }
  void SetText(std::string text) { m_Text = std::move(text); }
  bool ReadData(std::span<const uint8_t> bytes) override;

 private:
  std::string m_Text;
};

}  // namespace Engine
