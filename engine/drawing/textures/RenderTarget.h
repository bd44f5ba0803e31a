#pragma once

#include <cstdint>
#include <vector>

#include "engine/core/Math.h"

namespace Engine {

// Memory of the graphics card to draw into, with several samples a pixel, and the resolved picture of it.
// With one sample the two are the same. Colours are multiplied by alpha there.
class RenderTarget {
 public:
  RenderTarget(int width, int height, int samples = 4);
  ~RenderTarget();
  RenderTarget(const RenderTarget&) = delete;
  RenderTarget& operator=(const RenderTarget&) = delete;

  int GetWidth() const { return m_Width; }
  int GetHeight() const { return m_Height; }
  uint32_t GetFramebuffer() const { return m_Framebuffer ? m_Framebuffer : m_ResolvedFramebuffer; }
  // What was drawn up to the last Resolve, as a texture.
  uint32_t GetTexture() const { return m_Texture; }
  // Brings the resolved picture up to date.
  void Resolve();
  // The resolved picture, bottom row first, with colours as they were before they were multiplied.
  std::vector<Color32> Read() const;

 private:
  int m_Width, m_Height;
  uint32_t m_Framebuffer = 0, m_Samples = 0;
  uint32_t m_ResolvedFramebuffer = 0, m_Texture = 0;
};

}  // namespace Engine
