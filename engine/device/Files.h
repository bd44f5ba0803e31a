#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace Engine::Files {

// All bytes of a file, or none when it cannot be read; the error then says why.
std::optional<std::string> Read(const std::string& path, std::string* error = nullptr);
// Gives a file new contents in one step: it is written beside the old one and then renamed, so that there is
// never half a file. Empty when all went well, else what went wrong; the old file is then as it was.
std::string Replace(const std::string& path, std::string_view bytes);
// The same for contents that follow from the old ones, which are empty when there is no file yet: until they
// are written, others who save the file wait. Old ones that cannot be read stay.
std::string Update(const std::string& path, const std::function<std::string(std::string_view old)>& change);

}  // namespace Engine::Files
