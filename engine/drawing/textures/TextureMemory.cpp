#include "engine/drawing/textures/TextureMemory.h"

#include <GLES3/gl3.h>

#include "engine/core/Log.h"

namespace Engine {

TextureMemory::TextureMemory() {
  glGenTextures(1, &m_White);
  glBindTexture(GL_TEXTURE_2D, m_White);
  const Color32 white;
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, 1, 1, 0, GL_RGBA, GL_UNSIGNED_BYTE, &white);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
}

TextureMemory::~TextureMemory() {
  glDeleteTextures(1, &m_White);
  for (const auto& [texture, copy] : m_Copies) glDeleteTextures(1, &copy.Name);
}

void TextureMemory::Upload(uint32_t name, const Texture& texture) {
  std::vector<Color32> pixels = texture.GetPixels();
  for (Color32& p : pixels) {
    auto multiply = [&](uint8_t value) { return static_cast<uint8_t>((value * p.A + 127) / 255); };
    p = {multiply(p.R), multiply(p.G), multiply(p.B), p.A};
  }
  glBindTexture(GL_TEXTURE_2D, name);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, texture.GetWidth(), texture.GetHeight(), 0, GL_RGBA,
               GL_UNSIGNED_BYTE, pixels.data());
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  glGenerateMipmap(GL_TEXTURE_2D);
}

uint32_t TextureMemory::Find(const Texture* texture) {
  if (!texture) return m_White;
  if (const auto* drawn = Cast<RenderTexture>(texture)) {
    RenderTarget* target = FindTarget(*drawn);
    return target ? target->GetTexture() : m_White;
  }
  if (texture->GetPixels().empty()) return m_White;
  Copy& copy = m_Copies[texture];
  if (copy.Version != texture->GetVersion()) {
    if (!copy.Name) glGenTextures(1, &copy.Name);
    Upload(copy.Name, *texture);
    copy.Version = texture->GetVersion();
  }
  return copy.Name;
}

RenderTarget* TextureMemory::FindTarget(const RenderTexture& texture) {
  if (texture.GetWidth() == 0 || texture.GetHeight() == 0) return nullptr;
  Copy& copy = m_Copies[&texture];
  if (copy.Version != texture.GetVersion()) {
    copy.Version = texture.GetVersion();
    copy.Target.reset();
    try {
      copy.Target =
          std::make_unique<RenderTarget>(texture.GetWidth(), texture.GetHeight(), texture.GetSamples());
    } catch (...) {
      Log::CurrentException(&texture);
    }
  }
  return copy.Target.get();
}

void TextureMemory::ReleaseUnused() {
  std::erase_if(m_Copies, [](const auto& entry) {
    if (entry.first) return false;
    glDeleteTextures(1, &entry.second.Name);
    return true;
  });
}

}  // namespace Engine
