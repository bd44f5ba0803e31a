#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

// What the build wrote down about itself, in "BuildManifest.json" among the files that ship with the app.
namespace KippoDebug::BuildManifest {

using Entries = std::vector<std::pair<std::string, std::string>>;

// Its names and values, in their order. None when there is no manifest, or it cannot be read.
std::optional<Entries> Load();

}  // namespace KippoDebug::BuildManifest
