#pragma once

#include <filesystem>

namespace Sounds {

// Whether `Build` knows this kind of file: a recipe (.sound), a tune (.abc) or a ready recording (.wav,
// .ogg).
bool IsSound(const std::filesystem::path& source);

// Builds one sound of content/sounds into a 16-bit PCM WAV file. The same source gives the same bytes, and
// `target` appears whole or not at all. Throws `SoundError` when the source is broken, and
// std::runtime_error when a program or the disk fails. Several threads may build at once.
void Build(const std::filesystem::path& source, const std::filesystem::path& target);

}  // namespace Sounds
