/*
 * Checks how positions, angles and scales combine along a chain of parents, and that they can be
 * turned back again. Add builds the chain from local values, and the tests then read or set scene
 * values and compare them with results worked out by hand. Many cases use mirrored, uneven or zero
 * scales, because these are where a simple sum of angles or a division by the scale goes wrong.
 * Angles are in degrees.
 */
#include "engine/scene/Transform.h"

#include <gmock/gmock.h>

#include "engine/frame/World.h"

using namespace Engine;

namespace {

struct TransformTest : testing::Test {
  World world;

  // All values are relative to the parent. Without one the object is a root, and local and scene
  // values are the same.
  static Transform& Add(Transform* parent, Vector3 position, Vector3 angles, Vector3 scale = Vector3::One()) {
    Transform& transform =
        SceneObject::Create("Thing", parent ? &parent->GetSceneObject() : nullptr).GetTransform();
    transform.SetLocalPosition(position);
    transform.SetLocalAngles(angles);
    transform.SetLocalScale(scale);
    return transform;
  }
};

// Allows for rounding with an absolute distance, which suits the small numbers used here.
MATCHER_P(IsNear, other, "") {
  *result_listener << arg.X << ", " << arg.Y << ", " << arg.Z;
  return Vector3::Distance(arg, other) < 1e-3f;
}

TEST_F(TransformTest, PointsVectorsAndDirectionsGoBothWays) {
  Transform& parent = Add(nullptr, {10, 0, 1}, {0, 0, 90}, {2, 3, 1});
  Transform& child = Add(&parent, {1, 0}, {}, {-1, 1, 1});
  // The child turns (1, 1) into (-1, 1) + (1, 0) = (0, 1). The parent scales that to (0, 3), turns
  // it to (-3, 0) and adds its position, which gives (7, 0, 1).
  EXPECT_THAT(child.PointToScene({1, 1}), IsNear(Vector3(7, 0, 1)));
  EXPECT_THAT(child.PointFromScene({7, 0, 1}), IsNear(Vector3(1, 1)));
  // A vector takes the scales and the turn but no position: (-1, 1), then (-2, 3), then (-3, -2).
  EXPECT_THAT(child.VectorToScene({1, 1}), IsNear(Vector3(-3, -2)));
  EXPECT_THAT(child.VectorFromScene({-3, -2}), IsNear(Vector3(1, 1)));
  // A direction keeps its length and leaves out the child's own mirroring, so only the turn by 90
  // is seen.
  EXPECT_THAT(child.DirectionToScene({1, 0}), IsNear(Vector3(0, 1)));
  EXPECT_THAT(child.DirectionFromScene({0, 1}), IsNear(Vector3(1, 0)));
  parent.SetLocalPosition({});
  // Moving the parent must show in the child at once: its (1, 0) is scaled to (2, 0) and turned to
  // (0, 2).
  EXPECT_THAT(child.GetPosition(), IsNear(Vector3(0, 2)));
}

TEST_F(TransformTest, AnglesReadFromZeroUpTo360AndAreKept) {
  Transform& transform = Add(nullptr, {}, {});
  // The last pair is the hard one: 360 minus so little rounds to 360 as a float, but has to read
  // as 0.
  for (auto [set, read] :
       {std::pair{-90.0f, 270.0f}, {360.0f, 0.0f}, {725.0f, 5.0f}, {0.1f, 0.1f}, {-1e-9f, 0.0f}}) {
    transform.SetLocalAngle(set);
    EXPECT_FLOAT_EQ(transform.GetLocalAngle(), read);
  }
  for (Vector3 angles : {Vector3(20, 0, 0), Vector3(0, 50, 70), Vector3(10, 200, 300)}) {
    transform.SetAngles(angles);
    // Compared exactly, since angles worked out from the rotation would differ a little from those
    // that were set.
    EXPECT_EQ(transform.GetAngles(), angles);
    EXPECT_THAT(transform.GetRotation().ToEuler(), IsNear(angles));
  }
}

// A figure that looks the other way raises its arm the other way round.
TEST_F(TransformTest, AMirrorAboveTurnsTheAngleRound) {
  // Below the mirror the arm turns backwards: 10 - 45 = -35, which reads as 325. Setting the scene
  // angle 0 solves 10 - x = 0, hence the local 10.
  Transform& arm = Add(&Add(nullptr, {}, {0, 0, 10}, {-2, 2, 1}), {}, {0, 0, 45});
  EXPECT_EQ(arm.GetAngle(), 325);
  EXPECT_THAT(arm.GetScale(), IsNear(Vector3(-2, 2, 1)));
  EXPECT_THAT(arm.DirectionToScene({0, 1}), IsNear(arm.VectorToScene({0, 1}).Normalized()));
  arm.SetAngle(0);
  EXPECT_EQ(arm.GetLocalAngle(), 10);
}

TEST_F(TransformTest, AScaleOfNothingSpoilsNoOtherAxis) {
  Transform& parent = Add(&Add(nullptr, {5, 0}, {}), {}, {0, 0, 90});
  parent.SetLocalScale(Vector2(2, 2));
  // A flat scale has no depth to set, so Z must stay 1 and not become 0.
  EXPECT_EQ(parent.GetLocalScale().Z, 1);
  Transform& child = Add(&parent, {}, {});
  for (auto [scale, position] :
       {std::pair<Vector3, Vector3>{{2, 2, 0}, {7, 3}}, {{0, 2, 1}, {7, 0}}, {{}, {5, 0}}}) {
    parent.SetLocalScale(scale);
    child.SetPosition({7, 3});
    EXPECT_THAT(child.GetPosition(), IsNear(position));
  }
}

TEST_F(TransformTest, ItsAxesCanBeAimedAndItSwingsRoundAPoint) {
  Transform& thing = Add(&Add(nullptr, {}, {0, 0, 30}), {}, {});
  // Only the direction counts, not the length of 2, and the parent's turn by 30 must be taken off.
  thing.SetUp({0, -2});
  EXPECT_THAT(thing.GetRight(), IsNear(Vector3(-1, 0)));
  thing.SetRight({-1, 0});
  EXPECT_THAT(thing.GetRight(), IsNear(Vector3(-1, 0)));
  EXPECT_THAT(thing.GetUp(), IsNear(Vector3(0, 1))) << "mirrored, not upside down";
  thing.SetRight({1, 1});
  // From the point (1, 0) the object lies at (-1, 0). A quarter turn takes that to (0, -1), so it
  // ends at (1, -1), and its angle goes from 45 to 135.
  thing.RotateAround({1, 0}, {0, 0, 1}, 90);
  EXPECT_THAT(thing.GetPosition(), IsNear(Vector3(1, -1)));
  EXPECT_NEAR(thing.GetAngle(), 135, 1e-3f);
}

TEST_F(TransformTest, MovingToAnotherParentKeepsAllOfThePicture) {
  Transform& mirror = Add(nullptr, {-1, 4}, {0, 0, 350}, {-0.5f, 0.5f, 1});
  // The parents are turned, mirrored, mirrored twice, turned over about Y, and scaled unevenly.
  // For the uneven one the piece lies along the parent's axes, so that the picture can be kept
  // without a slant.
  struct {
    Transform* Parent;
    float Angle;
  } cases[] = {
      {&Add(nullptr, {5, 0, 1}, {0, 0, 30}, {2, 2, 1}), 15}, {&mirror, 35},
      {&Add(&mirror, {1, 1}, {0, 0, 20}, {1, -1, 1}), 15},   {&Add(&mirror, {}, {0, 180, 20}), 15},
      {&Add(nullptr, {}, {0, 0, 90}, {2, 3, 1}), 0},
  };
  for (auto [parent, angle] : cases) {
    SCOPED_TRACE(parent->GetSceneObject().GetSiblingIndex());
    Transform& piece = Add(nullptr, {1, 2, 3}, {0, 0, angle}, {1, 4, 1});
    Matrix4 before = piece.GetMatrix();
    // Moves below the parent and back to the root, and compares with the first matrix both times,
    // so errors cannot hide by adding up.
    for (SceneObject* next : {&parent->GetSceneObject(), static_cast<SceneObject*>(nullptr)}) {
      piece.GetSceneObject().SetParent(next);
      // The origin and one point on each axis are enough to fix where everything in the plane
      // goes.
      for (Vector3 point : {Vector3(), Vector3(1, 0), Vector3(0, 1)})
        EXPECT_THAT(piece.PointToScene(point), IsNear(before.Point(point)));
    }
    // With Keep::Local the numbers stay and the picture may change, the reverse of the moves
    // above.
    piece.GetSceneObject().SetParent(&parent->GetSceneObject(), SceneObject::Keep::Local);
    EXPECT_THAT(piece.GetLocalPosition(), IsNear(Vector3(1, 2, 3)));
  }
}

}  // namespace
