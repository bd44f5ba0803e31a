#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/assets/AssetArchive.h"

namespace Content {

// Loads everything that the archives hold, through the code that the app loads it with, and writes into them
// which assets each one uses. They may also use what is built in; without that, the only archive is the
// built-in one. The answer lists what is wrong.
std::vector<std::string> Check(const std::shared_ptr<Engine::AssetArchive>& builtIn,
                               const std::vector<std::shared_ptr<Engine::AssetArchive>>& archives);

// Leaves one problem for each slip: a template's comes again wherever the template is used.
void KeepCauses(std::vector<std::string>& problems);

}  // namespace Content
