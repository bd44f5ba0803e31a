#pragma once

#include <string_view>

namespace Pictures {

// Reads the numbers and words of an SVG attribute from left to right. Blanks and a comma may stand between
// them. What it does not find it throws as `std::invalid_argument`.
class ValueScanner {
 public:
  explicit ValueScanner(std::string_view text) : m_Text(text) {}

  bool IsAtEnd();
  bool IsAtNumber();
  double ReadNumber();
  // A single 0 or 1, which path data may write without a gap after it.
  bool ReadFlag();
  std::string_view ReadWord();
  char ReadCharacter();
  void Expect(char character);
  void ExpectEnd();

 private:
  void SkipBlanks();
  void SkipSeparator();
  [[noreturn]] void Fail(std::string_view expected) const;

  std::string_view m_Text;
};

// The whole text as one number; "px" may follow it.
double ReadLength(std::string_view text);

std::string_view Trim(std::string_view text);

}  // namespace Pictures
