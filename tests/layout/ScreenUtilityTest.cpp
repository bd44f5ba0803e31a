/*
 * Feeds made-up device profiles to the engine and checks what the layout code derives from them:
 * whether the device is a phone, how many pixels one point takes and which scale class applies.
 * Each profile is set in two orientations, which must give the same answers. The screen's size in
 * points is read afterwards, from the orientation that was set last.
 */
#include "layout/ScreenUtility.h"

#include <gtest/gtest.h>

#include "engine/device/Device.h"
#include "engine/frame/World.h"
#include "layout/Scale.h"

using namespace Engine;
using namespace KippoLayout;

namespace {

TEST(ScreenUtilityTest, KnowsTheClassOfEachDevice) {
  struct Case {
    const char* System;
    int Width, Height;
    float DotsPerInch;
    bool IsPhone;
    float PixelsPerPoint;
    ScaleDevice Device;
  };
  // Being a phone and scaling as one are separate answers. At 1920 x 1080 both 401 and 400 dots
  // per inch make an iOS phone with 1080 / 320 = 3.375 pixels per point, yet only 401 gets the
  // phone's scale.
  for (const Case& c : {
           Case{"iOS", 1920, 1080, 401, true, 1080 / 320.0f, ScaleDevice::Phone},
           Case{"iOS", 1920, 1080, 400, true, 1080 / 320.0f, ScaleDevice::Tablet},
           Case{"iOS", 2048, 1536, 264, false, 2, ScaleDevice::Tablet},
           Case{"iOS", 2048, 1536, 168, false, 2, ScaleDevice::Tablet},
           Case{"iOS", 2048, 1536, 167, false, 1, ScaleDevice::Tablet},
           // Without the dots per inch the shape decides.
           Case{"iOS", 1024, 768, 0, false, 1, ScaleDevice::Tablet},
           Case{"iOS", 1136, 640, 0, true, 1, ScaleDevice::Tablet},
           // Android devices are never phones here, but may be as small as one.
           Case{"Android", 1920, 1200, 217, false, 1.5f, ScaleDevice::Tablet},
           Case{"Android", 1920, 1200, 216, false, 1, ScaleDevice::Tablet},
           Case{"Android", 2400, 1080, 420, false, 1.35f, ScaleDevice::Phone},
       }) {
    SCOPED_TRACE(testing::Message() << c.System << " " << c.Width << " x " << c.Height << " "
                                    << c.DotsPerInch);
    World world;
    DeviceProfile profile;
    profile.SystemName = c.System;
    profile.Width = c.Width;
    profile.Height = c.Height;
    profile.DotsPerInch = c.DotsPerInch;
    // However it is held.
    for (auto orientation : {ScreenOrientation::LandscapeLeft, ScreenOrientation::Portrait}) {
      profile.Orientation = orientation;
      Device::SetProfile(profile);
      EXPECT_EQ(ScreenUtility::IsPhone(), c.IsPhone);
      EXPECT_FLOAT_EQ(ScreenUtility::GetPointsToPixelsRatio(), c.PixelsPerPoint);
      EXPECT_EQ(Scale::GetDevice(), c.Device);
    }
    // The loop ends on Portrait, so the profile's sides change places: 2048 x 1536 with two pixels
    // per point is 768 points wide and 1024 high. The order of the orientations therefore matters
    // here.
    EXPECT_FALSE(ScreenUtility::IsLandscape());
    EXPECT_FLOAT_EQ(ScreenUtility::GetWidthInPoints(), static_cast<float>(c.Height) / c.PixelsPerPoint);
    EXPECT_FLOAT_EQ(ScreenUtility::GetHeightInPoints(), static_cast<float>(c.Width) / c.PixelsPerPoint);
  }
}

}  // namespace
