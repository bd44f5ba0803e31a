/*
 * Checks how a camera maps between screen points, scene points and rays, what it can see, and
 * which camera counts as the main one. The Z of a screen point is its depth in front of the
 * camera, so the conversions can be tested in both directions with the same pairs. Expected
 * positions are worked out by hand from the screen's 1920 x 1200 pixels and the camera's size or
 * angle.
 */
#include <gmock/gmock.h>

#include "engine/drawing/Camera.h"
#include "engine/frame/World.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace Engine {
// Must stand in the namespace of Vector3, where GoogleTest finds it by argument-dependent lookup.
void PrintTo(const Vector3& v, std::ostream* out) { *out << "(" << v.X << ", " << v.Y << ", " << v.Z << ")"; }
}  // namespace Engine

namespace {

// The same tolerance serves for scene units and for pixels.
MATCHER_P(IsNear, expected, "") { return Vector3::Distance(arg, expected) < 0.01f; }

TEST(CameraTest, ScreenAndScenePointsBelongTogether) {
  World world;
  // Below something that moves it, and whose scale must not matter.
  SceneObject& rig = SceneObject::Create("Rig");
  rig.GetTransform().SetPosition({100, 0, 0});
  rig.GetTransform().SetLocalScale({3, 3, 3});
  Camera& camera = SceneObject::Create("Camera", &rig).AddComponent<Camera>();
  camera.GetTransform().SetPosition({100, 10, -10});
  // Half the height of the view: 12 units on 1200 pixels, and so 19.2 units across.
  camera.SetSize(6);
  // For the bottom left, X is 100 - 9.6 = 90.4, Y is 10 - 6 = 4, and the depth of 12 leads from
  // -10 to 2. A camera lying on its side has its right edge 9.6 above the middle, at 19.6.
  struct Case {
    const char* What;
    Rect Viewport;
    float Angle;
    Vector3 Screen, Scene;
  };
  // The screen has 1920 x 1200 pixels, 100 to a scene unit.
  for (const Case& c :
       {Case{"the middle", {0, 0, 1, 1}, 0, {960, 600, 10}, {100, 10, 0}},
        Case{"the bottom left", {0, 0, 1, 1}, 0, {0, 0, 12}, {90.4f, 4, 2}},
        Case{"the right half, in its middle", {0.5f, 0, 0.5f, 1}, 0, {1440, 600, 10}, {100, 10, 0}},
        Case{"the right half, top left", {0.5f, 0, 0.5f, 1}, 0, {960, 1200, 10}, {95.2f, 16, 0}},
        Case{"lying on its side, right", {0, 0, 1, 1}, 90, {1920, 600, 10}, {100, 19.6f, 0}}}) {
    camera.SetViewport(c.Viewport);
    camera.GetTransform().SetAngle(c.Angle);
    EXPECT_THAT(camera.ScreenToScene(c.Screen), IsNear(c.Scene)) << c.What;
    EXPECT_THAT(camera.SceneToScreen(c.Scene), IsNear(c.Screen)) << c.What;
    Ray sight = camera.ScreenToRay(c.Screen.XY());
    // The ray begins at the near plane, so that much of the depth is already behind it.
    EXPECT_THAT(sight.Origin + sight.Direction * (c.Screen.Z - camera.GetNear()), IsNear(c.Scene)) << c.What;
  }
}

TEST(CameraTest, InPerspectiveTheViewWidensWithTheDistance) {
  World world;
  Camera& camera = SceneObject::Create("Camera").AddComponent<Camera>();
  camera.GetTransform().SetPosition({100, 1, -3});
  camera.SetFieldOfView(90);
  for (float distance : {3.0f, 30.0f}) {
    // The bottom right corner. At 90 degrees the view reaches as far down as it is deep, and 1920
    // / 1200 = 1.6 times that to the side: at 3 this is 104.8, -2, 0.
    Vector3 screen{1920, 0, distance}, scene{100 + 1.6f * distance, 1 - distance, distance - 3};
    EXPECT_THAT(camera.ScreenToScene(screen), IsNear(scene));
    EXPECT_THAT(camera.SceneToScreen(scene), IsNear(screen));
    Ray sight = camera.ScreenToRay(screen.XY());
    // Rays slant in perspective, so the way along them is longer than the depth and has to be
    // measured.
    EXPECT_THAT(sight.Origin + sight.Direction * Vector3::Distance(sight.Origin, scene), IsNear(scene));
    // The box reaches 0.5 to each side of its middle, so 0.4 beyond the corner still touches the
    // view and 0.6 does not.
    EXPECT_TRUE(camera.CanSee({scene + Vector3(0.4f, -0.4f), {0.5f, 0.5f}}));
    EXPECT_FALSE(camera.CanSee({scene + Vector3(0.6f, 0), {0.5f, 0.5f}}));
    EXPECT_FALSE(camera.CanSee({scene + Vector3(0, -0.6f), {0.5f, 0.5f}}));
  }
  EXPECT_FALSE(camera.CanSee({{100, 1, -4}, {9, 9}})) << "behind it";
  // Measured at the scene's plane of Z = 0, which is 3 away: 2 * 3 high and 1.6 times that wide.
  EXPECT_THAT(Vector3(camera.GetSceneRect().Size()), IsNear(Vector3(9.6f, 6)));
}

TEST(CameraTest, TheMainCameraIsTheFirstActiveOneWithTheTag) {
  World world;
  EXPECT_EQ(Camera::GetMain(), nullptr);
  // Made before the cameras, so that a child added later still comes before them in the hierarchy.
  SceneObject& group = SceneObject::Create("Group");
  auto add = [](const char* tag, SceneObject* parent = nullptr) {
    SceneObject& object = SceneObject::Create("Camera", parent);
    object.SetTag(tag);
    return &object.AddComponent<Camera>();
  };
  add("Other");
  Camera* last = add("MainCamera");
  EXPECT_EQ(Camera::GetMain(), last);
  Camera* first = add("MainCamera", &group);
  EXPECT_EQ(Camera::GetMain(), first) << "first in the hierarchy, though made later";
  group.SetActive(false);
  EXPECT_EQ(Camera::GetMain(), last);
  group.SetActive(true);
  first->SetEnabled(false);
  EXPECT_EQ(Camera::GetMain(), last);
  Destroy(last);
  // What is left is the disabled one and the one with another tag, and neither counts.
  EXPECT_EQ(Camera::GetMain(), nullptr);
}

}  // namespace
