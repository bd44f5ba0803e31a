/*
 * Makes a finished Clip from a sound's source file, by way of external programs. Build chooses by
 * extension: the voices of a .sound file are made by sox and mixed, an .abc tune goes through
 * abc2midi and fluidsynth, and both then pass through Finish, which applies effects, ends and
 * level. Recordings are only converted. All steps share one ScratchFiles and pass their results on
 * in files with fixed names, so each must be read before the name is used again.
 */
#include "tools/sounds/Build.h"

#include <algorithm>
#include <cmath>
#include <regex>
#include <span>
#include <sstream>
#include <stdexcept>
#include <string>
#include <vector>

#include "tools/sounds/Midi.h"
#include "tools/sounds/Recipe.h"
#include "tools/sounds/ScratchFiles.h"
#include "tools/sounds/SoundError.h"
#include "tools/sounds/Tuning.h"

namespace Sounds {

namespace {

using std::filesystem::path;

constexpr const char* Instruments = "/usr/share/sounds/sf3/FluidR3Mono_GM.sf3";
// In decibels of full scale: a peak of 10^(-3.5 / 20), about 0.67.
constexpr double LoudestPeak = -3.5;
constexpr double RoomForTail = 3;
constexpr std::size_t MaxMessageLength = 300;
// A cent is a hundredth of a semitone, so this is a fifth of one.
constexpr double MaxCentsOff = 20;

// The first line of a program's log in which the pattern is found: the match and its groups, or nothing.
std::vector<std::string> FindLine(const std::string& log, const char* pattern) {
  const std::regex expression(pattern);
  std::istringstream lines(log);
  for (std::string line; std::getline(lines, line);) {
    // Cut before the search, because `std::regex` may recurse deeply on a long line. It also keeps
    // the messages short.
    line.resize(std::min(line.size(), MaxMessageLength));
    std::smatch match;
    // The match points into `line`, so its groups are copied out as strings. Element 0 is the
    // whole match, and the groups start at 1.
    if (std::regex_search(line, match, expression)) return {match.begin(), match.end()};
  }
  return {};
}

// Runs sox with a setup that gives the same samples every time. No voice is longer than any sound may be.
void RunSox(const ScratchFiles& scratch, const path& source, int line, const std::vector<std::string>& files,
            const std::vector<std::string>& effects) {
  // -V2 makes sox log the warnings and failures that are searched for below; -R fixes its random
  // numbers and -D turns off dither.
  std::vector<std::string> arguments = {"sox", "-V2", "-R", "-D"};
  arguments.insert(arguments.end(), files.begin(), files.end());
  arguments.insert(arguments.end(), effects.begin(), effects.end());
  // Comes last in the chain, so that effects without an end of their own stop after 180 seconds.
  arguments.insert(arguments.end(), {"trim", "0", "180"});
  const ScratchFiles::Result result = scratch.Run(arguments);
  // Its status is 0 also when it could not write all of the sound, or of a temporary file.
  const std::vector<std::string> failure = FindLine(result.Log, "FAIL (.*)");
  if (!result.Succeeded || !failure.empty())
    throw SoundError(source, line, failure.empty() ? "sox cannot make this" : failure[1]);
  // For sox clipping is only a warning, but the samples are damaged by then and lowering the level
  // later would not mend them.
  if (result.Log.find("clipped") != std::string::npos) {
    throw SoundError(source, line,
                     "gets too loud on the way; put a \"gain -6\" before the effects that make it louder");
  }
}

// Raw samples have no header, so sox must be told all this before the name of the file.
std::vector<std::string> GetRawFormat(const Recipe& recipe) {
  return {"-t", "f32", "-r", std::to_string(recipe.Rate), "-c", std::to_string(recipe.Channels)};
}

Clip MixVoices(const ScratchFiles& scratch, const path& source, const Recipe& recipe) {
  Clip clip(recipe.Rate, recipe.Channels);
  const path voiceFile = scratch.GetPath("voice");
  for (const Recipe::Voice& voice : recipe.Voices) {
    const std::string rate = std::to_string(recipe.Rate);
    const std::string channels = std::to_string(recipe.Channels);
    // With -n there is no input, so the effects themselves must produce the sound. Each voice
    // overwrites the file of the one before, which has been read by then.
    RunSox(scratch, source, voice.Line, {"-r", rate, "-c", channels, "-n", "-t", "f32", voiceFile.string()},
           voice.Effects);
    Clip sound = Clip::ReadRaw(voiceFile, recipe.Rate, recipe.Channels);
    // Done for each voice before the mix, as its ends may fall in the middle of the others.
    sound.SoftenEnds();
    clip.Add(sound, voice.Start);
  }
  return clip;
}

Clip PlayMidi(const ScratchFiles& scratch, const path& midi, int rate, std::vector<std::string> settings) {
  if (!exists(path(Instruments))) throw std::runtime_error(std::string("there is no ") + Instruments);
  const path played = scratch.GetPath("played");
  // No MIDI input, no shell, and an empty command file in place of the user's own, which could
  // change the sound.
  std::vector<std::string> player = {"fluidsynth", "-n", "-i", "-q", "-f", "/dev/null"};
  // With the last one, only the instruments that are played get unpacked.
  settings.insert(settings.begin(),
                  {"synth.gain=0.4", "synth.chorus.active=0", "synth.dynamic-sample-loading=1"});
  for (const std::string& setting : settings) player.insert(player.end(), {"-o", setting});
  player.insert(player.end(), {"-r", std::to_string(rate), "-T", "raw", "-O", "float", "-F", played.string(),
                               Instruments, midi.string()});
  const ScratchFiles::Result result = scratch.Run(player);
  // Its status is 0 also when it could not write all of the tune.
  if (!result.Succeeded || is_empty(played) || result.Log.find("write error") != std::string::npos)
    throw std::runtime_error("fluidsynth failed: " + result.Log);
  // fluidsynth renders in stereo, whatever the recipe says, so callers that want one channel mix
  // it down.
  return Clip::ReadRaw(played, rate, 2);
}

// As in a recipe: 60 is C4.
std::string GetNoteName(int key) {
  // Key 69 gives 69 % 12 = 9, "A", and 69 / 12 - 1 = 4, so "A4".
  constexpr const char* names[] = {"C", "C#", "D", "D#", "E", "F", "F#", "G", "G#", "A", "A#", "B"};
  return names[key % 12] + std::to_string(key / 12 - 1);
}

// Some of the instruments were recorded out of tune, or only some of their notes.
void CheckTuning(const ScratchFiles& scratch, const path& source, const path& midi) {
  constexpr int rate = 22050;
  const path solos = scratch.GetPath("solos.mid");
  // Note i is looked for in the played solos from i * SoloSeconds on, so the list must be in the
  // order of playing.
  const std::vector<Note> notes = WriteSolos(midi, solos);
  if (notes.empty()) return;
  // Without reverb, so that no note rings on into the next one's slice.
  Clip played = PlayMidi(scratch, solos, rate, {"synth.reverb.active=0"});
  // With one channel, a time multiplied by the rate is an index into the samples.
  played.MakeMono();
  // Leaves room for the last slice when the player stops a little early; `subspan` does not check
  // its bounds.
  played.AddSilence(SoloSeconds);
  const auto length = static_cast<std::size_t>(SoloSeconds * rate);
  for (std::size_t i = 0; i < notes.size(); i++) {
    const auto [program, key] = notes[i];
    const std::span<const float> note = std::span(played.GetSamples()).subspan(i * length, length);
    // The pitch the key should have: 440 Hz for 69, doubling every 12 keys, so 880 Hz for 81 and
    // about 261.6 Hz for 60.
    const double cents = FindDetune(note, rate, 440 * std::exp2((key - 69) / 12.0));
    if (std::abs(cents) <= MaxCentsOff) continue;
    std::ostringstream text;
    text << "\"%%MIDI program " << program << "\" is out of tune: its " << GetNoteName(key) << " is "
         << std::abs(cents) << " cents too " << (cents < 0 ? "low" : "high");
    throw SoundError(source, 0, text.str());
  }
}

// Also fills in `LoopSeconds` of a looping recipe, which Finish reads, so it has to run first.
Clip PlayTune(const ScratchFiles& scratch, const path& source, Recipe& recipe) {
  const path midi = scratch.GetPath("tune.mid");
  const ScratchFiles::Result written =
      scratch.Run({"abc2midi", absolute(source).string(), "-o", midi.string()});
  // Group 1 is the line in the source and group 2 the complaint. Eight digits at most always fit
  // into the int of `std::stoi`.
  const std::vector<std::string> complaint =
      FindLine(written.Log, "(?:Error|Warning) in line-char (\\d{1,8})-\\d+ : (.*)");
  // Warnings stop the build too. This goes before the test of the status, as it can name the line.
  if (!complaint.empty()) throw SoundError(source, std::stoi(complaint[1]), complaint[2]);
  if (!written.Succeeded || is_empty(midi)) throw SoundError(source, 0, "holds no tune");
  if (recipe.IsLoop) {
    try {
      recipe.LoopSeconds = GetWholeBars(midi);
    } catch (const std::invalid_argument& problem) {
      throw SoundError(source, 0, problem.what());
    }
  }
  CheckTuning(scratch, source, midi);
  Clip clip = PlayMidi(scratch, midi, recipe.Rate,
                       {"synth.reverb.room-size=0.5", "synth.reverb.damp=0.4", "synth.reverb.level=0.5"});
  if (recipe.Channels == 1) clip.MakeMono();
  return clip;
}

Clip Finish(const ScratchFiles& scratch, const path& source, const Recipe& recipe, Clip clip) {
  if (!recipe.Mix.empty()) {
    const path before = scratch.GetPath("before");
    const path after = scratch.GetPath("after");
    // Gives effects that ring on, such as an echo, time to fade before the clip ends.
    clip.AddSilence(RoomForTail);
    clip.WriteRaw(before);
    std::vector<std::string> files = GetRawFormat(recipe);
    files.insert(files.end(), {before.string(), "-t", "f32", after.string()});
    RunSox(scratch, source, recipe.MixLine, files, recipe.Mix);
    clip = Clip::ReadRaw(after, recipe.Rate, recipe.Channels);
  }
  clip.RemoveOffset();
  if (recipe.IsLoop) {
    clip.Wrap(recipe.LoopSeconds);
    // A tune begins on its beat.
    if (!recipe.Voices.empty()) clip.BeginAtZero();
  } else {
    clip.TrimSilence();
    clip.SoftenEnds();
  }
  // Must precede the logarithm: a peak of 0 would give minus infinity and so an endless gain.
  if (clip.GetPeak() < 1e-5F) throw SoundError(source, 0, "is silent");
  const double toPeak = LoudestPeak - 20 * std::log10(clip.GetPeak());
  // Takes the smaller of two gains in decibels, the one that reaches the wanted loudness and the
  // one that brings the peak to LoudestPeak. With level -20, loudness -26 and peak 0.5 these are 6
  // and about 2.5, so the factor is about 1.34 and the peak ends at 0.67.
  clip.Scale(static_cast<float>(std::pow(10.0, std::min(recipe.Level - clip.GetLoudness(), toPeak) / 20)));
  return clip;
}

// Converts to 16 bits at 44100 Hz. Recordings do not go through Finish, so they keep their own
// level and ends, though RunSox cuts them too after 180 seconds.
Clip ReadRecording(const ScratchFiles& scratch, const path& source, const std::string& kind) {
  const path plain = scratch.GetPath("plain.wav");
  RunSox(scratch, source, 0,
         {"-t", kind, absolute(source).string(), "-b", "16", "-e", "signed", "-t", "wav", plain.string()},
         {"rate", "44100"});
  Clip clip = Clip::ReadWav(plain);
  if (clip.GetChannels() > 2) throw SoundError(source, 0, "has more than two channels");
  return clip;
}

}  // namespace

// The extension includes its dot and is compared with its case, so ".WAV" is not accepted.
bool IsSound(const path& source) {
  const path kind = source.extension();
  return kind == ".sound" || kind == ".abc" || kind == ".wav" || kind == ".ogg";
}

Clip Build(const path& source) {
  const path kind = source.extension();
  if (!IsSound(source)) throw SoundError(source, 0, "is no .sound, .abc, .wav or .ogg file");
  const ScratchFiles scratch;
  const auto make = [&]() {
    if (kind == ".sound") {
      const Recipe recipe = Recipe::ReadSound(source);
      return Finish(scratch, source, recipe, MixVoices(scratch, source, recipe));
    }
    if (kind == ".abc") {
      Recipe recipe = Recipe::ReadTune(source);
      Clip played = PlayTune(scratch, source, recipe);
      return Finish(scratch, source, recipe, std::move(played));
    }
    // Without the dot the extension is sox's name for the file type, as in "ogg".
    return ReadRecording(scratch, source, kind.string().substr(1));
  };
  const path built = scratch.GetPath("built.wav");
  // Written and read back, so that the caller gets the samples as a WAV file holds them. `scratch`
  // must live until then.
  make().WriteWav(built);
  return Clip::ReadWav(built);
}

}  // namespace Sounds
