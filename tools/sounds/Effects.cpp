/*
 * Checks the words of a recipe line against lists of what sox may be given, and turns notes into
 * frequencies on the way. A word passes as a known effect, a known option or something shaped like
 * a number. Voices take the same path first, then get their length checked and a gain inserted
 * after the tone.
 */
#include "tools/sounds/Effects.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdio>
#include <regex>
#include <set>
#include <stdexcept>

namespace Sounds {

namespace {

// A word missing from here and from KnownWords is refused unless it looks like a number. Before
// adding an effect, make sure that none of its arguments can name a file.
const std::set<std::string, std::less<>> KnownEffects = {
    "allpass",   "band",   "bandpass", "bandreject", "bass",     "bend",    "chorus", "echo",    "echos",
    "equalizer", "fade",   "flanger",  "gain",       "highpass", "lowpass", "pad",    "phaser",  "pitch",
    "remix",     "repeat", "reverb",   "reverse",    "speed",    "synth",   "treble", "tremolo", "trim"};

const std::set<std::string, std::less<>> KnownWords = {
    "sine",      "square",     "triangle", "sawtooth", "trapezium", "exp",  "noise", "whitenoise",
    "pinknoise", "brownnoise", "pluck",    "create",   "mix",       "amod", "fmod",  // synth
    "t",         "q",          "h",        "l",        "p",                          // the curves of fade
    "-s",        "-t",         "-w",       "-q",       "-n",        "-e"};  // switches of chorus, flanger,
                                                                            // phaser, gain

constexpr std::size_t MaxWordLength = 100;
constexpr double MaxVoiceSeconds = 180;

// An optional sign, then digits with the separators of ranges and lists, and the few letters that
// sox puts behind numbers. It has to match the whole word, so "440:880" passes and "1.wav" fails
// at the w.
const std::regex NumberPattern(R"([-+=%]?[0-9.][-0-9.,:]*([kqhov][-0-9.,]*)*)");
const std::regex NotePattern("([A-G])([#b]?)([0-8])");

std::string ReplaceNotes(const std::string& word) {
  std::string result;
  std::string rest = word;
  std::smatch match;
  while (std::regex_search(rest, match, NotePattern)) {
    // Semitones above C for A to G, in the order of the alphabet.
    constexpr int Steps[] = {9, 11, 0, 2, 4, 5, 7};
    const int shift = match[2] == "#" ? 1 : match[2] == "b" ? -1 : 0;
    // C5 gives 0 + 12 - 9 = 3 semitones above A4, which is 523.251 Hz; F#4 gives 5 + 1 - 9 = -3,
    // or 369.994 Hz.
    const int aboveA4 = Steps[match[1].str()[0] - 'A'] + shift + 12 * (match[3].str()[0] - '4') - 9;
    char frequency[32];
    std::snprintf(frequency, sizeof frequency, "%.3f", 440 * std::pow(2.0, aboveA4 / 12.0));
    result += match.prefix().str() + frequency;
    rest = match.suffix().str();
  }
  return result + rest;
}

}  // namespace

std::vector<std::string> ReadEffects(const std::vector<std::string>& words) {
  if (words.empty() || !KnownEffects.contains(words[0])) {
    throw std::invalid_argument("expected an effect, such as \"reverb\"" +
                                (words.empty() ? "" : ", found \"" + words[0] + "\""));
  }
  std::vector<std::string> result;
  for (const std::string& word : words) {
    // Comes before the patterns are tried, since std::regex may recurse for each character and run
    // out of stack on a long word.
    if (word.size() > MaxWordLength) throw std::invalid_argument("a word is too long");
    result.push_back(ReplaceNotes(word));
    // Names are looked up as written, but the number pattern sees the word after its notes were
    // replaced. That is how "C5" passes.
    if (!KnownEffects.contains(word) && !KnownWords.contains(word) &&
        !std::regex_match(result.back(), NumberPattern)) {
      throw std::invalid_argument("\"" + word + "\" is no effect, note or number that a sound may use");
    }
  }
  return result;
}

std::vector<std::string> ReadVoice(const std::vector<std::string>& words) {
  std::vector<std::string> result = ReadEffects(words);
  double length = 0;
  // With fewer than three words the text stays empty, which from_chars rejects, so the error below
  // covers a missing length or tone too.
  const std::string text = result.size() < 3 ? "" : result[1];
  const auto [end, problem] = std::from_chars(text.data(), text.data() + text.size(), length);
  if (result[0] != "synth" || problem != std::errc() || end != text.data() + text.size() ||
      length > MaxVoiceSeconds) {
    throw std::invalid_argument("a voice begins with \"synth\", its length in seconds and a tone");
  }
  const auto isEffect = [](const std::string& word) { return KnownEffects.contains(word); };
  // The base of the reverse iterator points just behind the last "synth", which exists because the
  // first word is one.
  const auto lastSynth = std::find(result.rbegin(), result.rend(), "synth").base();
  // Goes before the first effect after that synth, or to the end: "synth 1 sine 440 reverb"
  // becomes "synth 1 sine 440 gain -12 reverb". The tone drops to about a quarter of its height.
  result.insert(std::find_if(lastSynth, result.end(), isEffect), {"gain", "-12"});
  return result;
}

}  // namespace Sounds
