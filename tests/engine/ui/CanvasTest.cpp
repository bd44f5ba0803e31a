/*
 * Checks how a canvas scales itself to the screen, which camera shows it, how it behaves inside
 * another canvas and how labels fit their rectangles. Most tests change the device profile or the
 * objects, run one frame so that the canvas follows, and then compare sizes in canvas units or
 * points in pixels. The label test needs no frame, since it reads the bounds of the drawn mesh
 * directly.
 */
#include "engine/ui/Canvas.h"

#include <gmock/gmock.h>

#include "engine/device/Device.h"
#include "engine/drawing/Camera.h"
#include "engine/frame/World.h"
#include "engine/scene/Transform.h"
#include "engine/text/Text.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"

using namespace Engine;

namespace {

struct CanvasTest : testing::Test {
  World world;
  Canvas& canvas = SceneObject::Create("Canvas").AddComponent<Canvas>();

  static void SetScreen(int width, int height) {
    DeviceProfile profile;
    profile.Width = width;
    profile.Height = height;
    Device::SetProfile(profile);
  }
  // The middle of the object on the screen, in pixels.
  Vector2 GetScreenPoint(const Component& component) {
    // Goes through the camera that the canvas uses at the moment, so the same check serves its own
    // camera and one that it was given.
    return canvas.GetCamera().SceneToScreen(component.GetTransform().GetPosition()).XY();
  }
};

TEST_F(CanvasTest, ShowsAllOfItsReferenceSizeOnEveryScreen) {
  Image& corner = SceneObject::Create("Corner", &canvas.GetSceneObject()).AddComponent<Image>();
  // With both anchors in the upper right the image sits at that corner of the canvas, which must
  // land on the pixel (width, height).
  corner.GetRectTransform().SetAnchors({1, 1}, {1, 1});
  struct Case {
    Vector2 Reference;
    int Width, Height;
    float Scale;
    Vector2 Size;
  };
  // The scale is the smaller of the two ratios. For 2400 x 1080 these are 1.25 and 0.9, so it is
  // 0.9 and the canvas measures 2400 / 0.9 = 2666.667 by 1080 / 0.9 = 1200 units. A reference size
  // of zero means one unit per pixel.
  const Case cases[] = {
      {{1920, 1200}, 1920, 1200, 1, {1920, 1200}},
      {{1920, 1200}, 960, 600, 0.5f, {1920, 1200}},
      {{1920, 1200}, 2400, 1080, 0.9f, {2666.667f, 1200}},
      {{1920, 1200}, 960, 1200, 0.5f, {1920, 2400}},
      {{0, 0}, 800, 600, 1, {800, 600}},
  };
  SceneObject& cameraObject = SceneObject::Create("Camera");
  // Away from the origin, so the canvas passes only if it really places itself in front of this
  // camera.
  cameraObject.GetTransform().SetPosition({7, -3, -20});
  Camera& camera = cameraObject.AddComponent<Camera>();
  // Null stands for the canvas's own camera. The sizes must come out the same with either.
  for (Camera* target : {static_cast<Camera*>(nullptr), &camera}) {
    canvas.SetTargetCamera(target);
    for (const Case& c : cases) {
      SetScreen(c.Width, c.Height);
      canvas.SetReferenceSize(c.Reference);
      world.RunFrame(1.0 / 60);
      std::string name = std::to_string(c.Width) + (target ? " in front of a camera" : "");
      EXPECT_FLOAT_EQ(canvas.GetScale(), c.Scale) << name;
      EXPECT_NEAR(canvas.GetRectTransform().GetRect().Width, c.Size.X, 0.01f) << name;
      EXPECT_NEAR(canvas.GetRectTransform().GetRect().Height, c.Size.Y, 0.01f) << name;
      EXPECT_NEAR(GetScreenPoint(corner).X, c.Width, 0.1f) << name;
      EXPECT_NEAR(GetScreenPoint(corner).Y, c.Height, 0.1f) << name;
    }
  }
}

TEST_F(CanvasTest, OnlyItsOwnCameraShowsIt) {
  Camera& camera = SceneObject::Create("Camera").AddComponent<Camera>();
  camera.GetTransform().SetPosition({0, 0, -10});
  // In the lower left corner of the screen, which is also where the scene's middle lies.
  Image& corner = SceneObject::Create("Corner", &canvas.GetSceneObject()).AddComponent<Image>();
  corner.GetRectTransform().SetAnchors({0, 0}, {0, 0});
  // In the middle of the screen, but far from what the scene's camera shows.
  Text& text = SceneObject::Create("Text").AddComponent<Text>();
  text.SetText("far");
  text.GetTransform().SetPosition({960, 600});
  world.RunFrame(1.0 / 60);
  EXPECT_TRUE(corner.IsVisible());
  EXPECT_FALSE(text.IsVisible());
  // The scene's camera stays on and looks at the place where the corner lies, yet it must not show
  // what belongs to the canvas.
  canvas.GetCamera().SetEnabled(false);
  world.RunFrame(1.0 / 60);
  EXPECT_FALSE(corner.IsVisible());
}

TEST_F(CanvasTest, ACanvasInsideAnotherIsAPartOfIt) {
  Canvas& inner = SceneObject::Create("Inner", &canvas.GetSceneObject()).AddComponent<Canvas>();
  // A root canvas would take its size from the screen. The inner one keeps its 100 x 100 and moves
  // by its anchor offset like any other rectangle.
  inner.GetRectTransform().SetAnchorOffset({100, 0});
  world.RunFrame(1.0 / 60);
  EXPECT_FALSE(inner.IsRoot());
  EXPECT_EQ(inner.GetTransform().GetLocalPosition(), Vector3(100, 0, 0));
  EXPECT_EQ(inner.GetRectTransform().GetRect().Size(), Vector2(100, 100));
}

TEST_F(CanvasTest, LabelsFitTheirRectangles) {
  Label& label = SceneObject::Create("Label", &canvas.GetSceneObject()).AddComponent<Label>();
  label.GetRectTransform().SetSizeDelta({300, 120});
  label.SetText("Something went wrong. Please try again!");
  label.SetSize(60);
  // Fetches the mesh anew at each call, as the text and its settings change in between. It can't
  // be used for an empty text, which has no mesh.
  auto getBox = [&] { return label.GetDrawnMesh()->GetBounds(); };
  EXPECT_LE(getBox().Size().X, 302);
  // At size 60 the text wraps to the width of 300 but is higher than the 120 it has, and it spills
  // over evenly above and below.
  EXPECT_GT(getBox().Size().Y, 180);
  EXPECT_NEAR(getBox().Center.Y, 0, 15);
  label.SetShrinking(true);
  EXPECT_LE(getBox().Size().X, 302);
  EXPECT_LE(getBox().Size().Y, 122);
  // The lower limit shows that the text shrinks no further than it has to.
  EXPECT_GT(getBox().Size().Y, 80);

  label.SetText("42%");
  label.SetVerticalAlignment(VerticalAlignment::Top);
  label.SetAlignment(TextAlignment::Left);
  // The rectangle of 300 x 120 lies around its pivot, so its edges are at -150 and 150 and at -60
  // and 60. The tolerances leave room for the space around the glyphs.
  EXPECT_NEAR(getBox().Min().X, -150, 6);
  EXPECT_NEAR(getBox().Max().Y, 60, 12);
  label.SetVerticalAlignment(VerticalAlignment::Bottom);
  label.SetAlignment(TextAlignment::Right);
  EXPECT_NEAR(getBox().Max().X, 150, 6);
  EXPECT_NEAR(getBox().Min().Y, -60, 14);
  label.SetText("");
  EXPECT_EQ(label.GetDrawnMesh(), nullptr);
}

}  // namespace
