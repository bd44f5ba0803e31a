#pragma once

#include <filesystem>

#include "photo/IGallery.h"

namespace KippoPhoto {

// The gallery on Linux: a folder, made when the first picture comes. Nothing in it is ever replaced; a second
// "cat.png" becomes "cat-2.png". It needs the permission to write to the external storage.
class FolderGallery final : public virtual IGallery {
 public:
  explicit FolderGallery(std::filesystem::path folder) : m_Folder(std::move(folder)) {}

  // The user's pictures folder. Without a window it is "Pictures" in the app's shared folder: what tests and
  // plays take does not belong among anybody's own pictures.
  static std::filesystem::path GetDefaultFolder();
  // The one that the desktop names in user-dirs.dirs, in the user's language; else "Pictures" at home.
  static std::filesystem::path FindUserFolder(const std::filesystem::path& home,
                                              const std::filesystem::path& configuration);

  void SaveImage(const std::string& name, const std::string& path) override;

 private:
  std::filesystem::path m_Folder;
};

}  // namespace KippoPhoto
