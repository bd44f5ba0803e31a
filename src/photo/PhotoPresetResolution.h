/*
 * Turns a resolution into the side of a square photo, 1024 pixels for High and 512 otherwise, with
 * the height taken from the width.
 */
#pragma once

namespace KippoPhoto {

enum class PhotoPresetResolution { High = 0, Low = 1 };

// In pixels. Photos are square.
struct PhotoPresetResolutionExtensions {
  static constexpr int GetWidth(PhotoPresetResolution resolution) {
    return resolution == PhotoPresetResolution::High ? 1024 : 512;
  }
  static constexpr int GetHeight(PhotoPresetResolution resolution) { return GetWidth(resolution); }
};

}  // namespace KippoPhoto
