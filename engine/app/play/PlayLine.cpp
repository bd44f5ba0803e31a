/*
 * Splits a play into lines of words, flattens its blocks, and then hands the words of a line out
 * to whoever reads it. After ReadAll no loop is left, only copies of its steps, and an "if"
 * carries the count of steps that depend on it. Reading moves m_Next forward; TakeLast instead
 * shortens the line from its end, so the order of calls matters.
 */
#include "engine/app/play/PlayLine.h"

#include <charconv>
#include <iomanip>
#include <sstream>
#include <utility>

#include "engine/core/Format.h"

namespace Engine {
namespace {

// Inside of each other. Deeper ones are a mistake, and would overflow the stack.
constexpr int MaxDepth = 20;

}  // namespace

std::vector<PlayLine> PlayLine::ReadAll(std::string_view text) {
  std::vector<PlayLine> lines;
  std::istringstream rows{std::string(text)};
  std::string row;
  // Blank lines and comments are counted too, so the numbers match the text. Lines without words
  // are then dropped, which is why Unroll may look at words[0]. A # starts a comment only at the
  // beginning of a word: "Cup#2" stays whole.
  for (int number = 1; std::getline(rows, row); ++number) {
    PlayLine line;
    line.m_Number = number;
    std::istringstream words(row);
    for (std::string word; (words >> std::ws).peek() != '#' && words >> std::quoted(word);)
      line.m_Words.push_back(word);
    if (!line.IsAtEnd()) lines.push_back(std::move(line));
  }
  Iterator next = lines.begin();
  return Unroll(next, lines.end(), nullptr, 0);
}

// Nested calls share next, so when one returns after its "end", the caller goes on right behind
// it. Outside of a block "end" is kept as a step, which Play then refuses as an unknown verb.
std::vector<PlayLine> PlayLine::Unroll(Iterator& next, Iterator end, const PlayLine* block, int depth) {
  if (depth > MaxDepth)
    throw PlayFailure(
        Format("{0}: more than {1} loops or conditions lie in each other", block->m_Number, MaxDepth));
  std::vector<PlayLine> steps;
  while (next != end) {
    const PlayLine& line = *next++;
    const std::vector<std::string>& words = line.m_Words;
    if (words[0] == "end" && block) return steps;
    if (words[0] == "if") {
      const std::vector<PlayLine> body = Unroll(next, end, &line, depth + 1);
      // Counted after unrolling: an "if" around a "repeat 3" of two steps has a body of 6.
      steps.emplace_back(line).m_BodySize = body.size();
      steps.insert(steps.end(), body.begin(), body.end());
      continue;
    }
    if (words[0] != "repeat" && words[0] != "for") {
      steps.push_back(line);
      continue;
    }
    std::vector<std::string> values;
    if (words[0] == "for" && words.size() > 3 && words[2] == "in")
      values.assign(words.begin() + 3, words.end());
    else if (double count = ToNumber(words.back()).value_or(0);
             words.size() == 2 && count >= 1 && count <= 1e5)
      values.resize(static_cast<size_t>(count));
    else
      throw PlayFailure(Format("{0}: \"repeat COUNT\" or \"for NAME in WORD...\" expected", line.m_Number));
    // The body is unrolled before its variable is filled in. An inner "for" may therefore list
    // "$n" among its words, but an inner "repeat" needs a plain number.
    const std::vector<PlayLine> body = Unroll(next, end, &line, depth + 1);
    const std::string variable = "$" + words[1];
    for (const std::string& value : values) {
      // Each round changes its own copy. The search resumes behind the inserted value, so a value
      // that contains the variable does not loop forever.
      for (PlayLine step : body) {
        for (std::string& word : step.m_Words)
          for (size_t at = 0; (at = word.find(variable, at)) != word.npos; at += value.size())
            word.replace(at, variable.size(), value);
        steps.push_back(std::move(step));
      }
    }
  }
  if (block) throw PlayFailure(Format("{0}: its \"end\" is missing", block->m_Number));
  return steps;
}

std::optional<double> PlayLine::ToNumber(std::string_view word) {
  double number = 0;
  const auto [last, error] = std::from_chars(word.data(), word.data() + word.size(), number);
  // The whole word must be a number: "2" is one, "2m" and an empty word are not.
  return error == std::errc() && last == word.data() + word.size() ? std::optional(number) : std::nullopt;
}

std::string PlayLine::GetText() const {
  std::string text;
  for (const std::string& word : m_Words) text += (text.empty() ? "" : " ") + word;
  return text;
}

std::string PlayLine::Take(std::string_view what) {
  if (IsAtEnd()) throw PlayFailure(Format("{0} is missing", what));
  return m_Words[m_Next++];
}

double PlayLine::TakeNumber(std::string_view what) {
  const std::string word = Take(what);
  if (const std::optional<double> number = ToNumber(word)) return *number;
  throw PlayFailure(Format("\"{0}\" is no number for {1}", word, what));
}

bool PlayLine::TakeIf(std::string_view word) {
  if (Peek() != word) return false;
  ++m_Next;
  return true;
}

std::vector<std::string> PlayLine::TakeRest() {
  const auto first = m_Words.begin() + static_cast<ptrdiff_t>(std::exchange(m_Next, m_Words.size()));
  return {first, m_Words.end()};
}

std::optional<double> PlayLine::TakeLast(std::string_view word) {
  // Words already taken do not count. If the last word is no number, the line stays as it was.
  if (m_Words.size() < m_Next + 2 || m_Words.end()[-2] != word) return std::nullopt;
  const std::optional<double> number = ToNumber(m_Words.back());
  if (number) m_Words.resize(m_Words.size() - 2);
  return number;
}

void PlayLine::ExpectEnd() const {
  if (!IsAtEnd()) throw PlayFailure(Format("\"{0}\" is too much", Peek()));
}

}  // namespace Engine
