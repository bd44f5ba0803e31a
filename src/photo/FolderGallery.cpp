/*
 * Finds the folder for pictures and copies image files into it. The default folder comes from the
 * environment and the desktop's user-dirs.dirs file. SaveImage checks the permission before it
 * touches the folder, then picks a free name, and throws when reading or writing fails.
 */
#include "photo/FolderGallery.h"

#include <cstdlib>
#include <iomanip>
#include <sstream>
#include <stdexcept>

#include "engine/core/Format.h"
#include "engine/device/Files.h"
#include "engine/device/Folders.h"
#include "engine/drawing/DrawingSystem.h"
#include "utils/device/AndroidPermissionUtil.h"

using namespace Engine;

namespace KippoPhoto {
namespace {

namespace fs = std::filesystem;

// Empty unless it names a folder from the root.
fs::path GetFolderVariable(const char* name) {
  const char* value = std::getenv(name);
  return value && *value == '/' ? value : "";
}

}  // namespace

fs::path FolderGallery::GetDefaultFolder() {
  fs::path home = GetFolderVariable("HOME"), configuration = GetFolderVariable("XDG_CONFIG_HOME");
  if (!DrawingSystem::Get().HasWindow() || home.empty()) return fs::path(Folders::GetShared()) / "Pictures";
  return FindUserFolder(home, configuration.empty() ? home / ".config" : configuration);
}

fs::path FolderGallery::FindUserFolder(const fs::path& home, const fs::path& configuration) {
  constexpr std::string_view key = "XDG_PICTURES_DIR=", belowHome = "$HOME/";
  fs::path found = home / "Pictures";
  // A file that cannot be read counts as empty, which leaves "Pictures" at home.
  std::istringstream lines(Files::Read(configuration / "user-dirs.dirs").value_or(""));
  for (std::string line; std::getline(lines >> std::ws, line);) {
    if (!line.starts_with(key)) continue;
    std::string folder;
    // std::quoted strips the quotes: "$HOME/Bilder" with the home /home/me gives /home/me/Bilder.
    // When several lines fit, the last one wins.
    std::istringstream(line.substr(key.size())) >> std::quoted(folder);
    // The home folder itself stands for none.
    if (folder.starts_with(belowHome) && folder != belowHome) found = home / folder.substr(belowHome.size());
    if (folder.starts_with('/')) found = folder;
  }
  return found;
}

void FolderGallery::SaveImage(const std::string& name, const std::string& path) {
  if (!KippoUtils::AndroidPermissionUtil::IsPermissionGranted("android.permission.WRITE_EXTERNAL_STORAGE"))
    throw std::runtime_error("The app is not allowed to add pictures to the gallery.");
  fs::create_directories(m_Folder);
  // Folders in the name are dropped, so the picture lands directly in m_Folder.
  const fs::path wanted = fs::path(name).filename();
  fs::path file = m_Folder / wanted;
  // Counts up until a name is free: beside cat.png and cat-2.png the next is cat-3.png.
  for (int number = 2; fs::exists(file); ++number)
    file = m_Folder / Format("{0}-{1}{2}", wanted.stem().string(), number, wanted.extension().string());
  std::string problem;
  // Read and Replace report into the same string, so the one test below covers both; empty means
  // success.
  if (std::optional<std::string> bytes = Files::Read(path, &problem)) problem = Files::Replace(file, *bytes);
  if (!problem.empty()) throw std::runtime_error(Format("Cannot add {0} to the gallery: {1}", path, problem));
}

}  // namespace KippoPhoto
