#pragma once

#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// A line of a play is written wrongly, or what it asks for did not happen.
class PlayFailure : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// One step of a play, read word by word. What is missing or wrong throws a PlayFailure.
class PlayLine {
 public:
  // The steps of a whole play, without comments and with its loops unrolled. A failure begins with the number
  // of the line.
  static std::vector<PlayLine> ReadAll(std::string_view text);
  static std::optional<double> ToNumber(std::string_view word);

  int GetNumber() const { return m_Number; }
  std::string GetText() const;
  // For an "if": how many of the steps after it hang on it.
  size_t GetBodySize() const { return m_BodySize; }

  bool IsAtEnd() const { return m_Next == m_Words.size(); }
  // The next word, or an empty one.
  std::string_view Peek() const { return IsAtEnd() ? std::string_view() : m_Words[m_Next]; }
  std::string Take(std::string_view what);
  double TakeNumber(std::string_view what);
  // Takes the next word if it is this one.
  bool TakeIf(std::string_view word);
  std::vector<std::string> TakeRest();
  // Takes "WORD NUMBER" off the end, if the line ends so.
  std::optional<double> TakeLast(std::string_view word);
  void ExpectEnd() const;

 private:
  using Iterator = std::vector<PlayLine>::const_iterator;
  static std::vector<PlayLine> Unroll(Iterator& next, Iterator end, const PlayLine* block, int depth);

  int m_Number = 0;
  std::vector<std::string> m_Words;
  size_t m_Next = 0, m_BodySize = 0;
};

}  // namespace Engine
