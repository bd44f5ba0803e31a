#pragma once

#include <filesystem>

namespace Sounds {

// How long a MIDI file lasts in seconds, filled up to whole bars. Throws std::invalid_argument when tempo or
// time signature change on the way, since such a piece has no bar to count in.
double GetWholeBars(const std::filesystem::path& midi);

}  // namespace Sounds
