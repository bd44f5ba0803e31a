#pragma once

#include "engine/core/Math.h"
#include "layout/DeviceTypeDetection.h"

namespace KippoLayout {

// The device's screen in pixels and in points. A point is about as large on every screen, so that what is
// measured in points fits a child's finger.
class ScreenUtility {
 public:
  static constexpr int PHONE_WIDTH_IN_POINTS = 480, PHONE_HEIGHT_IN_POINTS = 320;
  static constexpr int PAD_WIDTH_IN_POINTS = 1024, PAD_HEIGHT_IN_POINTS = 768;
  static constexpr int KINDLE_WIDTH_IN_POINTS = 1280, KINDLE_HEIGHT_IN_POINTS = 800;
  // Screens with more dots per inch have several pixels to a point.
  static constexpr int STANDARD_DPI = 167, STANDARD_KINDLE_DPI = 216;

  static Engine::Vector2 GetSize();
  static float GetAspect() { return AspectFromSize(GetSize()); }
  static float AspectFromSize(Engine::Vector2 size) { return size.X / size.Y; }
  static bool IsLandscape() { return GetSize().X > GetSize().Y; }

  // Android devices form a class of their own, whatever their size: they count as Kindle, never as phone.
  static bool IsKindle();
  static bool IsPhone() { return !IsKindle() && IsPhoneSize(GetSize()); }
  static bool IsPhoneSize(Engine::Vector2 size) { return DeviceTypeDetection::IsPhoneSize(size); }
  static bool IsRetina();

  static float GetPointsToPixelsRatio();
  static float GetHeightInPoints() { return GetSize().Y / GetPointsToPixelsRatio(); }
  static float GetWidthInPoints() { return GetHeightInPoints() * GetAspect(); }
  static Engine::Vector2 GetSizeInPoints() { return {GetWidthInPoints(), GetHeightInPoints()}; }
};

}  // namespace KippoLayout
