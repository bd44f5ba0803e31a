#pragma once

#include <string_view>

namespace KippoCore {

// Whether an asset path names the folder or something below it. "content/scenes/parkway" is not in
// "content/scenes/park", and nothing is in a folder without a name.
bool IsInFolder(std::string_view path, std::string_view folder);

}  // namespace KippoCore
