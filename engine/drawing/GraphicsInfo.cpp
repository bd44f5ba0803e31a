/*
 * Asks OpenGL for the texts and the limit that describe the graphics card; a null answer becomes
 * an empty string.
 */
#include "engine/drawing/GraphicsInfo.h"

#include <GLES3/gl3.h>

namespace Engine {

GraphicsInfo GraphicsInfo::Get() {
  auto ask = [](GLenum name) {
    const auto* text = reinterpret_cast<const char*>(glGetString(name));
    return std::string(text ? text : "");
  };
  GraphicsInfo info{ask(GL_RENDERER), ask(GL_VENDOR), ask(GL_VERSION)};
  glGetIntegerv(GL_MAX_DRAW_BUFFERS, &info.TargetCount);
  return info;
}

}  // namespace Engine
