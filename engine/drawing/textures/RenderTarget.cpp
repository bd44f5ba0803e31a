/*
 * Makes a texture on the graphics card with a framebuffer around it and, when more than one sample
 * is asked for, a second framebuffer with multisampled memory to draw into. Resolve copies the
 * second into the texture, and Read takes its pixels from the texture's framebuffer, so with
 * several samples a drawing shows in neither before Resolve. The constructor, Resolve and Read
 * change the framebuffer bindings and do not restore them.
 */
#include "engine/drawing/textures/RenderTarget.h"

#include <GLES3/gl3.h>

#include <stdexcept>

namespace Engine {

RenderTarget::RenderTarget(int width, int height, int samples) : m_Width(width), m_Height(height) {
  GLint maxSamples = 0, largest = 0;
  glGetIntegerv(GL_MAX_SAMPLES, &maxSamples);
  glGetIntegerv(GL_MAX_RENDERBUFFER_SIZE, &largest);
  if (width < 1 || height < 1 || width > largest || height > largest)
    throw std::runtime_error("The graphics card cannot draw a picture of this size.");

  glGenTextures(1, &m_Texture);
  glBindTexture(GL_TEXTURE_2D, m_Texture);
  glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, width, height);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  glGenFramebuffers(1, &m_ResolvedFramebuffer);
  glBindFramebuffer(GL_FRAMEBUFFER, m_ResolvedFramebuffer);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, m_Texture, 0);

  if (samples > 1) {
    glGenRenderbuffers(1, &m_Samples);
    glBindRenderbuffer(GL_RENDERBUFFER, m_Samples);
    // More samples than the maximum are a GL error, so a request for 8 gets 4 where 4 is the most.
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, std::min(samples, maxSamples), GL_RGBA8, width, height);
    glGenFramebuffers(1, &m_Framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, m_Framebuffer);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, m_Samples);
  }
  // The scissor test cuts clears and blits too; left on, it would leave part of the new memory
  // undefined. The clear reaches the framebuffer bound last, and Resolve brings it to the texture.
  glDisable(GL_SCISSOR_TEST);
  glClearColor(0, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT);
  Resolve();
}

RenderTarget::~RenderTarget() {
  // GL ignores the name 0, so what was never made for one sample needs no check.
  glDeleteFramebuffers(1, &m_Framebuffer);
  glDeleteFramebuffers(1, &m_ResolvedFramebuffer);
  glDeleteRenderbuffers(1, &m_Samples);
  glDeleteTextures(1, &m_Texture);
}

void RenderTarget::Resolve() {
  if (!m_Framebuffer) return;
  glDisable(GL_SCISSOR_TEST);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, m_Framebuffer);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, m_ResolvedFramebuffer);
  glBlitFramebuffer(0, 0, m_Width, m_Height, 0, 0, m_Width, m_Height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

std::vector<Color32> RenderTarget::Read() const {
  std::vector<Color32> pixels(static_cast<size_t>(m_Width) * static_cast<size_t>(m_Height));
  glBindFramebuffer(GL_READ_FRAMEBUFFER, m_ResolvedFramebuffer);
  glReadPixels(0, 0, m_Width, m_Height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
  for (Color32& p : pixels) {
    // Opaque colours are right already, and an alpha of 0 cannot be divided by.
    if (p.A == 255 || p.A == 0) continue;
    // Half of alpha is added to round to the nearest: 64 at alpha 128 gives (16320 + 64) / 128 =
    // 128. A colour above its alpha, such as 200 at 100, would give 510 and is held at 255.
    auto divide = [&](uint8_t value) {
      return static_cast<uint8_t>(std::min(255, (value * 255 + p.A / 2) / p.A));
    };
    p = {divide(p.R), divide(p.G), divide(p.B), p.A};
  }
  return pixels;
}

}  // namespace Engine
