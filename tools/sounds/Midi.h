#pragma once

#include <filesystem>
#include <vector>

namespace Sounds {

// How long a MIDI file lasts in seconds, filled up to whole bars. Throws std::invalid_argument when tempo or
// time signature change on the way, since such a piece has no bar to count in.
double GetWholeBars(const std::filesystem::path& midi);

// The instruments are numbered from 0, and keys as in MIDI: 60 is C4.
struct Note {
  int Program, Key;
};

constexpr double SoloSeconds = 0.6;

// Writes a MIDI file that plays the notes of another alone, each once and at its own SoloSeconds, with the
// instruments and settings that they have there. Leaves out drums, which have no pitch.
std::vector<Note> WriteSolos(const std::filesystem::path& midi, const std::filesystem::path& target);

}  // namespace Sounds
