/*
 * Works out the device class and the number of pixels to a point from the screen's size, its
 * density and the system's name.
 */
#include "layout/ScreenUtility.h"

#include "engine/device/Device.h"

using namespace Engine;

namespace KippoLayout {

Vector2 ScreenUtility::GetSize() {
  return {static_cast<float>(Screen::GetWidth()), static_cast<float>(Screen::GetHeight())};
}

bool ScreenUtility::IsKindle() { return Device::GetProfile().SystemName == "Android"; }

bool ScreenUtility::IsRetina() {
  return Screen::GetDotsPerInch() > static_cast<float>(IsKindle() ? STANDARD_KINDLE_DPI : STANDARD_DPI);
}

float ScreenUtility::GetPointsToPixelsRatio() {
  if (!IsRetina()) return 1;
  int points = IsKindle()  ? KINDLE_HEIGHT_IN_POINTS
               : IsPhone() ? PHONE_HEIGHT_IN_POINTS
                           : PAD_HEIGHT_IN_POINTS;
  // The short side is what spans the fixed number of points, in either orientation. A phone with
  // 640 by 1136 pixels has 640 / 320 = 2 pixels to a point, and held upright it is 568 points
  // high.
  return std::min(GetSize().X, GetSize().Y) / static_cast<float>(points);
}

}  // namespace KippoLayout
