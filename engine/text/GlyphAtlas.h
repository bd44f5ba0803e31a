#pragma once

#include <cstdint>
#include <unordered_map>
#include <vector>

#include "engine/drawing/textures/Texture.h"
#include "engine/text/Font.h"

namespace Engine {

// Where a drawn glyph lies.
struct AtlasGlyph {
  // In the texture, from 0 to 1, with a soft edge of one pixel all around.
  Rect Texture;
  // The same rectangle around the glyph's origin, in pixels.
  Rect Pixels;
};

// A texture that gathers drawn glyphs. Nothing in it ever moves, so what was built on it stays right.
class GlyphAtlas final : public Texture {
 public:
  // Empties it.
  void SetSize(int size);

  // The glyph that was added under the key, or null.
  const AtlasGlyph* Find(uint64_t key) const;
  // Null when there is no room left.
  const AtlasGlyph* Add(uint64_t key, const GlyphBitmap& bitmap);

 private:
  // A row of glyphs of about one height.
  struct Shelf {
    int Y, Height, Used;
  };
  Shelf* FindShelf(int width, int height);

  std::vector<Shelf> m_Shelves;
  std::unordered_map<uint64_t, AtlasGlyph> m_Glyphs;
};

}  // namespace Engine
