#include "engine/device/Folders.h"

#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <sstream>

#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/core/PerWorld.h"

namespace Engine::Folders {
namespace {

PerWorld<std::string> s_Persistent, s_Shared, s_Shipped;

std::filesystem::path GetProgram() {
  std::error_code error;
  return std::filesystem::read_symlink("/proc/self/exe", error);
}

// The user's folder for the data of programs.
std::filesystem::path GetDataFolder() {
  const char* folder = std::getenv("XDG_DATA_HOME");
  if (folder && *folder == '/') return folder;
  if (const char* home = std::getenv("HOME"); home && *home) {
    const std::filesystem::path own = std::filesystem::path(home) / ".local/share";
    // The app's own folder decides. If it is there but read-only, its files can still be read, and whoever
    // saves tells of the failure.
    std::error_code error;
    std::filesystem::create_directories(own / GetProgram().filename(), error);
    if (!error) return own;
    Log::Warning(nullptr, "Cannot save in {0}: {1}. Files go to /tmp instead", own.string(), error.message());
  }
  // Accounts of services and containers have no home, or may not write there. Each gets another folder, as
  // nobody can write in somebody else's.
  return Format("/tmp/home-{0}/.local/share", getuid());
}

}  // namespace

std::string GetPersistent() {
  if (s_Persistent->empty()) SetPersistent(GetDataFolder() / GetProgram().filename());
  return *s_Persistent;
}

void SetPersistent(std::string path) {
  std::error_code error;
  std::filesystem::create_directories(path, error);
  if (error) Log::Error(nullptr, "Cannot make the folder {0}: {1}", path, error.message());
  s_Persistent = std::move(path);
}

std::string GetShared() {
  if (s_Shared->empty()) s_Shared = (GetDataFolder() / GetProgram().filename()).string() + "-shared";
  return *s_Shared;
}

void SetShared(std::string path) { s_Shared = std::move(path); }

std::string GetShipped() {
  if (s_Shipped->empty()) s_Shipped = (GetProgram().parent_path() / "content").string();
  return *s_Shipped;
}

void SetShipped(std::string path) { s_Shipped = std::move(path); }

std::vector<std::string> GetDataFolders() {
  std::vector<std::string> folders = {GetDataFolder()};
  const char* others = std::getenv("XDG_DATA_DIRS");
  std::istringstream list(others && *others ? others : "/usr/local/share:/usr/share");
  for (std::string folder; std::getline(list, folder, ':');)
    if (folder.starts_with('/')) folders.push_back(folder);
  return folders;
}

}  // namespace Engine::Folders
