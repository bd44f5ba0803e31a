/*
 * Searches both folders with all below them and returns the first exact match; a missing folder
 * only sets the error code and ends its own loop.
 */
#include "engine/text/FontFiles.h"

#include <filesystem>

#include "engine/device/Folders.h"

namespace Engine {

std::string FindFontFile(const std::string& name, const std::string& debianFolder) {
  for (const std::string& folder : {Folders::GetShipped() + "/fonts", "/usr/share/" + debianFolder}) {
    std::error_code error;
    for (std::filesystem::recursive_directory_iterator file(folder, error), end; file != end;
         file.increment(error))
      if (file->path().filename() == name) return file->path();
  }
  return {};
}

}  // namespace Engine
