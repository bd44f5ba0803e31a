/*
 * Reads the settings of a sound from a recipe of its own or from the "%%sound" lines inside a
 * tune. Both go line by line through ForEachLine, are split into words and end in ReadSetting,
 * which fills the Recipe. Helpers throw std::invalid_argument without knowing the place;
 * ForEachLine adds file and line and throws a SoundError instead.
 */
#include "tools/sounds/Recipe.h"

#include <charconv>
#include <fstream>
#include <functional>
#include <sstream>
#include <stdexcept>

#include "tools/sounds/Effects.h"
#include "tools/sounds/SoundError.h"

namespace Sounds {

namespace {

constexpr double MaxSeconds = 180;

using Words = std::vector<std::string>;

Words Split(const std::string& line) {
  std::istringstream in(line);
  Words words;
  // Only a word that begins with # starts a comment, so the note F#4 stays whole.
  for (std::string word; in >> word && word[0] != '#';) words.push_back(word);
  return words;
}

double ReadNumber(const Words& words, std::size_t index, double least, double most) {
  double value = 0;
  // A missing word becomes an empty text, which from_chars rejects like any other that is no
  // number.
  const std::string text = index < words.size() ? words[index] : "";
  const auto [end, problem] = std::from_chars(text.data(), text.data() + text.size(), value);
  // The number must fill the whole word. The range is tested in the positive and then negated, so
  // that "nan", which from_chars accepts, fails too.
  if (problem != std::errc() || end != text.data() + text.size() || !(value >= least && value <= most)) {
    std::ostringstream message;
    message << "\"" << words[0] << "\" takes a number from " << least << " to " << most;
    throw std::invalid_argument(message.str());
  }
  return value;
}

void ReadSetting(Recipe& recipe, const Words& words, int line, bool isTune) {
  // Counts the words that the setting has used up; whatever is left at the end is an error.
  std::size_t used = 1;
  if (words[0] == "level") {
    recipe.Level = ReadNumber(words, used++, -60, -10);
  } else if (words[0] == "rate") {
    recipe.Rate = static_cast<int>(ReadNumber(words, used++, 22050, 44100));
    if (recipe.Rate != 22050 && recipe.Rate != 44100)
      throw std::invalid_argument("\"rate\" is 22050 or 44100");
  } else if (words[0] == "stereo") {
    recipe.Channels = 2;
  } else if (words[0] == "loop") {
    recipe.IsLoop = true;
    // In a tune "loop" takes no number, so one written there is reported as too much.
    if (!isTune) recipe.LoopSeconds = ReadNumber(words, used++, 0.1, MaxSeconds);
  } else if (words[0] == "mix") {
    // Several "mix" lines add up in their order, while MixLine keeps only the last one's number.
    recipe.MixLine = line;
    const Words effects = ReadEffects({words.begin() + 1, words.end()});
    recipe.Mix.insert(recipe.Mix.end(), effects.begin(), effects.end());
    used = words.size();
  } else if (words[0] == "voice" && !isTune) {
    const double start = ReadNumber(words, used++, 0, MaxSeconds);
    // ReadNumber has thrown by now if there is no second word, so begin() + 2 cannot lie beyond
    // the end.
    recipe.Voices.push_back({line, start, ReadVoice({words.begin() + 2, words.end()})});
    used = words.size();
  } else {
    // A "voice" in a tune ends up here as well.
    throw std::invalid_argument("unknown word \"" + words[0] + "\"");
  }
  if (used < words.size()) throw std::invalid_argument("\"" + words[used] + "\" is too much here");
}

void ForEachLine(const std::filesystem::path& file,
                 const std::function<void(const std::string&, int)>& read) {
  std::ifstream in(file);
  if (!in) throw SoundError(file, 0, "cannot be read");
  int number = 0;
  for (std::string line; std::getline(in, line);) {
    number++;
    try {
      read(line, number);
    } catch (const std::invalid_argument& problem) {
      throw SoundError(file, number, problem.what());
    }
  }
}

}  // namespace

Recipe Recipe::ReadSound(const std::filesystem::path& file) {
  Recipe recipe;
  ForEachLine(file, [&](const std::string& line, int number) {
    const Words words = Split(line);
    if (!words.empty()) ReadSetting(recipe, words, number, false);
  });
  if (recipe.Voices.empty()) throw SoundError(file, 0, "has no \"voice\"");
  return recipe;
}

Recipe Recipe::ReadTune(const std::filesystem::path& file) {
  Recipe recipe;
  ForEachLine(file, [&](const std::string& line, int number) {
    const Words all = Split(line);
    // "%%MIDI" needs a word after it, and "ptstress" is refused because it names a file to read.
    const bool isKnown = !all.empty() && (all[0] == "%%sound" ||
                                          (all[0] == "%%MIDI" && all.size() > 1 && all[1] != "ptstress"));
    if (!all.empty() && all[0].starts_with("%%") && !isKnown) {
      throw std::invalid_argument("only \"%%sound\" and \"%%MIDI\" with sounds of its own are known here");
    }
    // These fields could get round the check above: "F:" names a file, and "I:" can carry the same
    // instructions as "%%". The search for the inline form uses the raw line, as Split drops what
    // follows a #.
    for (const char* field : {"F:", "I:"}) {
      if ((!all.empty() && all[0].starts_with(field)) ||
          line.find(std::string("[") + field) != std::string::npos) {
        throw std::invalid_argument(std::string("a tune here has no field ") + field);
      }
    }
    // Other lines are the tune itself and have no setting to read.
    if (all.empty() || all[0] != "%%sound") return;
    if (all.size() < 2) throw std::invalid_argument("\"%%sound\" lacks a setting");
    // Without its first word the line reads like one of a recipe, so "%%sound level -20" is
    // handled as "level -20".
    ReadSetting(recipe, {all.begin() + 1, all.end()}, number, true);
  });
  return recipe;
}

}  // namespace Sounds
