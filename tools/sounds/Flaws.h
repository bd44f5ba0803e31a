#pragma once

#include <string>
#include <string_view>

#include "tools/sounds/Clip.h"

namespace Sounds {

// Tells how a sound breaks what content/sounds/README.md promises of every one (level, clicks, length), or
// is empty. Nobody hears them all after each change. `name` is the file's without its extension: those that
// end with "music" or "loop" are loops.
std::string FindFlaw(const Clip& clip, std::string_view name);

}  // namespace Sounds
