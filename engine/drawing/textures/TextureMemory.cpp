#include "engine/drawing/textures/TextureMemory.h"

#include <GLES3/gl3.h>

#include "engine/core/Log.h"

namespace Engine {
namespace {

// The next mipmap level. The driver could make it too, but a software renderer takes a tenth of a second to
// compile that.
void Halve(std::vector<Color32>& pixels, int& width, int& height) {
  const int fullWidth = width, right = width > 1, above = height > 1 ? width : 0;
  width = std::max(width / 2, 1);
  height = std::max(height / 2, 1);
  Color32* half = pixels.data();
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) {
      // In place: what is written was read before.
      const Color32* p = pixels.data() + 2 * (y * fullWidth + x);
      if (p[0] == p[right] && p[0] == p[above] && p[0] == p[above + right]) {
        *half++ = p[0];
        continue;
      }
      auto mix = [&](uint8_t Color32::* part) {
        return static_cast<uint8_t>(
            (p->*part + p[right].*part + p[above].*part + p[above + right].*part + 2) / 4);
      };
      *half++ = {mix(&Color32::R), mix(&Color32::G), mix(&Color32::B), mix(&Color32::A)};
    }
}

}  // namespace

TextureMemory::TextureMemory() {
  glGenTextures(1, &m_White);
  // Made like any other, with a mipmap, so that what a driver compiles for one serves for all.
  const auto white = Make<Texture>();
  white->SetPixels(2, 2, std::vector<Color32>(4));
  Upload(m_White, *white);
}

TextureMemory::~TextureMemory() {
  glDeleteTextures(1, &m_White);
  for (const auto& [texture, copy] : m_Copies) glDeleteTextures(1, &copy.Name);
}

void TextureMemory::Upload(uint32_t name, const Texture& texture) {
  m_Pixels = texture.GetPixels();
  for (Color32& p : m_Pixels) {
    // As most are, above all on a page of glyphs, which comes anew with every new letter.
    if (p.A == 0) p = Color32(0, 0, 0, 0);
    if (p.A == 0 || p.A == 255) continue;
    auto multiply = [&](uint8_t value) { return static_cast<uint8_t>((value * p.A + 127) / 255); };
    p = {multiply(p.R), multiply(p.G), multiply(p.B), p.A};
  }
  glBindTexture(GL_TEXTURE_2D, name);
  int width = texture.GetWidth(), height = texture.GetHeight();
  for (int level = 0;; ++level) {
    glTexImage2D(GL_TEXTURE_2D, level, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 m_Pixels.data());
    if (width == 1 && height == 1) break;
    Halve(m_Pixels, width, height);
  }
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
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
