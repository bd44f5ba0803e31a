#pragma once

#include <string>

namespace Engine {

// The path of a font file, "DejaVuSans.ttf": in the folder "fonts" of the files that ship with the app, or
// else anywhere below that folder of /usr/share. Empty when there is none.
std::string FindFontFile(const std::string& name, const std::string& debianFolder);

}  // namespace Engine
