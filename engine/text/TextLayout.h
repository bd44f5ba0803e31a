#pragma once

#include <cstdint>
#include <span>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/core/Math.h"
#include "engine/text/Font.h"

namespace Engine {

enum class TextAlignment { Left, Center, Right };
template <>
struct EnumNames<TextAlignment> {
  static constexpr std::pair<std::string_view, TextAlignment> Values[] = {
      {"Left", TextAlignment::Left}, {"Center", TextAlignment::Center}, {"Right", TextAlignment::Right}};
};

enum class FontStyle { Normal, Bold };
template <>
struct EnumNames<FontStyle> {
  static constexpr std::pair<std::string_view, FontStyle> Values[] = {{"Normal", FontStyle::Normal},
                                                                      {"Bold", FontStyle::Bold}};
};

struct TextStyle {
  // The height of a line. Capitals and figures stand in its middle.
  float Size = 1;
  FontStyle Font = FontStyle::Normal;
  TextAlignment Alignment = TextAlignment::Center;
  // Lines are broken at this width; 0 for never.
  float Width = 0;

  bool operator==(const TextStyle&) const = default;
};

// A text in lines: where each glyph goes and how much room it all takes. The origin is the middle of
// the first line's height and, after the alignment, the left end, the middle or the right end. The text is
// UTF-8; broken parts of it show as boxes.
//
// Lines break at spaces, after hyphens, and between Chinese and Japanese letters where their rules allow it.
// A word that is too long for a line is broken anywhere.
class TextLayout {
 public:
  // A glyph, with the place of its origin on the baseline.
  struct Glyph {
    uint8_t Font;
    uint32_t Index;
    Vector2 Position;
  };
  // Its letters in [Start, End), counted from the start of the text, without the spaces at its end.
  struct Line {
    uint32_t Start, End;
    float Width;
  };

  TextLayout() = default;
  TextLayout(std::string_view text, const TextStyle& style);

  const std::vector<Glyph>& GetGlyphs() const { return m_Glyphs; }
  // At least one.
  const std::vector<Line>& GetLines() const { return m_Lines; }
  const Rect& GetBounds() const { return m_Bounds; }
  // The size that the fonts are drawn at, in the unit of everything here.
  float GetEm() const { return m_Em; }
  bool HasBrokenWord() const { return m_HasBrokenWord; }

 private:
  void AddParagraph(std::u32string_view letters, size_t start, size_t end, const TextStyle& style);
  void AddLine(std::u32string_view letters, size_t start, size_t end, std::span<const PlacedGlyph> glyphs,
               const TextStyle& style);

  std::vector<Glyph> m_Glyphs;
  std::vector<Line> m_Lines;
  Rect m_Bounds;
  float m_Em = 0;
  bool m_HasBrokenWord = false;
};

}  // namespace Engine
