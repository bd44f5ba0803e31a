/*
 * Packs pictures of glyphs into a square page, on shelves that are stacked from the bottom up and
 * filled from left to right. Add finds room, copies the coverage into the alpha of the pixels and
 * remembers the place under its key for Find. Places stay until SetSize empties the page, and
 * m_Version goes up with either change.
 */
#include "engine/text/FontPage.h"

namespace Engine {

constexpr int Gap = 2;

void FontPage::SetSize(int size) {
  m_Width = m_Height = size;
  // White all over: a soft edge then only fades, and never darkens.
  m_Pixels.assign(static_cast<size_t>(size) * static_cast<size_t>(size), Color32(255, 255, 255, 0));
  m_Shelves.clear();
  m_Places.clear();
  ++m_Version;
}

const GlyphPlace* FontPage::Find(uint64_t key) const {
  auto found = m_Places.find(key);
  return found == m_Places.end() ? nullptr : &found->second;
}

// Takes the lowest shelf that fits and wastes at most a third of its height: a height of 20 goes
// on shelves of 20 to 30. Otherwise it begins a new one on top, or gives null when there is no
// room.
FontPage::Shelf* FontPage::FindShelf(int width, int height) {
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

const GlyphPlace* FontPage::Add(uint64_t key, const GlyphPicture& picture) {
  // An edge, and room so that no neighbour shines in when the form is shown smaller than it was drawn.
  int width = picture.Width + 2, height = picture.Height + 2;
  Shelf* shelf = FindShelf(width + Gap, height + Gap);
  if (!shelf) return nullptr;
  int left = shelf->Used, bottom = shelf->Y;
  shelf->Used += width + Gap;

  for (int row = 0; row < picture.Height; ++row) {
    // Pictures come top row first, the page bottom row first: at bottom 10, three rows go to 13,
    // 12 and 11.
    size_t to = static_cast<size_t>(bottom + picture.Height - row) * static_cast<size_t>(m_Width) +
                static_cast<size_t>(left + 1);
    size_t from = static_cast<size_t>(row) * static_cast<size_t>(picture.Width);
    for (int column = 0; column < picture.Width; ++column) m_Pixels[to++].A = picture.Coverage[from++];
  }
  ++m_Version;

  auto size = static_cast<float>(m_Width);
  GlyphPlace place;
  place.Texture = Rect{left / size, bottom / size, width / size, height / size};
  place.Pixels =
      Rect{static_cast<float>(picture.Left - 1), static_cast<float>(picture.Top - picture.Height - 1),
           static_cast<float>(width), static_cast<float>(height)};
  return &(m_Places[key] = place);
}

}  // namespace Engine
