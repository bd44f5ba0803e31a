#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"

namespace KippoApp::Content {

// What a playset needs from the graphics card.
class GraphicsSettings final : public Engine::Asset {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Shaders that no material of the playset names, by name.
  const std::vector<std::string>& GetAlwaysIncludedShaders() const { return m_AlwaysIncludedShaders; }
  void SetAlwaysIncludedShaders(std::vector<std::string> shaders) {
    m_AlwaysIncludedShaders = std::move(shaders);
  }

 private:
  std::vector<std::string> m_AlwaysIncludedShaders;
};

}  // namespace KippoApp::Content
