#pragma once

#include <string>
#include <string_view>

namespace Engine {

// Small values that stay between two runs of the app. Saved by Save and when the app pauses or quits; the
// file is written beside the old one and then renamed, so that it is never half a file. A broken file is put
// aside, and the values start afresh. Main thread only.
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

// All are set for the running world, before anything uses them.
namespace Folders {

// Where the app keeps its own files between runs: the folder with the program's name in the user's data
// folder (XDG_DATA_HOME). Made at first use.
std::string GetPersistent();
void SetPersistent(std::string path);
// For files that stay when the app and its own folder are removed: beside that folder, with "-shared" after
// its name. Whoever writes there makes it.
std::string GetShared();
void SetShared(std::string path);
// The files that ship with the app, read only: the folder "content" beside the program.
std::string GetShipped();
void SetShipped(std::string path);

}  // namespace Folders
}  // namespace Engine
