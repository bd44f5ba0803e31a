/*
 * Turns the program's arguments into a CommandLine, and makes the help text from the same table.
 * That table has a row for each switch: its name, the names of its values, its help and a function
 * that stores the values. CommandLine::Read walks the arguments from left to right, looks up the
 * row for each switch and passes its function just as many of the next arguments as the row names
 * values. Checks that need the whole line come after the walk. What is wrong leaves as a
 * UsageError.
 */
#include "engine/app/CommandLine.h"

#include <charconv>
#include <filesystem>

#include "engine/core/Format.h"

namespace Engine {
namespace {

// The whole text has to be digits: "12x" stops from_chars before the end, "-1" is refused because
// the type has no sign, and a number too large for 64 bits gives an error.
uint64_t ReadNumber(std::string_view text, uint64_t smallest, std::string_view name) {
  uint64_t number = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size() || number < smallest)
    throw UsageError(Format("{0}: \"{1}\" is no whole number from {2} on", name, text, smallest));
  return number;
}

// The views point to string literals, which live as long as the program does.
struct Switch {
  std::string_view Name;
  // The names of the values that follow it.
  std::vector<std::string_view> Values;
  std::string_view Help;
  // May index the values without a check, as CommandLine::Read passes exactly as many as Values
  // names.
  void (*Read)(CommandLine& line, std::span<const char* const> values);
};

const std::vector<Switch>& GetSwitches() {
  using Values = std::span<const char* const>;
  // Built on the first call and never changed, so pointers to its rows stay good. A new switch
  // needs just a row here: both the reading and the help follow.
  static const std::vector<Switch> switches = {
      {"--headless",
       {},
       "plays without window or sound card, as fast as it can",
       [](CommandLine& line, Values) { line.IsHeadless = true; }},
      {"--full-screen",
       {},
       "fills the display; F11 switches between that and a window",
       [](CommandLine& line, Values) { line.IsFullScreen = true; }},
      {"--frames",
       {"N"},
       "ends after N frames",
       [](CommandLine& line, Values values) { line.FrameCount = ReadNumber(values[0], 1, "--frames"); }},
      {"--play",
       {"FILE"},
       "does what a play says (tap Frog, wait sound frog-hop ...), and ends;\n"
       "see engine/app/play/README.md",
       [](CommandLine& line, Values values) { line.PlayFile = values[0]; }},
      {"--touches",
       {"FILE"},
       "plays the touches of a file. Each line is one: FRAME FINGER down|move|up X Y,\n"
       "with X and Y from 0 to 1 from the bottom left of the screen.\n"
       "FRAME back presses the back key",
       [](CommandLine& line, Values values) { line.TouchFile = values[0]; }},
      {"--monkey",
       {"SEED"},
       "plays with up to five random fingers, the same ones for the same seed",
       [](CommandLine& line, Values values) { line.MonkeySeed = ReadNumber(values[0], 0, "--monkey"); }},
      {"--screenshot",
       {"FRAME", "FILE.png"},
       "saves the picture of a frame, the first being 1; may be repeated",
       [](CommandLine& line, Values values) {
         // Adds to a list, where the other switches with a value overwrite: of two --play the last
         // one counts.
         line.Screenshots.push_back({ReadNumber(values[0], 1, "--screenshot"), values[1]});
       }},
      {"--sound",
       {"FILE.wav"},
       "saves all that is to be heard there, instead of playing it",
       [](CommandLine& line, Values values) { line.SoundFile = values[0]; }},
      {"--report",
       {"N"},
       "prints the scene, the sounds, the texts and the memory in use after every Nth frame",
       [](CommandLine& line, Values values) { line.ReportInterval = ReadNumber(values[0], 1, "--report"); }},
      {"--scene",
       {"NAME"},
       "starts with this scene, also one of a playset",
       [](CommandLine& line, Values values) { line.Scene = values[0]; }},
      {"--log",
       {"FILE"},
       "writes the whole log there, - being the terminal, which else shows only errors",
       [](CommandLine& line, Values values) { line.LogFile = values[0]; }},
      {"--settings",
       {"FILE"},
       "the device that the app believes it runs on, as JSON",
       [](CommandLine& line, Values values) { line.SettingsFile = values[0]; }},
      {"--help", {}, "prints this", [](CommandLine& line, Values) { line.IsHelp = true; }},
  };
  return switches;
}

std::string GetUsage(const Switch& known) {
  std::string usage(known.Name);
  for (std::string_view value : known.Values) usage += " " + std::string(value);
  return usage;
}

}  // namespace

CommandLine CommandLine::Read(std::span<const char* const> arguments) {
  CommandLine line;
  while (!arguments.empty()) {
    std::string_view name = arguments[0];
    const Switch* found = nullptr;
    for (const Switch& known : GetSwitches())
      if (known.Name == name) found = &known;
    if (!found) throw UsageError(Format("there is no switch \"{0}\"; --help lists them all", name));
    arguments = arguments.subspan(1);
    size_t count = found->Values.size();
    // Only the number of values is checked here, not their look: in "--log --headless" the second
    // word becomes the name of the log file.
    if (arguments.size() < count) throw UsageError("something is missing: " + GetUsage(*found));
    found->Read(line, arguments.first(count));
    arguments = arguments.subspan(count);
  }
  // This waits until all switches are read, since --frames may stand after --screenshot. With
  // --frames 40 a picture of frame 40 is fine and one of frame 41 is refused; a FrameCount of 0
  // sets no limit.
  for (const Screenshot& screenshot : line.Screenshots) {
    if (line.FrameCount > 0 && screenshot.Frame > line.FrameCount)
      throw UsageError(
          Format("--screenshot {0}: the app ends after frame {1}", screenshot.Frame, line.FrameCount));
    // A bare "a.png" has no folder part and goes to the current folder, which needs no check.
    std::filesystem::path folder = std::filesystem::path(screenshot.File).parent_path();
    if (!folder.empty() && !std::filesystem::is_directory(folder))
      throw UsageError(Format("--screenshot: there is no folder \"{0}\"", folder.string()));
    // The picture takes the place of what is there.
    std::error_code ignored;
    // With the error code, status does not throw. A file that is not there yet counts as not
    // existing and passes.
    if (auto old = std::filesystem::status(screenshot.File, ignored); exists(old) && !is_regular_file(old))
      throw UsageError(Format("--screenshot: \"{0}\" is no file", screenshot.File));
  }
  return line;
}

std::string CommandLine::GetHelp() {
  // The column where the help texts start. resize would cut a longer usage: the longest, "
  // --screenshot FRAME FILE.png", has 29 characters, which leaves two blanks.
  constexpr size_t indent = 31;
  std::string help;
  for (const Switch& known : GetSwitches()) {
    std::string line = "  " + GetUsage(known);
    line.resize(indent, ' ');
    for (char c : known.Help) {
      line += c;
      if (c == '\n') line.append(indent, ' ');
    }
    help += line + "\n";
  }
  return help;
}

}  // namespace Engine
