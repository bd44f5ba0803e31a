#pragma once

#include "photo/PhotoFlashBase.h"

namespace Kestrow::Destination {

// The flash of the postcard: the shutter's black, then white.
class PhotoFlash final : public KippoPhoto::PhotoFlashBase {
 public:
  PhotoFlash() : PhotoFlashBase(1.0f / 12, 1.0f / 12) {}

  static PhotoFlash& Create(Engine::Camera& camera, float distance);
};

}  // namespace Kestrow::Destination
