/*
 * Writes a photo as a PNG file into the app's persistent folder, then passes that file's path to
 * the gallery, which is held per world. When the gallery throws, the first file stays where it is.
 */
#include "photo/CameraRoll.h"

#include <ctime>
#include <stdexcept>

#include "engine/core/Format.h"
#include "engine/core/PerWorld.h"
#include "engine/device/Folders.h"
#include "photo/FolderGallery.h"

using namespace Engine;

namespace KippoPhoto {
namespace {

PerWorld<std::shared_ptr<IGallery>> s_Gallery;

}  // namespace

void CameraRoll::SaveScreenshot(const Texture& texture, const std::string& pngName) {
  if (pngName.find('/') != std::string::npos)
    throw std::invalid_argument(Format("\"{0}\" is no name for a photo.", pngName));
  std::string path = Format("{0}/{1}", Folders::GetPersistent(), pngName);
  if (!texture.SavePng(path)) throw std::runtime_error(Format("The photo {0} cannot be written.", path));
  // Made on first use; SetGallery with null brings this default back.
  if (!*s_Gallery) s_Gallery = std::make_shared<FolderGallery>(FolderGallery::GetDefaultFolder());
  (*s_Gallery)->SaveImage(pngName, path);
}

std::string CameraRoll::GetDefaultFilename(std::chrono::system_clock::time_point time) {
  using namespace std::chrono;
  std::time_t whole = system_clock::to_time_t(time);
  std::tm local{};
  localtime_r(&whole, &local);
  // tm counts years from 1900 and months from 0. The milliseconds are what is left above the whole
  // second: 3.042 seconds give 042.
  return Format("{0:D4}-{1:D2}-{2:D2}-{3:D2}{4:D2}{5:D2}.{6:D3}.png", local.tm_year + 1900, local.tm_mon + 1,
                local.tm_mday, local.tm_hour, local.tm_min, local.tm_sec,
                duration_cast<milliseconds>(time - floor<seconds>(time)).count());
}

void CameraRoll::SetGallery(std::shared_ptr<IGallery> gallery) { s_Gallery = std::move(gallery); }

}  // namespace KippoPhoto
