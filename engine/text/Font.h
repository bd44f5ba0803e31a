#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"

namespace Engine {

// A glyph (the drawn form of a letter) in its place on a line. Lengths are in ems, the size that a font is
// drawn at.
struct PlacedGlyph {
  // Which of the app's fonts it comes from; see Fonts.
  uint8_t Font = 0;
  uint32_t Glyph = 0;
  // The first letter that it stands for, counted from the start of the text.
  uint32_t Letter = 0;
  // From the pen on the baseline to the glyph's origin.
  Vector2 Offset;
  // How far the pen moves on.
  float Advance = 0;
};

// A drawn glyph: how much each pixel is covered, top row first.
struct GlyphBitmap {
  int Width = 0, Height = 0;
  // From the glyph's origin on the baseline to the left and the top edge, in pixels.
  int Left = 0, Top = 0;
  std::vector<uint8_t> Coverage;
};

// One font file: which letters it has, how they stand side by side, and what they look like.
class Font {
 public:
  // Null when the file is missing or no font.
  static std::unique_ptr<Font> Open(const std::string& path);
  ~Font();

  bool Has(char32_t letter) const;
  // Whether it belongs to the letter before it: an accent, or an invisible sign.
  static bool IsJoining(char32_t letter);
  // Appends the glyphs of letters[start, end), with the spacing that the pairs ask for.
  void Shape(std::u32string_view letters, size_t start, size_t end, std::vector<PlacedGlyph>& glyphs) const;
  // Draws a glyph so that an em is that many pixels high.
  GlyphBitmap Draw(uint32_t glyph, int emPixels) const;

 private:
  struct Parts;
  explicit Font(std::unique_ptr<Parts> parts);
  std::unique_ptr<Parts> m_Parts;
};

}  // namespace Engine
