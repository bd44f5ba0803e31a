#pragma once

#include <chrono>
#include <memory>
#include <string>

#include "engine/drawing/textures/Texture.h"
#include "photo/IGallery.h"

namespace KippoPhoto {

// Keeps photos: as PNG files in the app's own folder, and in the device's gallery. Saving throws when either
// cannot be done.
class CameraRoll {
 public:
  static void Save(const Engine::Texture& texture) { Save(texture, GetDefaultFilename()); }
  static void Save(const Engine::Texture& texture, const std::string& pngName) {
    SaveScreenshot(texture, pngName);
  }
  // The name is that of a file, without folders. One of that name in the app's own folder is replaced.
  static void SaveScreenshot(const Engine::Texture& texture, const std::string& pngName);

  // The local time, down to milliseconds: "2026-03-07-091503.042.png".
  static std::string GetDefaultFilename(
      std::chrono::system_clock::time_point time = std::chrono::system_clock::now());

  // For the running world. Without one it is a FolderGallery in its default folder.
  static void SetGallery(std::shared_ptr<IGallery> gallery);
};

}  // namespace KippoPhoto
