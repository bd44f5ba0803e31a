/*
 * Scans attribute text by cutting what has been read off the front of `m_Text`. That is a view, as
 * are the words returned, so the caller's text must outlive them. Numbers, flags and expected
 * characters also take the blanks and one comma behind them; words and single characters do not.
 */
#include "tools/pictures/ValueScanner.h"

#include <charconv>
#include <cmath>
#include <stdexcept>
#include <string>

namespace Pictures {

namespace {

constexpr std::string_view Blanks = " \t\r\n\f";

bool IsDigit(char character) { return character >= '0' && character <= '9'; }
bool IsLetter(char character) {
  return (character >= 'a' && character <= 'z') || (character >= 'A' && character <= 'Z');
}

}  // namespace

// Not a mere question: it drops leading blanks, so that `m_Text[0]` is the next real character
// when it answers false.
bool ValueScanner::IsAtEnd() {
  SkipBlanks();
  return m_Text.empty();
}

// Judges by the first character only, so "-x" passes here and throws in ReadNumber.
bool ValueScanner::IsAtNumber() {
  SkipBlanks();
  return !m_Text.empty() && (IsDigit(m_Text[0]) || std::string_view("+-.").find(m_Text[0]) != m_Text.npos);
}

double ValueScanner::ReadNumber() {
  if (!IsAtNumber()) Fail("a number");
  std::string_view digits = m_Text;
  // `std::from_chars` takes a minus sign but no plus sign.
  if (digits[0] == '+') digits.remove_prefix(1);
  double number = 0;
  const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
  // "1e999" is out of range, and "-inf" is parsed without an error, so both tests are needed.
  if (error != std::errc() || !std::isfinite(number)) Fail("a number");
  // Counted from `m_Text` and not from `digits`, so that a plus sign is removed as well. In
  // "1.5.5" the number ends at the second point, and the next call reads 0.5.
  m_Text.remove_prefix(static_cast<std::size_t>(end - m_Text.data()));
  SkipSeparator();
  return number;
}

// Takes one character and no more: from "0110" two calls read 0 and 1 and leave "10" for a number.
bool ValueScanner::ReadFlag() {
  SkipBlanks();
  if (m_Text.empty() || (m_Text[0] != '0' && m_Text[0] != '1')) Fail("0 or 1");
  const bool flag = m_Text[0] == '1';
  m_Text.remove_prefix(1);
  SkipSeparator();
  return flag;
}

std::string_view ValueScanner::ReadWord() {
  SkipBlanks();
  std::size_t length = 0;
  while (length < m_Text.size() && IsLetter(m_Text[length])) ++length;
  if (length == 0) Fail("a word");
  const std::string_view word = m_Text.substr(0, length);
  m_Text.remove_prefix(length);
  return word;
}

char ValueScanner::ReadCharacter() {
  if (IsAtEnd()) Fail("more");
  const char character = m_Text[0];
  m_Text.remove_prefix(1);
  return character;
}

void ValueScanner::Expect(char character) {
  if (IsAtEnd() || m_Text[0] != character) Fail("'" + std::string(1, character) + "'");
  m_Text.remove_prefix(1);
  SkipSeparator();
}

void ValueScanner::ExpectEnd() {
  if (!IsAtEnd()) Fail("nothing more");
}

void ValueScanner::SkipBlanks() {
  const std::size_t start = m_Text.find_first_not_of(Blanks);
  m_Text.remove_prefix(start == m_Text.npos ? m_Text.size() : start);
}

void ValueScanner::SkipSeparator() {
  SkipBlanks();
  // One comma at most, so in "1,,2" the second one makes the next ReadNumber throw.
  if (!m_Text.empty() && m_Text[0] == ',') m_Text.remove_prefix(1);
}

void ValueScanner::Fail(std::string_view expected) const {
  const std::string found = m_Text.empty() ? "the end" : "\"" + std::string(m_Text.substr(0, 20)) + "\"";
  throw std::invalid_argument("expected " + std::string(expected) + " but found " + found);
}

// "12px" gives 12. "12em" gets the message about units, while "12%" already fails in ReadWord, as
// a percent sign is no letter, and "12px 3" fails at the end.
double ReadLength(std::string_view text) {
  ValueScanner scanner(text);
  const double length = scanner.ReadNumber();
  if (!scanner.IsAtEnd() && scanner.ReadWord() != "px") {
    throw std::invalid_argument("\"" + std::string(text) + "\" must be a plain number, without a unit");
  }
  scanner.ExpectEnd();
  return length;
}

std::string_view Trim(std::string_view text) {
  const std::size_t start = text.find_first_not_of(Blanks);
  if (start == text.npos) return {};
  // The last position is an index, hence the 1: for " ab " it is 2 - 1 + 1 = 2 characters.
  return text.substr(start, text.find_last_not_of(Blanks) - start + 1);
}

}  // namespace Pictures
