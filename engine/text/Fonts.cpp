#include "engine/text/Fonts.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "engine/assets/AssetStore.h"
#include "engine/core/Log.h"
#include "engine/drawing/Camera.h"
#include "engine/frame/World.h"
#include "engine/scene/Transform.h"
#include "engine/text/FontFiles.h"

namespace Engine {
namespace {

// An atlas begins small and is followed by larger ones, up to the usual size. Only a text that needs more
// room gets more.
constexpr int MinAtlasSize = 512, UsualAtlasSize = 1024, MaxAtlasSize = 4096;
constexpr int MinEm = 10, MaxEm = 400;

std::unique_ptr<Font> OpenFont(const std::string& name, const std::string& debianFolder) {
  if (auto font = Font::Open(FindFontFile(name, debianFolder))) return font;
  Log::Error(nullptr, "The font \"{0}\" is missing.", name);
  return nullptr;
}

// Stands for a letter that no font has.
GlyphBitmap DrawBox(int emPixels) {
  GlyphBitmap bitmap;
  bitmap.Width = emPixels * 6 / 10;
  bitmap.Height = emPixels * 77 / 100;
  bitmap.Left = emPixels / 20;
  bitmap.Top = bitmap.Height;
  int edge = std::max(emPixels / 14, 1);
  for (int y = 0; y < bitmap.Height; ++y)
    for (int x = 0; x < bitmap.Width; ++x) {
      bool isInside = x >= edge && y >= edge && x < bitmap.Width - edge && y < bitmap.Height - edge;
      bitmap.Coverage.push_back(isInside ? 0 : 255);
    }
  return bitmap;
}
constexpr float BoxAdvance = 0.7f;

}  // namespace

Fonts& Fonts::Get() { return World::Current().GetSystem<Fonts>(); }

Fonts::Fonts() {
  m_Fonts[Normal] = OpenFont("Comfortaa-Regular.ttf", "fonts/truetype/comfortaa");
  m_Fonts[Bold] = OpenFont("Comfortaa-Bold.ttf", "fonts/truetype/comfortaa");
  m_Fonts[Ideographic] = OpenFont("DroidSansFallback.ttf", "fonts-droid-fallback/truetype");
}
Fonts::~Fonts() = default;

uint8_t Fonts::FindFont(char32_t letter, FontStyle style) {
  for (uint8_t font : {style == FontStyle::Bold ? Bold : Normal, Ideographic})
    if (m_Fonts[font] && m_Fonts[font]->Has(letter)) return font;
  if (m_MissingLetters.insert(letter).second)
    Log::Warning(nullptr, "No font has the letter U+{0:X4}.", static_cast<uint32_t>(letter));
  return Box;
}

void Fonts::Shape(std::u32string_view letters, size_t start, size_t end, FontStyle style,
                  std::vector<PlacedGlyph>& glyphs) {
  while (start < end) {
    uint8_t font = FindFont(letters[start], style);
    size_t next = start + 1;
    while (next < end && (Font::IsJoining(letters[next]) || FindFont(letters[next], style) == font)) ++next;
    if (font == Box) {
      for (; start < next; ++start)
        if (!Font::IsJoining(letters[start]))
          glyphs.push_back({Box, 0, static_cast<uint32_t>(start), {}, BoxAdvance});
      continue;
    }
    size_t first = glyphs.size();
    m_Fonts[font]->Shape(letters, start, next, glyphs);
    for (size_t i = first; i < glyphs.size(); ++i) glyphs[i].Font = font;
    // An accent that the letter's font lacks is better left out than shown as a box.
    glyphs.erase(std::remove_if(glyphs.begin() + static_cast<ptrdiff_t>(first), glyphs.end(),
                                [](const PlacedGlyph& glyph) { return glyph.Glyph == 0; }),
                 glyphs.end());
    start = next;
  }
}

void Fonts::StartAtlas(int size) {
  // Texts that use the old atlas keep it until they are built anew.
  m_Atlas = &AssetStore::Get().Create<GlyphAtlas>("Letters");
  m_Atlas->SetSize(size);
  m_Material = &AssetStore::Get().Create<Material>("Letters");
  m_Material->SetShader("Textured");
  m_Material->GetProperties().SetTexture("Texture", m_Atlas.Get());
}

bool Fonts::AddToAtlas(const TextLayout& layout, int emPixels, std::vector<GlyphQuad>& quads) {
  quads.clear();
  float unitsPerPixel = layout.GetEm() / static_cast<float>(emPixels);
  for (const TextLayout::Glyph& glyph : layout.GetGlyphs()) {
    uint64_t key = static_cast<uint64_t>(emPixels) << 40 | uint64_t{glyph.Font} << 32 | glyph.Index;
    const AtlasGlyph* drawn = m_Atlas->Find(key);
    if (!drawn) {
      GlyphBitmap bitmap =
          glyph.Font == Box ? DrawBox(emPixels) : m_Fonts[glyph.Font]->Draw(glyph.Index, emPixels);
      drawn = m_Atlas->Add(key, bitmap);
    }
    if (!drawn) return false;
    const Rect& pixels = drawn->Pixels;
    if (pixels.Width <= 2) continue;  // a space
    quads.push_back(
        {{glyph.Position.X + pixels.X * unitsPerPixel, glyph.Position.Y + pixels.Y * unitsPerPixel,
          pixels.Width * unitsPerPixel, pixels.Height * unitsPerPixel},
         drawn->Texture});
  }
  return true;
}

Material& Fonts::Draw(const TextLayout& layout, int emPixels, std::vector<GlyphQuad>& quads) {
  if (!m_Atlas) StartAtlas(MinAtlasSize);
  for (bool isNewAtlas = false; !AddToAtlas(layout, emPixels, quads); isNewAtlas = true) {
    // A text lies in one atlas. One that does not even fit into the largest is drawn smaller.
    if (isNewAtlas && m_Atlas->GetWidth() == MaxAtlasSize) {
      if (emPixels <= MinEm) break;
      emPixels = std::max(emPixels / 2, MinEm);
    }
    StartAtlas(std::min(m_Atlas->GetWidth() * 2, isNewAtlas ? MaxAtlasSize : UsualAtlasSize));
  }
  return *m_Material;
}

int Fonts::GetEmPixels(const TextLayout& layout, const Transform& object, const Camera* camera,
                       int drawnEmPixels) {
  float pixelsPerUnit = 1;
  if (camera) {
    float distance = object.GetPosition().Z - camera->GetTransform().GetPosition().Z;
    pixelsPerUnit = camera->GetPixelSize().Y / (2 * camera->GetSizeAt(std::max(distance, camera->GetNear())));
  }
  float pixels = std::fabs(layout.GetEm() * object.GetScale().Y * pixelsPerUnit);
  // Sizes go up in steps, so that a text that grows on the screen is not drawn anew for every frame.
  int size = MinEm;
  while (static_cast<float>(size) < pixels && size < MaxEm) size += std::max(size / 8, 1);
  return size <= drawnEmPixels && size >= drawnEmPixels / 2 ? drawnEmPixels : size;
}

}  // namespace Engine
