#pragma once

#include <string>

#include "tools/sounds/Clip.h"

namespace Sounds {

// The bytes of an Ogg Vorbis file, about a twelfth of the samples' size and of exactly their length. The same
// clip gives the same bytes. Throws std::runtime_error for a rate that the format does not have.
std::string EncodeVorbis(const Clip& clip);

}  // namespace Sounds
