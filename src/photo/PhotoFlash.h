#pragma once

#include "photo/PhotoFlashBase.h"

namespace KippoPhoto {

// The flash of a screenshot: white at once.
class PhotoFlash final : public PhotoFlashBase {
 public:
  PhotoFlash() : PhotoFlashBase(0, 0.05f) {}

  // A flash that far in front of the camera.
  static PhotoFlash& Create(Engine::Camera& camera, float camZ, Engine::Callback<void()> completeCallback);
};

}  // namespace KippoPhoto
