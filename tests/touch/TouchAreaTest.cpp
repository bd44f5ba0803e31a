/*
 * Checks which points of the screen hit a touch area and what its observers hear of a touch. The
 * tests build their objects below one root, in front of a camera that shows ten units on 1000
 * pixels. Tests of shape ask the area directly through Hits, mostly without running a frame. Tests
 * of events put fingers into Input, run Frame and compare the calls noted in that frame, so they
 * cover the way from the input through the dispatcher and the area to its observers.
 */
#include "touch/TouchArea.h"

#include <gmock/gmock.h>

#include <stdexcept>

#include "engine/assets/AssetStore.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Quad.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Transform.h"
#include "tests/touch/TouchRecorder.h"
#include "touch/CameraUtils.h"
#include "touch/ColliderTouchArea.h"
#include "touch/MeshTouchArea.h"
#include "touch/TouchAreaObserver.h"
#include "touch/VisibleTouchArea.h"

using namespace Engine;
using namespace KippoTouch;
using namespace KippoTouch::Testing;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The camera shows the scene from -5 to 5, both ways.
struct TouchAreaTest : testing::Test, TouchWorld {
  // Has to stay above Camera: members are made in this order, and MakeCamera puts its object below
  // Root.
  SceneObject& Root = SceneObject::Create("Root");
  Engine::Camera& Camera = MakeCamera("MainCamera");

  Engine::Camera& MakeCamera(const char* tag) {
    SceneObject& object = SceneObject::Create("Camera", &Root);
    object.SetTag(tag);
    object.GetTransform().SetPosition({0, 0, -10});
    return object.AddComponent<Engine::Camera>();
  }
  // 100 pixels for each unit, with the middle of the scene at (500, 500): the point (1, 2) becomes
  // (600, 700).
  static Vector2 ToScreen(Vector2 scenePoint) { return Vector2(500, 500) + scenePoint * 100; }

  template <class Area = TouchArea>
  Area& MakeArea(const char* name, Vector2 extents = {1, 1}) {
    // The area sits at the middle of the scene until a test moves it. Its extents are half sizes,
    // so {1, 1} reaches from -1 to 1, and they count only because the bounds of renderers are
    // switched off.
    SceneObject& object = SceneObject::Create(name, &Root);
    Area& area = object.AddComponent<Area>();
    area.SetCamera(&Camera);
    area.SetUseRendererBounds(false);
    area.SetExtents(extents);
    Listen(area);
    return area;
  }
  // Notes the events of the area, with the touch's identifier.
  void Listen(TouchArea& area) {
    // Each call adds one more observer, so an area that is listened to twice notes its events
    // twice.
    TouchAreaObserver& observer = area.GetSceneObject().AddComponent<TouchAreaObserver>();
    auto note = [this](const char* event) {
      return [this, event](TouchArea& source, Touch& touch) {
        Calls.push_back(source.GetName() + " " + event + " " + std::to_string(touch.GetIdentifier()));
      };
    };
    observer.SetTouchDownDelegate(note("down"));
    observer.SetTouchUpDelegate(note("up"));
    observer.SetTouchEnterDelegate(note("enter"));
    observer.SetTouchExitDelegate(note("exit"));
    observer.SetTouchCancelledDelegate(note("cancelled"));
  }
  // A right triangle with its right angle at the object's own place and sides of length 1.
  static MeshRenderer& AddTriangle(SceneObject& object) {
    Mesh& mesh = AssetStore::Get().Create<Mesh>();
    // It covers the points whose x and y, counted from the right angle, add up to at most 1.
    mesh.SetPositions({{0, 0}, {0, 1}, {1, 0}});
    mesh.SetIndices({0, 1, 2});
    MeshRenderer& renderer = object.AddComponent<MeshRenderer>();
    renderer.SetMesh(&mesh);
    return renderer;
  }
  template <class Area>
  static bool Hits(Area& area, Vector2 scenePoint) {
    return area.HitTest(Vector3(ToScreen(scenePoint)));
  }
};

TEST_F(TouchAreaTest, TheRectangleFollowsItsObject) {
  struct Case {
    Vector2 Center, Extents;
    float Angle;
    Vector3 Scale;
    std::vector<Vector2> Inside, Outside;
  };
  // The area stands at (1, 1). In the mirrored case the center moves to 1 - 2 * 1 = -1 and the
  // half width grows to 2, so the rectangle reaches from -3 to 1. Turned by 45 degrees, a half
  // width of 1 becomes about 1.41 and the box ends at 2.41, between the points 2.3 and 2.5.
  const Case cases[] = {
      // The edges belong to it.
      {{0, 0}, {1, 2}, 0, {1, 1, 1}, {{1, 1}, {2, 3}, {0, -1}}, {{2.1f, 1}, {1, 3.1f}}},
      {{1, 0}, {1, 1}, 0, {-2, 1, 1}, {{-1, 1}, {-2.9f, 1}}, {{1.1f, 1}, {3, 1}}},
      // The box around the turned rectangle.
      {{0, 0}, {1, 1}, 45, {1, 1, 1}, {{2.3f, 1}, {2.3f, 2.3f}}, {{2.5f, 1}}},
  };
  TouchArea& area = MakeArea("area");
  area.GetTransform().SetPosition({1, 1, 3});
  for (const Case& c : cases) {
    area.SetCenter(c.Center);
    area.SetExtents(c.Extents);
    area.GetTransform().SetLocalAngle(c.Angle);
    area.GetTransform().SetLocalScale(c.Scale);
    for (Vector2 point : c.Inside) EXPECT_TRUE(Hits(area, point)) << point.X << " " << point.Y;
    for (Vector2 point : c.Outside) EXPECT_FALSE(Hits(area, point)) << point.X << " " << point.Y;
    // The box around a turned rectangle is larger than the rectangle, so only the unturned cases
    // set the bounds to what was just read and expect them back.
    if (c.Angle != 0) continue;
    Bounds bounds = area.GetBounds(), local = area.GetLocalBounds();
    area.SetBounds(bounds);
    EXPECT_EQ(area.GetBounds(), bounds);
    area.SetLocalBounds(local);
    EXPECT_EQ(area.GetBounds(), bounds);
  }
}

TEST_F(TouchAreaTest, TheRectangleMayBeThatOfThePictures) {
  TouchArea& area = MakeArea("area");
  area.SetUseRendererBounds(true);
  // Without any renderer there is nothing to hit, even though the point lies within the extents.
  EXPECT_FALSE(Hits(area, {0.1f, 0.1f}));
  AddTriangle(SceneObject::Create("Left", &area.GetSceneObject())).GetTransform().SetPosition({-2, 0});
  AddTriangle(SceneObject::Create("Right", &area.GetSceneObject())).GetTransform().SetPosition({2, 1});
  // This point lies between the two triangles. The rectangle encloses both, from (-2, 0) to (3,
  // 2), and the shape of the pictures does not matter.
  EXPECT_TRUE(Hits(area, {0, 1}));
  EXPECT_TRUE(Hits(area, {3, 2}));
  EXPECT_FALSE(Hits(area, {3.1f, 2}));
  // Copies the enclosing rectangle into the area's own one, so that it still holds once the
  // renderers no longer count. With the old extents, x = -2 would be a miss.
  area.MatchRendererBounds();
  area.SetUseRendererBounds(false);
  EXPECT_TRUE(Hits(area, {-2, 0}));
  EXPECT_FALSE(Hits(area, {-2.1f, 0}));
}

TEST_F(TouchAreaTest, ItNeedsToBeOnAndACamera) {
  TouchArea& area = MakeArea("area");
  EXPECT_TRUE(Hits(area, {0, 0}));
  area.SetCamera(nullptr);
  EXPECT_FALSE(Hits(area, {0, 0}));
  // Stands in for the missing camera too, since no point has to be worked out. Only switching the
  // area off, below, beats it.
  area.SetTouchAnywhere(true);
  EXPECT_TRUE(Hits(area, {4, 4}));
  area.SetEnabled(false);
  EXPECT_FALSE(Hits(area, {0, 0}));
}

TEST_F(TouchAreaTest, ItsObserversHearWhatHappensToATouch) {
  TouchArea& area = MakeArea("area");
  area.SetDetectTouchExit(true);
  Input.FingerDown(1, ToScreen({0, 0}));
  EXPECT_THAT(Frame(), ElementsAre("area down 0"));
  struct Step {
    Vector2 Position;
    bool IsExit;
  };
  // An exit is told once, on the way from inside to outside. Moving on outside is silent, and so
  // is coming back, but leaving after that counts again.
  for (Step step :
       {Step{{0.5f, 0}, false}, {{3, 0}, true}, {{4, 0}, false}, {{0, 0}, false}, {{0, 2}, true}}) {
    Input.FingerMove(1, ToScreen(step.Position));
    EXPECT_EQ(Frame().size(), step.IsExit ? 1u : 0u);
    EXPECT_THAT(Frame(), IsEmpty());
  }
  // The area holds its touch even outside of the rectangle, so it still hears the finger go up
  // there.
  Input.FingerUp(1, ToScreen({0, 2}));
  EXPECT_THAT(Frame(), ElementsAre("area up 0"));
  // Gives the ended touch a frame to go, so that the next one is number 0 again.
  Frame();
  Input.FingerDown(1, ToScreen({0, 0}));
  Frame();
  Input.FingerCancel(1);
  EXPECT_THAT(Frame(), ElementsAre("area cancelled 0"));
}

TEST_F(TouchAreaTest, ATouchMaySlideIntoIt) {
  TouchArea& area = MakeArea("area");
  // The finger lands outside and slides in. Only an area that uses unbound touches takes it then,
  // and from there on it also hears the end, although the finger has left the rectangle again.
  for (bool useUnboundTouches : {false, true}) {
    area.SetUseUnboundTouches(useUnboundTouches);
    Input.FingerDown(1, ToScreen({3, 0}));
    EXPECT_THAT(Frame(), IsEmpty());
    Input.FingerMove(1, ToScreen({0, 0}));
    EXPECT_EQ(Frame().size(), useUnboundTouches ? 1u : 0u);
    Input.FingerUp(1, ToScreen({3, 0}));
    EXPECT_EQ(Frame().size(), useUnboundTouches ? 1u : 0u);
    Frame();
  }
  EXPECT_THAT(Calls, IsEmpty());
}

TEST_F(TouchAreaTest, ChangesReachTheDispatcherAtOnce) {
  TouchArea& back = MakeArea("back");
  TouchArea& front = MakeArea("front");
  // Returns only what the frame of the press brought. The two frames after the release let the
  // touch end and go, so each tap is touch 0.
  auto tap = [&] {
    Input.FingerDown(1, ToScreen({0, 0}));
    auto calls = Frame();
    Input.FingerUp(1, ToScreen({0, 0}));
    Frame();
    Frame();
    return calls;
  };
  front.SetPriority(1);
  EXPECT_THAT(tap(), ElementsAre("front down 0"));
  front.SetPassTouchesThrough(true);
  EXPECT_THAT(tap(), ElementsAre("front down 0", "back down 0"));
  // Back is now asked first and does not pass touches through, so front hears nothing.
  back.SetPriority(2);
  EXPECT_THAT(tap(), ElementsAre("back down 0"));
  back.SetEnabled(false);
  // Only when it is on again.
  back.SetPriority(3);
  EXPECT_THAT(tap(), ElementsAre("front down 0"));
  back.SetEnabled(true);
  EXPECT_THAT(tap(), ElementsAre("back down 0"));
}

TEST_F(TouchAreaTest, AnObserverThatThrowsDoesNotStopTheOthers) {
  TouchArea& area = MakeArea("area");
  // Replaces the delegate of the observer that MakeArea added. Its delegate for the release stays,
  // so together with the second observer the release is noted twice.
  area.GetComponent<TouchAreaObserver>()->SetTouchDownDelegate(
      TouchAreaObserver::Delegate([](TouchArea&, Touch&) { throw std::runtime_error("broken"); }));
  Listen(area);
  Input.FingerDown(1, ToScreen({0, 0}));
  EXPECT_THAT(Frame(), ElementsAre("area down 0"));
  Input.FingerUp(1, ToScreen({0, 0}));
  EXPECT_THAT(Frame(), ElementsAre("area up 0", "area up 0"));
}

TEST_F(TouchAreaTest, CollidersShapeATouchArea) {
  // A point has to lie both in the rectangle and in one of the colliders below the area.
  ColliderTouchArea& area = MakeArea<ColliderTouchArea>("area", {3, 3});
  auto addCircle = [&](Vector2 position) -> Collider& {
    SceneObject& object = SceneObject::Create("Circle", &area.GetSceneObject());
    object.GetTransform().SetPosition(position);
    return object.AddComponent<CircleCollider>();
  };
  Collider& left = addCircle({-2, 0});
  // Most of it lies outside of the rectangle.
  addCircle({3, 0});
  // A collider that is switched off still gives its shape, and the hit test must leave it switched
  // off.
  left.SetEnabled(false);
  EXPECT_TRUE(Hits(area, {-2.4f, 0}));
  EXPECT_FALSE(left.IsEnabled());
  EXPECT_TRUE(Hits(area, {2.9f, 0}));
  EXPECT_FALSE(Hits(area, {3.1f, 0}));
  EXPECT_FALSE(Hits(area, {0, 0}));
  // The area remembers the colliders it has found, so a new one counts only after SetDirty(true).
  addCircle({0, 0});
  EXPECT_FALSE(Hits(area, {0, 0}));
  area.SetDirty(true);
  EXPECT_TRUE(Hits(area, {0, 0}));
  area.SetDirty(false);
  // A destroyed collider has to drop out without SetDirty. It is tried before and after a frame,
  // so both while the object is about to go and once it is gone.
  Destroy(&left.GetSceneObject());
  EXPECT_FALSE(Hits(area, {-2, 0}));
  Frame();
  EXPECT_FALSE(Hits(area, {-2, 0}));
}

TEST_F(TouchAreaTest, MeshesShapeATouchArea) {
  MeshTouchArea& area = MakeArea<MeshTouchArea>("area", {4, 4});
  MeshRenderer& eye = AddTriangle(SceneObject::Create("Eye", &area.GetSceneObject()));
  // With its right angle at (2, 2) and sides of 2, the triangle ends where x + y = 6. The point
  // (2.8, 2.8) adds up to 5.6 and hits. The point (3.2, 3.2) adds up to 6.4 and misses, though it
  // lies in the box around the triangle.
  eye.GetTransform().SetPosition({2, 2, 5});
  eye.GetTransform().SetLocalScale({2, 2, 1});
  EXPECT_TRUE(Hits(area, {2.8f, 2.8f}));
  EXPECT_FALSE(Hits(area, {3.2f, 3.2f}));
  EXPECT_FALSE(Hits(area, {0.1f, 0.1f}));
  // Farther than the camera sees.
  eye.GetTransform().SetPosition({2, 2, 2000});
  EXPECT_FALSE(Hits(area, {2.8f, 2.8f}));
  // Near again, it is hit again, so the miss before came from the distance alone.
  eye.GetTransform().SetPosition({2, 2, 0});
  EXPECT_TRUE(Hits(area, {2.8f, 2.8f}));
  Destroy(&eye.GetSceneObject());
  EXPECT_FALSE(Hits(area, {2.8f, 2.8f}));
}

TEST_F(TouchAreaTest, CameraUtilsFindTheCameraAndThePoint) {
  // Two levels below Root, so the search has to climb to the top before it comes down to the
  // cameras.
  SceneObject& piece = SceneObject::Create("Piece", &SceneObject::Create("Above", &Root));
  piece.GetTransform().SetPosition({0, 0, 4});
  Camera.GetSceneObject().SetActive(false);
  Engine::Camera& other = MakeCamera("Other");
  // The main camera is inactive and the other one has a different tag, so a search without a tag
  // finds neither.
  EXPECT_EQ(CameraUtils::FindRootCamera(piece.GetTransform()), nullptr);
  EXPECT_THROW(CameraUtils::ScreenToWorldPoint({0, 0}, piece.GetTransform()), std::runtime_error);
  EXPECT_EQ(CameraUtils::FindRootCamera(piece.GetTransform(), "Other"), &other);
  Camera.GetSceneObject().SetActive(true);
  Touch touch(0, ToScreen({-2, 1}));
  // The third number is the depth seen from the camera: from -10 to 4 makes 14. Without it the way
  // back to the world point below would end on another plane.
  EXPECT_EQ(CameraUtils::TouchToCameraPoint(touch, piece.GetTransform()), Vector3(300, 600, 14));
  Vector3 point = CameraUtils::TouchToWorldPoint(touch, piece.GetTransform());
  EXPECT_LT(Vector3::Distance(point, {-2, 1, 4}), 0.001f);
}

TEST_F(TouchAreaTest, OnlyWhatShowsTakesATouch) {
  auto& sun = MakeArea<VisibleTouchArea>("Sun");
  // The camera stands at a depth of -10, so the smaller depth is the nearer one. A picture covers
  // one unit to each side of its x.
  auto makePicture = [](SceneObject& parent, const char* name, float x, float depth,
                        Color color = {}) -> auto& {
    SceneObject& object = SceneObject::Create(name, &parent);
    object.GetTransform().SetPosition({x, 0, depth});
    object.GetTransform().SetLocalScale({2, 2, 1});
    auto& picture = object.AddComponent<MeshRenderer>();
    picture.SetMesh(&GetQuad());
    picture.GetOverrides().SetColor("Color", color);
    return picture;
  };
  makePicture(sun.GetSceneObject(), "Face", 0, 0);
  makePicture(sun.GetSceneObject(), "Cap", 0, -3);
  makePicture(Root, "Sky", 0, 1);
  // All of these reach over the right half.
  makePicture(Root, "Glass", 1, -4, Color().WithAlpha(0.4f));
  // In front of Face but behind Cap. Since the nearest picture of the sun decides, it hides
  // nothing, and Glass at -4 is too transparent to count.
  makePicture(Root, "Behind", 1, -2);
  EXPECT_TRUE(Hits(sun, {0.5f, 0}));
  MeshRenderer& wall = makePicture(Root, "Wall", 1, -4);
  EXPECT_FALSE(Hits(sun, {0.5f, 0}));
  EXPECT_TRUE(Hits(sun, {-0.5f, 0}));
  // A masked picture hides only where its mask is. The window first covers x from 2 to 4, away
  // from the point at 0.5, and after its move from 0 to 2, so that the wall shows there and
  // blocks.
  MeshRenderer& window = makePicture(Root, "Window", 3, 0);
  wall.SetMask(&window);
  EXPECT_TRUE(Hits(sun, {0.5f, 0}));
  window.GetTransform().SetPosition({1, 0, 0});
  EXPECT_FALSE(Hits(sun, {0.5f, 0}));
}

}  // namespace
