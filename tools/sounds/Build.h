#pragma once

#include <filesystem>

#include "tools/sounds/Clip.h"

namespace Sounds {

// Whether `Build` knows this kind of file: a recipe (.sound), a tune (.abc) or a ready recording (.wav,
// .ogg).
bool IsSound(const std::filesystem::path& source);

// Builds one sound of content/sounds, with samples of 16 bits. The same source gives the same samples. Throws
// `SoundError` when the source is broken, and std::runtime_error when a program fails. Several threads may
// build at once.
Clip Build(const std::filesystem::path& source);

}  // namespace Sounds
