#pragma once

#include <string>
#include <vector>

namespace Sounds {

// Turns the effects of a recipe line into arguments for sox. Notes such as C5 or F#4:A4 become frequencies.
// Only effects that work on sound alone are let through, nothing that reads or writes a file, so a recipe
// from anywhere is safe to build. Throws std::invalid_argument with a text for the author.
std::vector<std::string> ReadEffects(const std::vector<std::string>& words);

// The same for a voice, which begins with a "synth" of a given length. Leaves room above the tone, so that
// the effects after it do not clip.
std::vector<std::string> ReadVoice(const std::vector<std::string>& words);

}  // namespace Sounds
