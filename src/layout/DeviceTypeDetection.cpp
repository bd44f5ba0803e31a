/*
 * Compares the screen's diagonal in inches with a limit, or else its long side over its short
 * side.
 */
#include "layout/DeviceTypeDetection.h"

#include "engine/device/Device.h"

using namespace Engine;

namespace KippoLayout {

bool DeviceTypeDetection::IsPhoneSize(Vector2 size) {
  // At 326 dots per inch, 1136 by 640 pixels have a diagonal of about 4 inches: a phone. Without a
  // density, 480 by 320 (1.5) lies above 47/34 (about 1.38) and 1024 by 768 (1.33) below.
  constexpr float maxPhoneSizeInches = 7, minPhoneAspect = 47.0f / 34;
  float dotsPerInch = Screen::GetDotsPerInch();
  if (dotsPerInch > 0) return (size / dotsPerInch).Length() < maxPhoneSizeInches;
  // Phones have longer screens.
  return (Screen::GetWidth() > Screen::GetHeight() ? size.X / size.Y : size.Y / size.X) > minPhoneAspect;
}

}  // namespace KippoLayout
