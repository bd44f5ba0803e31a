#pragma once

#include <memory>

#include "devui/text/TextRenderer.h"
#include "engine/core/PerWorld.h"

// Debug texts in the scene. Calls of Draw may stay in the code, because they show nothing; to see a text, ask
// the shared renderer itself.
namespace KippoDebug::Label {

inline TextRenderer& GetDebugTextRenderer() {
  static Engine::PerWorld<std::shared_ptr<TextRenderer>> s_Renderer;
  if (!*s_Renderer) s_Renderer = std::make_shared<TextRenderer>(36);
  return **s_Renderer;
}

inline void Draw(std::string_view /*text*/, Engine::Vector3 /*position*/, Engine::Color = {},
                 float /*size*/ = 1) {}
inline void Draw(std::string_view /*text*/, const Engine::Matrix4& /*transform*/, Engine::Color) {}

}  // namespace KippoDebug::Label
