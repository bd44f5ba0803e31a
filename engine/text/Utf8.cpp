/*
 * Decodes UTF-8 one letter at a time, and goes on after broken bytes instead of failing.
 */
#include "engine/text/Utf8.h"

#include <cstdint>

namespace Engine {

std::u32string DecodeUtf8(std::string_view text) {
  constexpr char32_t smallest[] = {0, 0x80, 0x800, 0x10000};
  std::u32string letters;
  letters.reserve(text.size());
  for (size_t i = 0; i < text.size();) {
    auto first = static_cast<uint8_t>(text[i++]);
    // The lead byte tells how many bytes follow; 4 marks one that can't begin a letter. E2 82 AC
    // has two more and gives 0x20AC.
    size_t more = first < 0x80 ? 0 : first >> 5 == 6 ? 1 : first >> 4 == 14 ? 2 : first >> 3 == 30 ? 3 : 4;
    char32_t letter = more == 0 ? first : first & (0x3fu >> more);
    bool isWhole = more < 4 && i + more <= text.size();
    for (size_t k = 0; isWhole && k < more; ++k) {
      auto next = static_cast<uint8_t>(text[i + k]);
      isWhole = next >> 6 == 2;
      letter = letter << 6 | (next & 0x3fu);
    }
    // isWhole is tested first, as smallest has no entry for 4. Overlong forms and surrogates are
    // refused too. Only the lead byte is skipped then, so E2 82 41 becomes two U+FFFD and an "A".
    if (!isWhole || letter < smallest[more] || letter > 0x10ffff || (letter >= 0xd800 && letter < 0xe000)) {
      letters.push_back(0xfffd);
      continue;
    }
    i += more;
    if (letter == '\t') letter = ' ';
    bool isControl = letter < ' ' || (letter >= 0x7f && letter < 0xa0);
    if (!isControl || letter == '\n') letters.push_back(letter);
  }
  return letters;
}

}  // namespace Engine
