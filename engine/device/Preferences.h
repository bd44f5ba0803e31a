#pragma once

#include <string>
#include <string_view>

namespace Engine {

// Small values that stay between two runs of the app. Saved by Save and when the app pauses or quits; the
// file is written beside the old one and then renamed, so that it is never half a file.
namespace Preferences {

int GetInt(std::string_view name, int fallback = 0);
std::string GetText(std::string_view name, std::string_view fallback = {});
void SetInt(std::string_view name, int value);
void SetText(std::string_view name, std::string_view value);
bool Has(std::string_view name);
void Delete(std::string_view name);
void DeleteAll();
void Save();

}  // namespace Preferences

namespace Folders {

// Where the app keeps its own files between runs. Made at first use.
std::string GetPersistent();
void SetPersistent(std::string path);
// The files that ship with the app; read only.
std::string GetShipped();
void SetShipped(std::string path);

}  // namespace Folders
}  // namespace Engine
