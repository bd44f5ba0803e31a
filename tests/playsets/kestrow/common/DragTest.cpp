/*
 * Drags a box with fingers and checks that it follows them, whom it obeys, what it reports and how
 * a throw is worked out. BodyDragTest builds the box and a camera anew for each test, and the
 * fixture's finger calls each run a frame, so a drag is under way as soon as Press returns. Tests
 * that need the hooks or messages of a drag add a DragWatcher to the box, and those that need a
 * camera in motion add a MovingCamera.
 */
#include "engine/frame/Clock.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/common/physics/RigidbodyDrag2D.h"
#include "playsets/kestrow/common/physics/Throw.h"
#include "tests/playsets/kestrow/KestrowFixture.h"

namespace Kestrow::Testing {

using Engine::Vector2;
using Engine::Vector3;
using Physics::RigidbodyDrag2D;

// Writes down the messages in the order they come, and bends the pull through the two limits.
struct DragWatcher final : Engine::Component,
                           virtual Physics::IRigidbodyDragObserver2D,
                           virtual Physics::IRigidbodyDragLimitTouchPosition2D,
                           virtual Physics::IRigidbodyDragLimitOffsetFromCenterOfMass2D {
  void OnDragBegan2D(RigidbodyDrag2D&) override { Heard += "began "; }
  void OnDragMoved2D(RigidbodyDrag2D&) override {}
  void OnDragEnded2D(RigidbodyDrag2D& drag) override {
    Heard += "ended ";
    // Switching the drag off from inside its own message must not end it a second time. A test
    // that wants another drag has to switch it on again.
    drag.SetEnabled(false);
  }
  void OnDragCancelled2D(RigidbodyDrag2D&) override { Heard += "cancelled "; }
  Vector3 LimitTouchPosition(RigidbodyDrag2D&, Vector3 point) override {
    if (Throws) throw std::runtime_error("A hook fails.");
    // The finger may be anywhere, but the box is pulled no further right than 2.
    return {std::min(point.X, 2.0f), point.Y};
  }
  // With no offset the box is pulled at its center of mass, so the pull cannot turn it.
  Vector2 LimitOffsetFromCenterOfMass(RigidbodyDrag2D&, Vector2) override { return {}; }
  std::string Heard;
  bool Throws = false;
};

struct MovingCamera final : Engine::Component {
  void OnLateFrame() override {
    // The camera goes one unit per second, whatever the frame rate.
    GetTransform().SetPosition(GetTransform().GetPosition() + Vector3(Engine::Time::GetFrameStep(), 0));
  }
};

struct BodyDragTest : KestrowFixture {
  BodyDragTest() {
    // Without gravity only the fingers move the box.
    Build(R"(
      Children:
        - {Name: Camera, Template: templates/demo/camera.yaml}
        - Name: Box
          Components: {Engine.RigidBody: {Mass: 7, GravityScale: 0}, Engine.BoxCollider: null, Kestrow.Physics.RigidbodyDrag2D: null})");
    RunFrames();
  }
  RigidbodyDrag2D& Drag() { return Get<RigidbodyDrag2D>("Box"); }
  Engine::Transform& Box() { return At("Box").GetTransform(); }
};

TEST_F(BodyDragTest, TheGrabbedPointFollowsTheFirstFinger) {
  Press({0.4f, 0.3f});
  // This finger is on the box too, but it came second, so neither its way nor its release may
  // matter.
  Press({-0.2f, 0}, 2);
  Move({-4, -4}, 2);
  Release({-4, -4}, 2);
  Move({3, 2});
  Wait(1);
  // The box started unturned at the origin, so the point that was pressed is also the local point
  // that has to end up under the finger.
  EXPECT_LT(Vector2::Distance(Box().PointToScene({0.4f, 0.3f}).XY(), {3, 2}), 0.15f);
}

TEST_F(BodyDragTest, ItGoesAsEvenlyAsTheFingerAtAnyFrameRate) {
  for (bool doesCameraMove : {false, true}) {
    if (doesCameraMove) At("Camera").AddComponent<MovingCamera>();
    for (int rate : {30, 60, 120}) {
      // Each run leaves the box near 4, so it is put back under the place where the next drag
      // starts.
      Box().SetPosition({-4, 0});
      EXPECT_LT(DragAndFindJudder({-4, 0}, {4, 0}, rate, Box()), 0.01f) << rate << doesCameraMove;
    }
  }
}

TEST_F(BodyDragTest, TakesOnlyTouchesOnItsCollidersAndLayers) {
  Press({0.7f, 0});
  EXPECT_FALSE(Drag().IsDragging());
  Drag().SetLayerMask({});
  // This touch is in the middle of the box, so only the empty mask can refuse it. Finger 1 is
  // still down, hence another finger.
  Press({0, 0}, 2);
  EXPECT_FALSE(Drag().IsDragging());
}

TEST_F(BodyDragTest, HooksBendThePull) {
  At("Box").AddComponent<DragWatcher>();
  Press({0, 0.4f});
  // The finger is 0.4 above the center and goes to 5. The first limit stops the box at 2, and the
  // second keeps its angle at exactly 0.
  Move({5, 0.4f});
  Wait(0.5f);
  EXPECT_NEAR(Box().GetPosition().X, 2, 0.01f);
  EXPECT_EQ(Box().GetAngle(), 0);
}

TEST_F(BodyDragTest, AHookThatThrowsLeavesTheCameraWhereItWas) {
  At("Box").AddComponent<DragWatcher>().Throws = true;
  At("Camera").AddComponent<MovingCamera>();
  Press({0, 0});
  const float start = At("Camera").GetTransform().GetPosition().X;
  Wait(0.5f);
  // One unit per second for half a second gives 0.5. The failing hook may not add to that or take
  // from it.
  EXPECT_NEAR(At("Camera").GetTransform().GetPosition().X, start + 0.5f, 0.001f);
  EXPECT_FALSE(log.Take().empty());
}

TEST_F(BodyDragTest, EveryDragEndsExactlyOnce) {
  auto& watcher = At("Box").AddComponent<DragWatcher>();
  Press({0, 0});
  Drag().Cancel();
  // The drag was cancelled already, so this release adds no "ended".
  Release({0, 0});
  Tap({0, 0});
  Drag().SetEnabled(true);
  Press({0, 0});
  // Disabling in the middle of a drag ends it, and the watcher's own disabling adds nothing to
  // that.
  Drag().SetEnabled(false);
  EXPECT_EQ(watcher.Heard, "began cancelled began ended began ended ");
  EXPECT_FALSE(Drag().IsDragging());
}

TEST_F(BodyDragTest, AThrowComesDownOnItsTargetWhetherAboveOrBelow) {
  // The throw is asked for with a gravity scale of 2 and a clearance of 0.5.
  const float gravity = 2 * 9.81f;
  for (Vector2 target : {Vector2{3, 2}, Vector2{-3, -2}, Vector2{1, 0}}) {
    const Vector2 velocity = Physics::GetThrowVelocity({}, target, 0.5f, 2);
    // The sideways speed does not change, so it gives the time of flight. A target straight above
    // or below would divide zero by zero here.
    const float time = target.X / velocity.X;
    EXPECT_NEAR(velocity.Y * time - gravity * time * time / 2, target.Y, 1e-3f);
    EXPECT_LT(velocity.Y - gravity * time, 0);
    // The top of the flight is 0.5 above the higher of start and target: 2.5 for the target at 2,
    // and 0.5 for the one at -2.
    EXPECT_NEAR(velocity.Y * velocity.Y / (2 * gravity), std::max(target.Y, 0.0f) + 0.5f, 1e-3f);
  }
}

}  // namespace Kestrow::Testing
