#pragma once

#include "engine/core/Math.h"

namespace KippoLayout {

// Tells phones from tablets: by their size, or by their shape when the screen does not know its dots per
// inch.
class DeviceTypeDetection {
 public:
  // Whether a screen of so many pixels, with the dots per inch of this one, is that of a phone.
  static bool IsPhoneSize(Engine::Vector2 size);
};

}  // namespace KippoLayout
