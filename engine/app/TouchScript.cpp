/*
 * Reads a script of touches and plays it back into the input. Read loads the file, Parse goes
 * through its lines and ParseLine makes an Entry of each. An error gains the number of the line in
 * Parse and the name of the file in Read on its way out. Play moves m_Next through the entries,
 * which are sorted by frame, and never back, so it has to be called with rising frames.
 */
#include "engine/app/TouchScript.h"

#include <algorithm>
#include <charconv>
#include <map>
#include <sstream>

#include "engine/app/CommandLine.h"
#include "engine/core/Format.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/input/InputSystem.h"

namespace Engine {
namespace {

// Takes the next word off the line; empty at its end.
std::string_view TakeWord(std::string_view& line) {
  // The \r lets files with Windows line ends pass.
  constexpr std::string_view blanks = " \t\r";
  // On a line of blanks alone the search finds nothing and returns npos; min turns that into the
  // whole length.
  line.remove_prefix(std::min(line.find_first_not_of(blanks), line.size()));
  std::string_view word = line.substr(0, line.find_first_of(blanks));
  line.remove_prefix(word.size());
  return word;
}

// The whole word must be a number. The range is tested as "not inside" rather than "outside", so
// that "nan", which from_chars accepts for a float, is refused too.
template <class T>
T TakeNumber(std::string_view& line, std::string_view what, T smallest, T largest) {
  std::string_view word = TakeWord(line);
  T number{};
  auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
  if (error != std::errc() || end != word.data() + word.size() || !(number >= smallest && number <= largest))
    throw UsageError(Format("\"{0}\" is no {1} from {2} to {3}", word, what, smallest, largest));
  return number;
}

}  // namespace

TouchScript::Entry TouchScript::ParseLine(std::string_view line) {
  Entry entry;
  entry.Frame = TakeNumber<uint64_t>(line, "frame", 1, 1'000'000'000);
  // Looks ahead on a copy, so that the line is still whole for the finger's number. "5 back now"
  // does not match and fails there, as "back" is no finger.
  if (std::string_view rest = line; TakeWord(rest) == "back" && TakeWord(rest).empty())
    return {entry.Frame, 0, Action::Back, {}};
  entry.Finger = TakeNumber(line, "finger", 0, 99);
  std::string_view action = TakeWord(line);
  if (action == "down")
    entry.Does = Action::Down;
  else if (action == "move")
    entry.Does = Action::Move;
  else if (action == "up")
    entry.Does = Action::Up;
  else
    throw UsageError(Format("\"{0}\" is none of down, move, up", action));
  entry.Position.X = TakeNumber(line, "X", 0.0f, 1.0f);
  entry.Position.Y = TakeNumber(line, "Y", 0.0f, 1.0f);
  if (std::string_view rest = TakeWord(line); !rest.empty())
    throw UsageError(Format("\"{0}\" is too much", rest));
  return entry;
}

TouchScript TouchScript::Parse(std::string_view text) {
  TouchScript script;
  // The last that each finger did.
  std::map<int, Entry> last;
  std::istringstream lines{std::string(text)};
  std::string line;
  for (int number = 1; std::getline(lines, line); ++number) {
    std::string_view rest = line;
    if (std::string_view word = TakeWord(rest); word.empty() || word.starts_with('#')) continue;
    try {
      Entry entry = ParseLine(line);
      script.m_Entries.push_back(entry);
      // The back key belongs to no finger, so the checks of order below do not concern it.
      if (entry.Does == Action::Back) continue;
      // A finger that is new counts as up since frame 0, so its first line has to be a down.
      Entry& before = last.try_emplace(entry.Finger, Entry{0, entry.Finger, Action::Up, {}}).first->second;
      if (entry.Frame < before.Frame)
        throw UsageError(Format("finger {0} goes back to frame {1}", entry.Finger, entry.Frame));
      // After an up only a down may follow, and after a down or a move only a move or an up.
      if ((before.Does == Action::Up) != (entry.Does == Action::Down))
        throw UsageError(Format("finger {0} is {1}", entry.Finger,
                                before.Does == Action::Up ? "not down" : "down already"));
      before = entry;
    } catch (const UsageError& error) {
      throw UsageError(Format("line {0}: {1}", number, error.what()));
    }
  }
  // Stable, so that a down and an up of one finger in the same frame keep their order.
  std::ranges::stable_sort(script.m_Entries, {}, &Entry::Frame);
  return script;
}

TouchScript TouchScript::Read(const std::string& file) {
  std::optional<std::string> text = Files::Read(file);
  if (!text) throw UsageError("cannot read the touches in " + file);
  try {
    return Parse(*text);
  } catch (const UsageError& error) {
    throw UsageError(file + ", " + error.what());
  }
}

void TouchScript::Play(uint64_t frame) {
  InputSystem& input = InputSystem::Get();
  Vector2 screen{static_cast<float>(Screen::GetWidth()), static_cast<float>(Screen::GetHeight())};
  // Entries of frames that were passed over are still played, so no finger stays down for want of
  // its up.
  for (; m_Next < m_Entries.size() && m_Entries[m_Next].Frame <= frame; ++m_Next) {
    const Entry& entry = m_Entries[m_Next];
    // Shares become places only now, with the size that the screen has in this frame.
    Vector2 position = entry.Position * screen;
    if (entry.Does == Action::Down)
      input.FingerDown(entry.Finger, position);
    else if (entry.Does == Action::Move)
      input.FingerMove(entry.Finger, position);
    else if (entry.Does == Action::Up)
      input.FingerUp(entry.Finger, position);
    else
      input.BackKey();
  }
}

}  // namespace Engine
