/*
 * Checks the layout components that place and size parts of an artboard by the screen's edges, its
 * free area and its size in points. The fixture keeps a scene switched off while a test builds an
 * artboard with a button and sets the fields of its components. Switching the scene on wakes them
 * and runs the layout, and the results are then read in pixels through the artboard's camera.
 * Tests over several devices set the profile first and build a new artboard for each case.
 */
#include <gtest/gtest.h>

#include "engine/assets/AssetStore.h"
#include "engine/device/Device.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/frame/World.h"
#include "engine/scene/Transform.h"
#include "layout/Align.h"
#include "layout/Anchor.h"
#include "layout/Artboard.h"
#include "layout/Overlay.h"
#include "layout/OverlayElement.h"
#include "layout/Scale.h"
#include "layout/ScreenUtility.h"
#include "layout/SizeInPoints.h"
#include "tests/engine/SetFields.h"

using namespace Engine;
using namespace KippoLayout;
using Engine::Testing::SetFields;

namespace {

// The pixels that a part of the scene takes on the screen.
struct Pixels {
  // Filled by position in OnScreen, so the order of these fields matters.
  float Left, Bottom, Right, Top;
};

struct LayoutTest : testing::Test {
  World world;
  SceneObject& scene = SceneObject::Create("Scene");

  // Components wake when their object becomes active. Off at first, the scene lets a test set
  // fields before the layout runs for the first time.
  LayoutTest() { scene.SetActive(false); }

  static DeviceProfile MakeDevice(const char* system, int width, int height, float dotsPerInch,
                                  Rect safeArea = {}) {
    DeviceProfile profile;
    profile.SystemName = system;
    profile.Width = width;
    profile.Height = height;
    profile.DotsPerInch = dotsPerInch;
    profile.SafeArea = safeArea;
    return profile;
  }
  // Its design has 1000 x 500 units, and its corner lies somewhere.
  Artboard& MakeArtboard() {
    SceneObject& object = SceneObject::Create("Artboard", &scene);
    // This is the upper left corner of the design, so its middle lies at (-300 + 500, 70 - 250) =
    // (200, -180).
    object.GetTransform().SetPosition({-300, 70, 5});
    Artboard& artboard = object.AddComponent<Artboard>();
    artboard.SetSize({1000, 500});
    return artboard;
  }
  // A picture of 80 x 40 units whose middle is not where its object is.
  static SceneObject& MakeButton(Artboard& artboard) {
    SceneObject& object = SceneObject::Create("Button", &artboard.GetSceneObject());
    object.GetTransform().SetLocalPosition({123, -45, 6});
    Mesh& mesh = AssetStore::Get().Create<Mesh>();
    // The picture spans 10 to 90 and 0 to 40, so its middle is (50, 20) away from the object. A
    // layout that went by the object's position instead of its bounds would miss by that much.
    mesh.SetPositions({{10, 0}, {90, 0}, {90, 40}});
    SceneObject::Create("Picture", &object).AddComponent<MeshRenderer>().SetMesh(&mesh);
    return object;
  }
  // Takes the bounds that the element itself reports, which for Align include its padding, and
  // turns two opposite corners into pixels.
  static Pixels OnScreen(Artboard& artboard, const ArtboardElement& element) {
    Vector3 min = artboard.GetCamera().SceneToScreen(element.GetBounds().Min());
    Vector3 max = artboard.GetCamera().SceneToScreen(element.GetBounds().Max());
    return {min.X, min.Y, max.X, max.Y};
  }
};

TEST_F(LayoutTest, TheCameraShowsTheWholeHeightOfTheDesign) {
  Device::SetProfile(MakeDevice("iOS", 1600, 400, 300));
  Artboard& artboard = MakeArtboard();
  SceneObject& button = MakeButton(artboard);
  // Fields are set by name, as stored scene data would be, and before the scene wakes, so the
  // camera is made with them.
  SetFields(artboard, Json::Members{{"Layer", 7}, {"BackgroundOpaque", false}, {"CameraDepth", 3}});
  scene.SetActive(true);
  Camera& camera = artboard.GetCamera();
  EXPECT_EQ(camera.GetSceneObject().GetPath(), "Scene/Artboard/Camera");
  // Half the height of the design: 500 / 2.
  EXPECT_EQ(camera.GetSize(), 250);
  EXPECT_EQ(camera.GetDepth(), 3);
  EXPECT_EQ(camera.GetClear(), CameraClear::DepthOnly);
  // Above the middle of the design and 10 units in front of it: 5 - 10 = -5.
  EXPECT_EQ(camera.GetTransform().GetPosition(), Vector3(200, -180, -5));
  EXPECT_EQ(camera.GetLayerMask(), LayerMask::Of(7));
  // The layer reaches down to the children, or the camera, which shows layer 7 alone, would miss
  // the picture.
  EXPECT_EQ(button.FindChild("Picture")->GetLayer(), 7);
  // The screen is four times as wide as high, the design twice.
  EXPECT_EQ(artboard.GetBounds(), (Bounds{{200, -180, 5}, {1000, 250, 0}}));
  // The extents are half sizes. The screen shows 250 * 1600 / 400 = 1000 to each side, while the
  // design alone has 500.
  EXPECT_EQ(artboard.CalculateBounds(false), (Bounds{{200, -180, 5}, {500, 250, 0}}));

  // Held upright it counts as it will be turned, or as it has to stay.
  Screen::SetOrientation(ScreenOrientation::Portrait);
  EXPECT_EQ(artboard.GetBounds().Extents.X, 1000);
  Screen::SetAllowedRotations({false, false, true, false});
  // With these rotations the screen can't be turned back, so it counts as 400 x 1600: 250 * 400 /
  // 1600 = 62.5.
  EXPECT_EQ(artboard.GetBounds().Extents.X, 62.5f);
}

TEST_F(LayoutTest, AnOwnCameraIsUsed) {
  Artboard& artboard = MakeArtboard();
  SceneObject& eye = SceneObject::Create("Eye", &artboard.GetSceneObject());
  // Far from the middle and at an unusual depth: the artboard has to move the camera to (200,
  // -180) but must leave its -33 alone.
  eye.GetTransform().SetPosition({0, 0, -33});
  Camera& camera = eye.AddComponent<Camera>();
  // Without the lock the camera's mask stays open to all layers.
  SetFields(artboard, Json::Members{{"LockToLayer", false}});
  scene.SetActive(true);
  EXPECT_EQ(&artboard.GetCamera(), &camera);
  EXPECT_EQ(eye.GetTransform().GetPosition(), Vector3(200, -180, -33));
  EXPECT_EQ(camera.GetLayerMask(), LayerMask::All());
}

TEST_F(LayoutTest, AlignedThingsTouchTheEdgeOfWhatIsFree) {
  // A screen much wider than the design, with a notch to the left and round corners.
  Rect safe{132, 63, 2172, 1042};
  struct Case {
    const char* Mode;
    // -1 for the left or bottom edge of the free area, -2 for that of the screen, 0 for the middle, and so
    // on.
    int Horizontal, Vertical;
  };
  // The three stand for a notch on both sides with a strip below, no safe area given, and a cut at
  // the sides alone, where the free area runs from 90 to 2310 over the full height.
  for (const DeviceProfile& device :
       {MakeDevice("iOS", 2436, 1125, 458, safe), MakeDevice("iOS", 2048, 1536, 264),
        MakeDevice("Android", 2400, 1080, 420, {90, 0, 2220, 1080})})
    for (const Case& c :
         {Case{"TopLeft", -1, 1}, Case{"TopCenter", 0, 1}, Case{"TopRight", 1, 1}, Case{"MiddleLeft", -1, 0},
          Case{"MiddleCenter", 0, 0}, Case{"MiddleRight", 1, 0}, Case{"BottomLeft", -1, -2},
          Case{"BottomCenter", 0, -1}, Case{"BottomRight", 1, -2}}) {
      SCOPED_TRACE(testing::Message() << device.Width << " " << c.Mode);
      Device::SetProfile(device);
      // Artboards of earlier cases stay under the scene and wake again with it, so the checks look
      // at the newest one alone.
      Artboard& artboard = MakeArtboard();
      SceneObject& button = MakeButton(artboard);
      Align& align = button.AddComponent<Align>();
      SetFields(align, Json::Members{{"Mode", c.Mode}, {"Padding", Json::Array{12, 7}}});
      scene.SetActive(true);

      Pixels own = OnScreen(artboard, align);
      Vector2 screen = ScreenUtility::GetSize();
      Rect free = Screen::GetSafeArea();
      // Picks the edge of the button that its mode should bring to the target, or its middle for a
      // centred mode.
      float x = c.Horizontal < 0 ? own.Left : c.Horizontal > 0 ? own.Right : (own.Left + own.Right) / 2;
      float y = c.Vertical < 0 ? own.Bottom : c.Vertical > 0 ? own.Top : (own.Bottom + own.Top) / 2;
      EXPECT_NEAR(x, c.Horizontal < 0 ? free.X : c.Horizontal > 0 ? free.Right() : screen.X / 2, 0.1);
      // On the first device the bottom corners go down to the screen's edge at 0, while the bottom
      // centre stays above the strip at 63. The top modes end at 63 + 1042 = 1105 of 1125.
      EXPECT_NEAR(y,
                  c.Vertical == -2   ? 0
                  : c.Vertical == -1 ? free.Y
                  : c.Vertical == 1  ? free.Top()
                                     : screen.Y / 2,
                  0.1);
      // The padding belongs to it.
      float unitsPerPixel = 500 / screen.Y;
      // The 500 units of the design fill the height of the screen, which turns pixels back into
      // units: 80 + 24 = 104 wide and 40 + 14 = 54 high.
      EXPECT_NEAR((own.Right - own.Left) * unitsPerPixel, 80 + 2 * 12, 0.1);
      EXPECT_NEAR((own.Top - own.Bottom) * unitsPerPixel, 40 + 2 * 7, 0.1);
      // Aligning moves things within the plane only: the artboard's 5 and the button's 6 still add
      // up.
      EXPECT_EQ(button.GetTransform().GetPosition().Z, 11);
      scene.SetActive(false);
    }
}

// As mesh animations do.
struct LatePicture : Component {
  // Runs when the scene wakes, not when the component is added, which is why the test can still
  // fill in Picture after AddComponent.
  void OnCreate() override { GetComponent<MeshRenderer>()->SetMesh(Picture); }
  AssetHandle<Mesh> Picture;
};

TEST_F(LayoutTest, PicturesThatAreMadeOnWakingAreAlignedBeforeTheFirstFrame) {
  Artboard& artboard = MakeArtboard();
  SceneObject& button = MakeButton(artboard);
  MeshRenderer& renderer = *button.FindChild("Picture")->GetComponent<MeshRenderer>();
  renderer.GetSceneObject().AddComponent<LatePicture>().Picture = renderer.GetMesh();
  // Taken away so that there is nothing to measure until LatePicture puts it back on waking. The
  // alignment must use the picture's true bounds by the end of the first frame.
  renderer.SetMesh(nullptr);
  Align& align = button.AddComponent<Align>();
  align.SetMode(AlignMode::TopRight);
  scene.SetActive(true);
  world.RunFrame(0.01);
  EXPECT_NEAR(OnScreen(artboard, align).Right, ScreenUtility::GetSize().X, 0.1);
  EXPECT_NEAR(OnScreen(artboard, align).Top, ScreenUtility::GetSize().Y, 0.1);
}

TEST_F(LayoutTest, UnalignedThingsStayAndNotchesCanBeIgnored) {
  Device::SetProfile(MakeDevice("iOS", 2000, 1000, 458, {200, 0, 1800, 1000}));
  Artboard& artboard = MakeArtboard();
  SceneObject& button = MakeButton(artboard);
  Align& align = button.AddComponent<Align>();
  scene.SetActive(true);
  // No mode has been set, so waking the component must not move the button.
  EXPECT_EQ(button.GetTransform().GetLocalPosition(), Vector3(123, -45, 6));
  SetFields(align, Json::Members{{"Mode", "TopLeft"}, {"IgnoreSafeAreaInsets", true}});
  // Called by hand, as the scene is awake already and setting the fields doesn't run the layout.
  align.Apply();
  // The free area begins at 200. Ignoring it brings the button to the screen's own edge.
  EXPECT_NEAR(OnScreen(artboard, align).Left, 0, 0.1);
}

TEST_F(LayoutTest, ThePhoneFactorMakesButtonsLargerThereAndKeepsThemInTheirCorner) {
  for (bool isPhone : {true, false}) {
    Device::SetProfile(isPhone ? MakeDevice("Android", 2400, 1080, 420, {90, 0, 2220, 1080})
                               : MakeDevice("Android", 1920, 1200, 280));
    Artboard& artboard = MakeArtboard();
    SceneObject& button = MakeButton(artboard);
    Align& align = button.AddComponent<Align>();
    Scale& scale = button.AddComponent<Scale>();
    SetFields(align, Json::Members{{"Mode", "TopRight"}, {"Padding", Json::Array{10, 10}}});
    // The second factor is the one for the phone. The other device must stay at 1.
    SetFields(scale, Json::Members{{"Factors", Json::Array{1, 1.5, 1}}, {"HalfScaleInPhonePortrait", true}});
    scene.SetActive(true);
    float factor = isPhone ? 1.5f : 1;
    EXPECT_FLOAT_EQ(button.GetTransform().GetLocalScale().Y, factor);
    // The padding grows with the button: (80 + 20) * 1.5 = 150 units on the phone.
    EXPECT_NEAR(align.GetBounds().Size().X, (80 + 20) * factor, 0.01);
    Pixels own = OnScreen(artboard, align);
    // Scaling about the object's origin would push the button off its corner, so this shows that
    // the alignment takes the new size into account. On the phone the free area ends at 90 + 2220
    // = 2310.
    EXPECT_NEAR(own.Right, Screen::GetSafeArea().Right(), 0.1);
    EXPECT_NEAR(own.Top, ScreenUtility::GetSize().Y, 0.1);

    Screen::SetOrientation(ScreenOrientation::Portrait);
    scale.Apply();
    // Held upright the phone gets half its factor, 1.5 / 2 = 0.75. The setting has no effect on
    // the other device.
    EXPECT_FLOAT_EQ(button.GetTransform().GetLocalScale().X, isPhone ? 0.75f : 1);
    SetFields(scale, Json::Members{{"Factors", Json::Array{5, 5}}});
    // A list of two factors instead of three isn't used at all, and the factor falls back to 1
    // rather than 5.
    EXPECT_EQ(scale.GetFactor(), 1);
    scene.SetActive(false);
  }
}

TEST_F(LayoutTest, AnchorsKeepTheirMarginInPoints) {
  struct Case {
    DeviceProfile Device;
    bool IsDeviceSpecific;
    int Margin;
  };
  const DeviceProfile phone = MakeDevice("iOS", 1136, 640, 326), pad = MakeDevice("iOS", 2048, 1536, 264),
                      kindle = MakeDevice("Android", 1920, 1200, 280);
  // Three cases take the margin of their own kind of device. The last is the pad again, but not
  // specific to the device, so it gets the phone's 10 instead of 20.
  for (const Case& c :
       {Case{phone, true, 10}, Case{pad, true, 20}, Case{kindle, true, 30}, Case{pad, false, 10}})
    for (const char* side :
         {"TopLeft", "TopCenter", "TopRight", "BottomLeft", "BottomCenter", "BottomRight"}) {
      SCOPED_TRACE(testing::Message() << c.Device.Width << " " << side);
      Device::SetProfile(c.Device);
      Artboard& artboard = MakeArtboard();
      Anchor& anchor = MakeButton(artboard).AddComponent<Anchor>();
      SetFields(anchor, Json::Members{{"Alignment", side},
                                      {"IsDeviceSpecific", c.IsDeviceSpecific},
                                      {"MarginInPointsPhone", 10},
                                      {"MarginInPointsPad", 20},
                                      {"MarginInPointsKindle", 30}});
      scene.SetActive(true);
      Pixels own = OnScreen(artboard, anchor);
      Vector2 screen = ScreenUtility::GetSize();
      // Points become pixels by the ratio of the current device, so it has to be read after the
      // profile is set.
      float margin = static_cast<float>(c.Margin) * ScreenUtility::GetPointsToPixelsRatio();
      std::string_view name = side;
      // Measured from the edge that the side names, inwards. A centred anchor has its margin from
      // the top or bottom only and is halfway across.
      EXPECT_NEAR(name.starts_with("Top") ? screen.Y - own.Top : own.Bottom, margin, 0.1);
      if (name.ends_with("Center"))
        EXPECT_NEAR((own.Left + own.Right) / 2, screen.X / 2, 0.1);
      else
        EXPECT_NEAR(name.ends_with("Left") ? own.Left : screen.X - own.Right, margin, 0.1);
      scene.SetActive(false);
    }
}

TEST_F(LayoutTest, ASizeInPointsIsTheSameOnEveryScreen) {
  struct Case {
    DeviceProfile Device;
    int Points;
  };
  // The two pads differ in pixels and density by a factor of two and must still both come to 66
  // points.
  for (const Case& c :
       {Case{MakeDevice("iOS", 1136, 640, 326), 44}, Case{MakeDevice("iOS", 2048, 1536, 264), 66},
        Case{MakeDevice("iOS", 1024, 768, 132), 66}, Case{MakeDevice("Android", 1920, 1200, 280), 88}}) {
    Device::SetProfile(c.Device);
    Artboard& artboard = MakeArtboard();
    SceneObject& button = MakeButton(artboard);
    SizeInPoints& size = button.AddComponent<SizeInPoints>();
    // Initialized marks the heights as given. The next test leaves it out, and there the height is
    // worked out from the scene.
    SetFields(size, Json::Members{{"HeightInPointsPhone", 44},
                                  {"HeightInPointsPad", 66},
                                  {"HeightInPointsKindle", 88},
                                  {"Initialized", true}});
    // An anchor on the same object has to reckon with the size after scaling, or the button would
    // not touch the corner.
    SetFields(button.AddComponent<Anchor>(), Json::Members{{"Alignment", "BottomRight"}});
    scene.SetActive(true);
    Pixels own = OnScreen(artboard, size);
    EXPECT_NEAR((own.Top - own.Bottom) / ScreenUtility::GetPointsToPixelsRatio(), c.Points, 0.1);
    EXPECT_NEAR(own.Right, ScreenUtility::GetSize().X, 0.1);
    EXPECT_NEAR(own.Bottom, 0, 0.1);
    scene.SetActive(false);
  }
}

TEST_F(LayoutTest, HeightsInPointsComeFromTheSceneOnceThereIsSomethingToSee) {
  Device::SetProfile(MakeDevice("iOS", 640, 320, 160));
  Artboard& artboard = MakeArtboard();
  SceneObject& button = MakeButton(artboard);
  MeshRenderer& picture = *button.GetComponentInChildren<MeshRenderer>();
  AssetHandle<Mesh> mesh = picture.GetMesh();
  // Without a mesh there are no bounds to measure, so neither waking nor a new height may touch
  // the scale of 3.
  picture.SetMesh(nullptr);
  button.GetTransform().SetLocalScale({3, 3, 3});
  SizeInPoints& size = button.AddComponent<SizeInPoints>();
  scene.SetActive(true);
  EXPECT_EQ(button.GetTransform().GetLocalScale(), Vector3(3, 3, 3));
  size.SetHeightInPoints(50);
  EXPECT_EQ(button.GetTransform().GetLocalScale(), Vector3(3, 3, 3));
  picture.SetMesh(mesh);
  // On a phone the design's own size counts: 40 of 500 units on 320 points are 25.6, which is rounded.
  size.Apply();
  // Neither the 50 set while there was no picture nor the scale of 3 has a part in this: 40 / 500
  // * 320 = 25.6 becomes 26.
  EXPECT_FLOAT_EQ(size.GetHeightInPoints(), 26);
  // A thing that has shrunk to nothing stays so.
  button.GetTransform().SetLocalScale(Vector3());
  // A height of zero can't be brought to 26 points by any factor, so the scale has to be left
  // alone.
  size.Apply();
  EXPECT_EQ(button.GetTransform().GetLocalScale(), Vector3());
}

TEST_F(LayoutTest, ElementsNeedAnArtboardAboveThem) {
  Artboard& artboard = MakeArtboard();
  scene.SetActive(true);
  // Put on the artboard's own object, which is not enough: the artboard has to be on an object
  // above. The scene is awake by now, and the test calls Apply itself to get the error.
  Align& align = artboard.GetSceneObject().AddComponent<Align>();
  align.SetMode(AlignMode::TopLeft);
  try {
    align.Apply();
    // Reached only if Apply returns without throwing.
    FAIL();
  } catch (const std::logic_error& error) {
    // The message names the object and the component, so that the faulty place in a scene can be
    // found.
    EXPECT_STREQ(error.what(), "Artboard (KippoLayout.Align) must be a child of Artboard component");
  }
}

TEST_F(LayoutTest, LayoutRunsWhenItIsToldTo) {
  struct Counter : LayoutComponent {
    void Apply() override { ++Count; }
    int Count = 0;
  };
  struct Case {
    const char* When;
    int OnCreate, AfterThreeFrames;
  };
  for (const Case& c :
       {Case{"ApplyOnAwake", 1, 1}, Case{"ApplyOnStart", 0, 1}, Case{"ApplyOnUpdate", 0, 3}}) {
    Counter& counter = SceneObject::Create("Counter", &scene).AddComponent<Counter>();
    // Switched off first, so that the field set next is the only one of the three that is tried.
    SetFields(counter, Json::Members{{"ApplyOnAwake", false}});
    SetFields(counter, Json::Members{{c.When, true}});
    scene.SetActive(true);
    // Checked before any frame: waking alone may run just the first kind. After three frames the
    // second kind has run once and the third three times.
    EXPECT_EQ(counter.Count, c.OnCreate) << c.When;
    for (int i = 0; i < 3; ++i) world.RunFrame(0.01);
    EXPECT_EQ(counter.Count, c.AfterThreeFrames) << c.When;
    scene.SetActive(false);
  }
}

TEST_F(LayoutTest, ButtonsGoWithTheScreensEdgesAlsoWhileTheyAreHidden) {
  Artboard& artboard = MakeArtboard();
  SceneObject& button = MakeButton(artboard);
  Align& align = button.AddComponent<Align>();
  align.SetMode(AlignMode::MiddleRight);
  scene.SetActive(true);
  // The visible round ends at an aspect of 2, so the hidden one begins with a real change to 1.5
  // and has another one after it.
  for (bool isHidden : {false, true})
    for (float aspect : {1.5f, 2.0f}) {
      button.SetActive(!isHidden);
      Device::Reshape(aspect);
      // No frame runs between this and the check, so a button that was hidden during the change
      // must be in place as soon as it is shown.
      button.SetActive(true);
      EXPECT_NEAR(OnScreen(artboard, align).Right, Screen::GetWidth(), 1) << isHidden << " " << aspect;
    }
}

TEST_F(LayoutTest, AnOverlayShowsTheElementsOfItsType) {
  Overlay& overlay = scene.AddComponent<Overlay>();
  // The overlay is set up before its elements exist, so it has to look for them when the scene
  // wakes.
  SetFields(overlay, Json::Members{{"ActiveOverlay", "iPhoneX_Notch_Right"}});
  std::vector<SceneObject*> notches;
  for (const char* type : {"iPhoneX_Notch_Left", "iPhoneX_Notch_Right"}) {
    notches.push_back(&SceneObject::Create(type, &scene));
    SetFields(notches.back()->AddComponent<OverlayElement>(), Json::Members{{"OverlayType", type}});
  }
  // Both elements start out the wrong way round. The overlay must switch the left one off and find
  // the right one although its object is inactive.
  notches[1]->SetActive(false);
  scene.SetActive(true);
  EXPECT_FALSE(notches[0]->IsActive());
  EXPECT_TRUE(notches[1]->IsActive());
}

}  // namespace
