/*
 * Covers the simulated device: profiles read from JSON files, and the size, safe area and
 * orientation that Screen derives from the active profile. Each test has a fresh World. Profiles
 * are loaded through a real file in the persistent folder, and an empty string from Load means
 * success, any other text names the problem.
 */
#include <gmock/gmock.h>

#include <fstream>

#include "engine/device/Device.h"
#include "engine/device/Folders.h"
#include "engine/frame/World.h"

using namespace Engine;
using testing::HasSubstr;

namespace {

struct DeviceTest : testing::Test {
  World world;

  std::string Load(DeviceProfile& profile, const char* text) {
    std::string file = Folders::GetPersistent() + "/device.json";
    // The temporary stream is closed at the end of this statement, so the text is on disk before
    // Load reads it.
    std::ofstream(file) << text;
    return profile.Load(file);
  }
};

TEST_F(DeviceTest, SettingsFilesChangeWhatTheyNameAndBrokenOnesNothing) {
  DeviceProfile profile;
  EXPECT_EQ(
      Load(profile, R"({"Width": 2400, "Height": 1080, "DotsPerInch": 401.5, "Orientation": "Portrait"})"),
      "");
  EXPECT_EQ(profile.Width, 2400);
  EXPECT_EQ(profile.DotsPerInch, 401.5f);
  // The file does not name this field, so it keeps its default.
  EXPECT_EQ(profile.SystemName, "Android");

  struct Case {
    const char *Text, *Problem;
  };
  // Most of these start with a valid Width of 3000, which must not stick when something else in
  // the file is wrong. In the last one the safe area ends at 100 + 2901 = 3001, one pixel too far.
  const Case cases[] = {
      {"{", "device.json: "},
      {"[]", "device.json: record expected"},
      {R"({"Width": 3000, "Wdith": 1})", "Wdith: there is no such field"},
      {R"({"Width": 3000, "Orientation": "Up"})", "Orientation: one of LandscapeLeft"},
      {R"({"Width": 3000, "Height": 0})", "Width and Height: "},
      {R"({"Width": 600, "Height": 900})", "Width: it is the longer side"},
      {R"({"Width": 3000, "DotsPerInch": 0})", "DotsPerInch: "},
      {R"({"Width": 3000, "SafeArea": [100, 0, 2901, 1080]})", "SafeArea: "},
  };
  for (const Case& c : cases) {
    EXPECT_THAT(Load(profile, c.Text), HasSubstr(c.Problem));
    // The same profile goes through all cases, so 2400 from the good file must survive each of
    // them.
    EXPECT_EQ(profile.Width, 2400) << c.Text;
  }
  EXPECT_THAT(profile.Load("missing.json"), HasSubstr("missing.json: No such file"));
}

TEST_F(DeviceTest, TurningTheScreenTurnsItsSizeAndSafeArea) {
  DeviceProfile profile;
  profile.Width = 1000;
  profile.Height = 500;
  // A notch of 100 at the left, a bar of 20 at the bottom.
  profile.SafeArea = {100, 20, 900, 480};
  Device::SetProfile(profile);

  struct Case {
    ScreenOrientation Orientation;
    int Width, Height;
    // Given as left, bottom, width and height. In Portrait the notch moves from the left to the
    // top, leaving 1000 - 100 = 900 of height, and the bar moves from the bottom to the left, so
    // the area starts at 20.
    Rect SafeArea;
  };
  // The device's top is at the left in LandscapeLeft.
  const Case cases[] = {
      {ScreenOrientation::LandscapeLeft, 1000, 500, {100, 20, 900, 480}},
      {ScreenOrientation::LandscapeRight, 1000, 500, {0, 0, 900, 480}},
      {ScreenOrientation::Portrait, 500, 1000, {20, 0, 480, 900}},
      {ScreenOrientation::PortraitUpsideDown, 500, 1000, {0, 100, 480, 900}},
  };
  for (const Case& c : cases) {
    Screen::SetOrientation(c.Orientation);
    EXPECT_EQ(Screen::GetOrientation(), c.Orientation);
    EXPECT_EQ(Screen::GetWidth(), c.Width);
    EXPECT_EQ(Screen::GetHeight(), c.Height);
    EXPECT_EQ(Screen::GetSafeArea(), c.SafeArea) << static_cast<int>(c.Orientation);
  }
}

TEST_F(DeviceTest, AWindowGetsAViewOfItsOwnShapeButNoneThatScenesAreNotMadeFor) {
  // Read once before the first Reshape, so each width is measured against the original height. A
  // window of 2 keeps its shape, 4 is limited to 2.4 and 0.5 is raised to 1.25.
  const float height = static_cast<float>(Screen::GetHeight());
  for (auto [window, view] : {std::pair(2.0f, 2.0f), {4.0f, 2.4f}, {0.5f, 1.25f}}) {
    Device::Reshape(window);
    EXPECT_NEAR(static_cast<float>(Screen::GetWidth()) / height, view, 0.01f) << window;
  }
}

TEST_F(DeviceTest, AutomaticTurnsOnlyWhenThePresentWayRoundIsNotAllowed) {
  AllowedRotations none{false, false, false, false}, upright{false, false, true, false};
  Screen::SetOrientation(ScreenOrientation::LandscapeRight);
  Screen::SetAllowedRotations(upright);
  // An orientation that was set outright stays, even if it is not among the allowed ones.
  EXPECT_EQ(Screen::GetOrientation(), ScreenOrientation::LandscapeRight);
  Screen::SetOrientation(ScreenOrientation::Automatic);
  EXPECT_EQ(Screen::GetOrientation(), ScreenOrientation::Portrait);
  Screen::SetAllowedRotations(none);
  // With nothing allowed there is nothing to turn to, so the present way round stays.
  EXPECT_EQ(Screen::GetOrientation(), ScreenOrientation::Portrait);
  Screen::SetAllowedRotations({});
  // The default set does not include Portrait, so the screen has to turn again.
  EXPECT_EQ(Screen::GetOrientation(), ScreenOrientation::LandscapeLeft);
}

}  // namespace
