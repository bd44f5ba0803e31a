#pragma once

#include <array>
#include <memory>
#include <string_view>
#include <unordered_set>
#include <vector>

#include "engine/assets/AssetHandle.h"
#include "engine/drawing/Material.h"
#include "engine/frame/WorldSystem.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/TextLayout.h"

namespace Engine {

class Camera;
class Transform;

// One glyph as a textured rectangle, around the text's origin.
struct GlyphQuad {
  Rect Area, Texture;
};

// The fonts of the app: a rounded one, and one for Chinese and Japanese where the first has no letter. They
// are looked for in the folder "fonts" of the files that ship with the app, then where Debian puts them.
//
// A letter that no font has is shown as a box, and logged once.
class Fonts final : public WorldSystem {
 public:
  static Fonts& Get();
  Fonts();
  ~Fonts() override;

  // Appends the glyphs of letters[start, end) as they stand side by side on one line.
  void Shape(std::u32string_view letters, size_t start, size_t end, FontStyle style,
             std::vector<PlacedGlyph>& glyphs);

  // Draws the glyphs of a text with an em of that many pixels. The answer is the material to show the
  // rectangles with.
  Material& Draw(const TextLayout& layout, int emPixels, std::vector<GlyphQuad>& quads);
  // The size to draw a text at, as the camera shows it now. It stays at the size that the text is drawn at,
  // if any, while that looks well.
  static int GetEmPixels(const TextLayout& layout, const Transform& object, const Camera* camera,
                         int drawnEmPixels = 0);

 private:
  enum : uint8_t { Normal, Bold, Ideographic, FileCount, Box = FileCount };

  uint8_t FindFont(char32_t letter, FontStyle style);
  bool AddToAtlas(const TextLayout& layout, int emPixels, std::vector<GlyphQuad>& quads);
  void StartAtlas(int size);

  std::array<std::unique_ptr<Font>, FileCount> m_Fonts;
  std::unordered_set<char32_t> m_MissingLetters;
  AssetHandle<GlyphAtlas> m_Atlas;
  AssetHandle<Material> m_Material;
};

}  // namespace Engine
