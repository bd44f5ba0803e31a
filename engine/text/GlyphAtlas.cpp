/*
 * Packs glyph bitmaps into one square texture, on shelves that are stacked upwards from row 0 and
 * filled from left to right. Add gets room from FindShelf, copies the coverage into the alpha
 * channel and keeps the place under the key, where Find looks it up. SetSize drops all of this,
 * and with it the pointers that Find and Add have returned.
 */
#include "engine/text/GlyphAtlas.h"

namespace Engine {

constexpr int Gap = 2;

void GlyphAtlas::SetSize(int size) {
  m_Width = m_Height = size;
  // White all over: a soft edge then only fades, and never darkens.
  m_Pixels.assign(static_cast<size_t>(size) * static_cast<size_t>(size), Color32(255, 255, 255, 0));
  m_Shelves.clear();
  m_Glyphs.clear();
  ++m_Version;
}

const AtlasGlyph* GlyphAtlas::Find(uint64_t key) const {
  auto found = m_Glyphs.find(key);
  return found == m_Glyphs.end() ? nullptr : &found->second;
}

// A shelf may be up to half as high again as needed: a height of 20 fits shelves of 20 to 30, and
// the lowest with room wins. Otherwise a new one opens above the last.
GlyphAtlas::Shelf* GlyphAtlas::FindShelf(int width, int height) {
  Shelf* best = nullptr;
  for (Shelf& shelf : m_Shelves)
    if (shelf.Height >= height && shelf.Height <= height + height / 2 && shelf.Used + width <= m_Width &&
        (!best || shelf.Height < best->Height))
      best = &shelf;
  if (best) return best;
  int y = m_Shelves.empty() ? 0 : m_Shelves.back().Y + m_Shelves.back().Height;
  if (y + height > m_Height || width > m_Width) return nullptr;
  return &m_Shelves.emplace_back(Shelf{y, height, 0});
}

const AtlasGlyph* GlyphAtlas::Add(uint64_t key, const GlyphBitmap& bitmap) {
  // An edge, and room so that no neighbour shines in when the glyph is shown smaller than it was drawn.
  int width = bitmap.Width + 2, height = bitmap.Height + 2;
  Shelf* shelf = FindShelf(width + Gap, height + Gap);
  if (!shelf) return nullptr;
  int left = shelf->Used, bottom = shelf->Y;
  shelf->Used += width + Gap;

  // Row 0 of the bitmap lands highest in the texture. The outermost pixels stay at alpha 0, which
  // makes the soft edge.
  for (int row = 0; row < bitmap.Height; ++row) {
    size_t to = static_cast<size_t>(bottom + bitmap.Height - row) * static_cast<size_t>(m_Width) +
                static_cast<size_t>(left + 1);
    size_t from = static_cast<size_t>(row) * static_cast<size_t>(bitmap.Width);
    for (int column = 0; column < bitmap.Width; ++column) m_Pixels[to++].A = bitmap.Coverage[from++];
  }
  ++m_Version;

  auto size = static_cast<float>(m_Width);
  AtlasGlyph glyph;
  glyph.Texture = Rect{left / size, bottom / size, width / size, height / size};
  glyph.Pixels = Rect{static_cast<float>(bitmap.Left - 1), static_cast<float>(bitmap.Top - bitmap.Height - 1),
                      static_cast<float>(width), static_cast<float>(height)};
  return &(m_Glyphs[key] = glyph);
}

}  // namespace Engine
