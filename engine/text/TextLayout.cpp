/*
 * Breaks a text into lines and places its glyphs. The constructor decodes the text and splits it
 * at line feeds, AddParagraph shapes each piece and cuts it to the width, and AddLine aligns and
 * stores one line. Advances and offsets are in ems until AddLine multiplies them by m_Em.
 */
#include "engine/text/TextLayout.h"

#include <algorithm>
#include <string>

#include "engine/text/Fonts.h"
#include "engine/text/Utf8.h"

namespace Engine {
namespace {

// A line is so many ems high, and this is where capitals have their middle above the baseline.
constexpr float LineHeight = 1.2f, CapitalMiddle = 0.385f;

bool IsAnyOf(char32_t letter, std::u32string_view list) { return list.find(letter) != list.npos; }
// U+2007, a space as wide as a figure, is left out because no line may break at it.
bool IsSpace(char32_t letter) {
  return letter == ' ' || letter == 0x3000 || letter == 0x200b ||
         (letter >= 0x2000 && letter <= 0x200a && letter != 0x2007);
}
// Chinese and Japanese letters and signs, which need no space to break a line at.
bool IsIdeographic(char32_t letter) {
  return (letter >= 0x2e80 && letter < 0xa000) || (letter >= 0xf900 && letter < 0xfb00) ||
         (letter >= 0xff00 && letter < 0xfff0) || (letter >= 0x20000 && letter < 0x40000);
}

// The index must be at least 1. No break comes before a space, so spaces stay at the end of the
// line they follow.
bool CanBreakBefore(std::u32string_view letters, size_t index) {
  char32_t before = letters[index - 1], after = letters[index];
  if (IsSpace(after)) return false;
  if (IsSpace(before)) return true;
  // A hyphen between two words, not the minus of a number.
  if (before == '-' || before == 0x2013) return index > 1 && !IsSpace(letters[index - 2]);
  if (!IsIdeographic(before) && !IsIdeographic(after)) return false;
  // Closing signs and small kana may not begin a line, and opening brackets may not end one.
  return !IsAnyOf(after,
                  U"、。，．・：；？！゛゜ヽヾゝゞ々ー”’）］｝〕〉》」』】〙〗°′″％℃…‥,.:;?!)]}%»"
                  U"ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ") &&
         !IsAnyOf(before, U"“‘（［｛〔〈《「『【〘〖([{«");
}

// How much of a line lies left of the text's origin.
float GetAlignedPart(TextAlignment alignment) {
  return alignment == TextAlignment::Left ? 0 : alignment == TextAlignment::Right ? 1 : 0.5f;
}

}  // namespace

TextLayout::TextLayout(std::string_view text, const TextStyle& style) : m_Em(style.Size / LineHeight) {
  std::u32string letters = DecodeUtf8(text);
  // The "<=" gives an empty text its one line, and a text that ends in a line feed an empty last
  // line.
  for (size_t start = 0; start <= letters.size();) {
    size_t end = std::min(letters.find('\n', start), letters.size());
    AddParagraph(letters, start, end, style);
    start = end + 1;
  }
  float width = 0;
  for (const Line& line : m_Lines) width = std::max(width, line.Width);
  auto height = static_cast<float>(m_Lines.size()) * style.Size;
  // Y is the bottom edge: three lines of size 1 reach from -2.5 to 0.5, as the origin is in the
  // middle of the first.
  m_Bounds = {-GetAlignedPart(style.Alignment) * width, style.Size / 2 - height, width, height};
}

// Fills each line as far as it goes, then cuts at the last allowed break. With room for four
// letters of one em, "aa bb" overflows at the last "b" and is cut before the first.
void TextLayout::AddParagraph(std::u32string_view letters, size_t start, size_t end, const TextStyle& style) {
  std::vector<PlacedGlyph> glyphs;
  Fonts::Get().Shape(letters, start, end, style.Font, glyphs);
  std::span<const PlacedGlyph> all = glyphs;
  // A hair more, so that a text fits into the width that was measured for it.
  float limit = style.Width / m_Em * 1.0001f;
  size_t first = 0, lastBreak = 0;
  float width = 0;
  for (size_t i = 0; style.Width > 0 && i < all.size(); ++i) {
    const PlacedGlyph& glyph = all[i];
    // Glyphs of the same letter must stay together, and each line keeps at least one letter,
    // however narrow the width.
    bool isNewLetter = i > first && glyph.Letter != all[i - 1].Letter;
    if (isNewLetter && CanBreakBefore(letters, glyph.Letter)) lastBreak = i;
    width += glyph.Advance;
    // Spaces may stick out past the limit, since AddLine removes them at the end of a line.
    if (width <= limit || !isNewLetter || IsSpace(letters[glyph.Letter])) continue;
    if (lastBreak <= first) {
      lastBreak = i;
      m_HasBrokenWord = true;
    }
    size_t next = all[lastBreak].Letter;
    AddLine(letters, start, next, all.subspan(first, lastBreak - first), style);
    start = next;
    first = lastBreak;
    width = 0;
    // The loop's ++i leads back to the first glyph of the new line, so what followed the break is
    // measured again.
    i = first - 1;
  }
  AddLine(letters, start, end, all.subspan(first), style);
}

void TextLayout::AddLine(std::u32string_view letters, size_t start, size_t end,
                         std::span<const PlacedGlyph> glyphs, const TextStyle& style) {
  while (end > start && IsSpace(letters[end - 1])) --end;
  while (!glyphs.empty() && glyphs.back().Letter >= end) glyphs = glyphs.first(glyphs.size() - 1);
  float width = 0;
  for (const PlacedGlyph& glyph : glyphs) width += glyph.Advance;
  float x = -GetAlignedPart(style.Alignment) * width;
  // The line is stored only below, so m_Lines.size() is still its index. At size 1.2 an em is 1,
  // and the baselines are at -0.385, -1.585 and so on.
  float y = -static_cast<float>(m_Lines.size()) * style.Size - CapitalMiddle * m_Em;
  for (const PlacedGlyph& glyph : glyphs) {
    m_Glyphs.push_back({glyph.Font, glyph.Glyph, (Vector2(x, 0) + glyph.Offset) * m_Em + Vector2(0, y)});
    x += glyph.Advance;
  }
  m_Lines.push_back({static_cast<uint32_t>(start), static_cast<uint32_t>(end), width * m_Em});
}

}  // namespace Engine
