#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/AssetArchive.h"
#include "tools/contentbuilder/ContentFolder.h"

namespace Content {

// Turns pictures, sounds and texts into assets. The results are kept, as archives of one file each, until the
// file changes.
class AssetConverter {
 public:
  // The results also depend on the code that makes them, which lies in these folders.
  AssetConverter(const ContentFolder& folder, const std::filesystem::path& results,
                 const std::vector<std::filesystem::path>& code);

  // Files that an asset uses are still named by their paths. Throws what the readers of pictures and sounds
  // throw. Several threads may convert at once.
  std::shared_ptr<const Engine::AssetArchive> Convert(const ContentFile& file) const;

 private:
  std::string GetKey(const ContentFile& file) const;
  void ConvertPicture(const ContentFile& file, Engine::AssetArchive& archive) const;
  void ConvertSound(const ContentFile& file, Engine::AssetArchive& archive) const;
  void ConvertText(const ContentFile& file, Engine::AssetArchive& archive) const;

  const ContentFolder& m_Folder;
  std::filesystem::path m_Results;
  std::string m_CodeKey;
};

}  // namespace Content
