#pragma once

#include <string>
#include <string_view>

namespace Engine {

// The letters to draw for a UTF-8 text. Broken parts become U+FFFD and tabs spaces; of the other control
// characters only line feeds stay.
std::u32string DecodeUtf8(std::string_view text);

}  // namespace Engine
