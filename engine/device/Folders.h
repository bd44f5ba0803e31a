#pragma once

#include <string>
#include <vector>

// Where files go. Each may be set for the running world, before anything uses it.
namespace Engine::Folders {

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
// Where programs of all kinds keep data that others may read, the user's own folder first (XDG_DATA_HOME,
// XDG_DATA_DIRS).
std::vector<std::string> GetDataFolders();

}  // namespace Engine::Folders
