/*
 * Builds small rigs from text and advances them by calling the rig manager directly, so a test
 * decides exactly how many updates happen. In an update the drivers run in order of priority,
 * docks pass on how they have moved, and anchors, springs or tube meshes follow. Tests move a
 * dock, set a velocity or shift a control point, call Step, and compare positions, angles and
 * vertices with values that can be worked out by hand.
 */
#include "playset/characters/bendy/BendyAnchor.h"
#include "playset/characters/bezier/BezierAnchor.h"
#include "playset/characters/rigs/MoveableAnchor.h"
#include "playset/characters/rigs/PartAnchor.h"
#include "playset/characters/rigs/PartDriver.h"
#include "playset/characters/rigs/RigManager.h"
#include "playset/characters/wings/BirdWingFlapper.h"
#include "tests/playset/FingerFixture.h"

using namespace Engine;

namespace KippoPlayset::Rigs {

using KippoPlayset::Testing::IsAt;

struct RigTest : Engine::Testing::SceneFixture {
  // `parts` holds the list items of Children and must keep their indentation. The root carries the
  // manager, the driver and a Moveable, whose velocity the spring tests set as the motion of the
  // whole body.
  void BuildRig(const std::string& parts) {
    Build(
        "Components: [KippoPlayset.Rigs.RigManager, KippoPlayset.Rigs.RigDriver, "
        "KippoPlayset.Core.Moveable]\n"
        "Children:" +
        parts);
  }
  // Runs no frame of the scene, so whatever changes between two checks around it comes from the
  // rig update.
  void Step(int count = 1) {
    while (count-- > 0) RigManager::GetInstance()->UpdateRigs();
  }
  Transform& Of(std::string_view path) { return At(path).GetTransform(); }
  // A position in the scene, whereas the tests set local ones.
  Vector2 Where(std::string_view path) { return Of(path).GetPosition().XY(); }
  // The child "Mesh" does not appear in the text; the renderer creates it. It has to have built
  // its mesh before this is called, since the pointers are not checked.
  const Mesh& GetTube() { return *Get<MeshRenderer>("Tube/Mesh").GetMesh(); }
  // The control points lie evenly on a straight line from x = 0 to 3, so progress t is found at x
  // = 3t. `fields` are further members of the renderer.
  static std::string Tube(const std::string& renderer, const std::string& fields) {
    return R"(
      - Name: Tube
        Components:
          KippoPlayset.Bezier.)" +
           renderer + ": {StartPoint: A, StartControl: B, EndControl: C, EndPoint: D, " + fields + R"(}
          KippoPlayset.Rigs.BezierDock: {BezierRenderer: .}
          KippoPlayset.Rigs.BezierDriver: {BezierRenderer: ., BezierDock: .}
        Children: [{Name: A}, {Name: B, Position: [1, 0]}, {Name: C, Position: [2, 0]}, {Name: D, Position: [3, 0]}])";
  }
};

TEST_F(RigTest, AChainFollowsWithinOneStepOnlyInTheOrderOfItsPriorities) {
  BuildRig(R"(
      - {Name: Torso, Components: {KippoPlayset.Rigs.MoveableDock: , KippoPlayset.Rigs.PartDriver: {Dock: ., DriverPriority: 2}}}
      - Name: Head
        Position: [0, 1]
        Components:
          KippoPlayset.Core.Moveable:
          KippoPlayset.Rigs.MoveableAnchor: {Dock: ../Torso}
          KippoPlayset.Rigs.PartDock:
          KippoPlayset.Rigs.PartDriver: {Dock: ., DriverPriority: 1}
      - {Name: Hat, Position: [0, 2], Components: {KippoPlayset.Core.Moveable: , KippoPlayset.Rigs.PartAnchor: {Dock: ../Head}}}
      - {Name: Ear, Components: {KippoPlayset.Rigs.AlignWithDock: {Dock: ../Head}, KippoPlayset.Rigs.ScaleWithDock: {Dock: ../Head}}})");
  // The Torso, with priority 2, moves the Head before the Head's own driver, with 1, passes the
  // change on. The Hat therefore arrives at x = 1 within the same step.
  Of("Torso").SetLocalPosition({1, 0});
  Step();
  EXPECT_THAT(Where("Hat"), IsAt(1, 2));

  // Now the Head's driver runs before the Torso's. It still finds the Head at (1, 1), turned by 90
  // degrees and doubled, so the Hat's offset (0, 1) becomes (-2, 0) and the Hat lands at (-1, 1).
  // The Head moves to (2, 1) after that, too late for the Hat.
  Get<PartDriver>("Head").SetDriverPriority(3);
  Of("Torso").SetLocalPosition({2, 0});
  Of("Head").SetLocalAngle(90);
  Of("Head").SetLocalScale(Vector2(2, 2));
  Step();
  EXPECT_THAT(Where("Head"), IsAt(2, 1));
  EXPECT_THAT(Where("Hat"), IsAt(-1, 1));
  EXPECT_NEAR(Of("Ear").GetAngle(), 90, 0.01);
  EXPECT_EQ(Of("Ear").GetLocalScale().X, 2);

  // Without the driver a step does nothing. Otherwise the Hat would now catch up with the Head and
  // reach (0, 1).
  Get<RigDriver>().SetEnabled(false);
  Step();
  EXPECT_THAT(Where("Hat"), IsAt(-1, 1));
}

TEST_F(RigTest, AnAnchorTakesItsSharesAndIsSwitchedOffByAnotherKindOfDock) {
  BuildRig(R"(
      - {Name: Dock, Components: {KippoPlayset.Rigs.MoveableDock: , KippoPlayset.Rigs.PartDriver: {Dock: .}}}
      - {Name: Other, Components: [KippoPlayset.Rigs.PartDock]}
      - Name: Part
        Angle: 10
        Components:
          KippoPlayset.Core.Moveable:
          KippoPlayset.Rigs.MoveableAnchor: {Dock: ../Dock, PositionTracking: 0.5, RotationTracking: 0.5, ScaleTracking: 0.5})");
  Of("Dock").SetLocalPosition({4, 0});
  Of("Dock").SetLocalAngle(-60);
  Of("Dock").SetLocalScale(Vector2(3, 1));
  // Position closes half of the remaining gap at each step: 0, 2, 3. Rotation and scale take half
  // of the dock's own change, however many steps run: 10 - 30 = -20, read as 340, and 1 + 2 / 2 =
  // 2.
  Step(2);
  EXPECT_THAT(Where("Part"), IsAt(3, 0));
  EXPECT_NEAR(Of("Part").GetAngle(), 340, 0.01);
  EXPECT_THAT(Of("Part").GetLocalScale(), IsAt(2, 1));

  auto& anchor = Get<MoveableAnchor>("Part");
  // A dock of the wrong kind disables the anchor, and a fitting one afterwards does not enable it
  // again. The Part stays at 3, where another step would have taken it to 3.5.
  anchor.SetDock(&Get<PartDock>("Other"));
  anchor.SetDock(&Get<MoveableDock>("Dock"));
  Step();
  EXPECT_FALSE(anchor.IsEnabled());
  EXPECT_THAT(Where("Part"), IsAt(3, 0));
}

TEST_F(RigTest, ALegSwingsAgainstTheMotionAndComesToRest) {
  BuildRig(R"(
      - Name: Leg
        Components:
          KippoPlayset.Core.Rotatable: {LocalEndPoint: [0, -1]}
          KippoPlayset.Core.RotationSpring: {Stiffness: 0.1, Damping: 0.2}
          KippoPlayset.Rigs.RotatingMotionReactor:
          KippoPlayset.Rigs.PartDriver:)");
  // The body starts to the right, so the end of the hanging leg must lag behind to the left, at a
  // negative x. Zero degrees is the hanging pose given by LocalEndPoint.
  Get<Core::Moveable>().SetVelocity({0.1f, 0});
  Step(3);
  EXPECT_LT(Get<Core::Rotatable>("Leg").GetRadialVector().X, -0.1f);
  Step(100);
  EXPECT_NEAR(Get<Core::Rotatable>("Leg").GetDegrees(), 0, 0.01);
}

TEST_F(RigTest, ABellyIsJoltedByAStartAndSettles) {
  BuildRig(R"(
      - Name: Belly
        Components:
          KippoPlayset.Core.Scaleable:
          KippoPlayset.Core.ScaleSpring: {Stiffness: 0.2, Damping: 0.2}
          KippoPlayset.Rigs.ScalingMotionReactor:
          KippoPlayset.Rigs.PartDriver:)");
  // An upward start squashes the belly below 0.97 of its height within two steps; the spring then
  // has 200 steps to bring it back to 1.
  Get<Core::Moveable>().SetVelocity({0, 0.1f});
  Step(2);
  EXPECT_LT(Of("Belly").GetLocalScale().Y, 0.97f);
  Step(200);
  EXPECT_NEAR(Of("Belly").GetLocalScale().Y, 1, 0.001);
}

TEST_F(RigTest, ABendCarriesItsAnchorsAlong) {
  BuildRig(R"(
      - Name: Spring
        Components:
          KippoPlayset.Core.Rotatable: {LocalEndPoint: [0, 2]}
          KippoPlayset.Core.RotationSpring:
          KippoPlayset.Rigs.BendyPartDriver: {BendyMesh: ../Neck, BendyDock: ../Neck}
      - {Name: Neck, Components: [KippoPlayset.Effects.Bendy.BendyMesh, KippoPlayset.Effects.Bendy.BendyDock]}
      - Name: Head
        Position: [0, 2]
        Components: {KippoPlayset.Core.Moveable: , KippoPlayset.Effects.Bendy.BendyAnchor: {Dock: ../Neck, RotationTracking: 1}}
      - Name: Collar
        Components: {KippoPlayset.Core.Moveable: , KippoPlayset.Effects.Bendy.BendyAnchor: {Dock: ../Neck, RotationTracking: 1}})");
  // The mesh bends by half of the spring's 30 degrees. The Head sits at the spring's end point, 2
  // long: x = -2 sin 30 = -1 and y = 2 cos 30 = 1.732. Its own angle is nearly twice 30, because
  // the end of an arc turns about twice as far as its chord. The Collar sits at the root, where
  // nothing turns.
  Get<Core::Rotatable>("Spring").SetDegrees(30);
  Step();
  EXPECT_NEAR(Get<Effects::Bendy::BendyMesh>("Neck").GetBendAmount(), 15, 0.01);
  EXPECT_THAT(Where("Head"), IsAt(-1, 1.732));
  EXPECT_NEAR(Of("Head").GetAngle(), 57.7, 0.3);
  EXPECT_EQ(Of("Collar").GetAngle(), 0);

  // A spring without length has no direction to bend in; the Head must return to its starting
  // place.
  Get<Core::Rotatable>("Spring").SetLocalLength(0);
  Step();
  EXPECT_THAT(Where("Head"), IsAt(0, 2));
}

TEST_F(RigTest, AWingFlapsThroughItsPeriodAndOneWithoutPartsWarnsOnce) {
  BuildRig(R"(
      - Name: Wing
        Components:
          KippoPlayset.Core.Rotatable:
          KippoPlayset.Core.RotationSpring:
          KippoPlayset.Rigs.Bird.BirdWingFlapper: {AmountResponse: 0.5, Range: 16, Period: 4, IsInverted: true}
          KippoPlayset.Rigs.Bird.BirdWingDriver:
      - {Name: Broken, Components: [KippoPlayset.Rigs.Bird.BirdWingDriver]})");
  // The target of 5 is limited to 1, and a response of 0.5 halves the gap at each step: 0.5, 0.75,
  // 0.875, 0.9375. Multiplied by the Range of 16 and by a wave of 2, 1, 0, 1 over the Period of 4,
  // then inverted, this gives -16, -12, 0 and -15.
  Get<Bird::BirdWingFlapper>("Wing").SetTargetAmount(5);
  for (float degrees : {-16, -12, 0, -15}) {
    Step();
    EXPECT_NEAR(Get<Core::Rotatable>("Wing").GetDegrees(), degrees, 0.01);
  }
  // The driver without parts was updated four times too, but may log just one message.
  EXPECT_EQ(log.Take().size(), 1u);
}

TEST_F(RigTest, ATubeFollowsItsControlPointsAndCarriesItsRider) {
  BuildRig(Tube("BezierRenderer", "UpdateMode: Once, ThicknessMode: Linear") + R"(
      - Name: Rider
        Components:
          KippoPlayset.Core.Moveable:
          KippoPlayset.Core.Rotatable:
          KippoPlayset.Rigs.BezierAnchor: {Dock: ../Tube, CurveProgress: 1, RotationAmount: -0.5})");
  RunFrames();
  // Two vertices for each of 24 samples make 48; the 23 pieces between them take two triangles
  // each, 23 * 6 = 138 indices. The half thickness grows from 0.05 at the start to 0.1 at the end.
  ASSERT_EQ(GetTube().GetPositions().size(), 48u);
  EXPECT_EQ(GetTube().GetIndices().size(), 138u);
  EXPECT_THAT(GetTube().GetPositions().front(), IsAt(0, -0.05));
  EXPECT_THAT(GetTube().GetPositions().back(), IsAt(3, 0.1));

  Of("Tube/D").SetLocalPosition({3, -1});
  // In the mode Once a frame does not rebuild the mesh, so it keeps its old end until the
  // BezierDriver runs in Step.
  RunFrames();
  EXPECT_THAT(GetTube().GetPositions().back(), IsAt(3, 0.1));
  Step();
  // The curve now ends in the direction (1, -1), so its edge lies 0.1 along (1, 1) / 1.414 from
  // (3, -1), which is 0.071 on both axes. The Rider at progress 1 turns by half of the 45 degrees.
  EXPECT_THAT(GetTube().GetPositions().back(), IsAt(3.071, -0.929));
  EXPECT_THAT(Where("Rider"), IsAt(3, -1));
  EXPECT_NEAR(Get<Core::Rotatable>("Rider").GetDegrees(), -22.5, 0.01);
}

TEST_F(RigTest, KnobsRoundTheEndsOfATube) {
  BuildRig(Tube("KnobAndTubeBezierRenderer", "SampleCount: 2, ConstantThickness: 1"));
  RunFrames();
  // The straight tube of two samples takes 4 vertices and 6 indices, which leaves 13 vertices and
  // 12 triangles for each knob. Knobs of radius 0.5 lengthen the tube from 3 to 4.
  EXPECT_EQ(GetTube().GetPositions().size(), 30u);
  EXPECT_EQ(GetTube().GetIndices().size(), 78u);
  EXPECT_TRUE(GetTube().IsDrawable());
  EXPECT_THAT(GetTube().GetBounds().Size(), IsAt(4, 1));
}

TEST_F(RigTest, APathTellsItsPointsInOrder) {
  BuildRig(Tube("BezierRenderer", "UpdateMode: Manual, SampleCount: 4"));
  // The second case shows that a range may be reversed and reach beyond the curve: 2 is limited to
  // 1 and the ends are swapped. A single point is taken at the start of the range, and a count of
  // 0 gives none.
  struct {
    int Count;
    Vector2 Range;
    std::vector<float> Xs;
  } const cases[] = {
      {3, {0, 1}, {0, 1.5f, 3}}, {2, {2, 0.5f}, {1.5f, 3}}, {1, {0.5f, 1}, {1.5f}}, {0, {0, 1}, {}}};
  const auto& path = Get<Bezier::BezierRenderer>("Tube");
  for (const auto& c : cases) {
    std::vector<float> xs;
    for (Vector3 point : path.GetPointsEnumerator(c.Count, c.Range)) xs.push_back(point.X);
    EXPECT_THAT(xs, testing::Pointwise(testing::FloatNear(1e-4f), c.Xs));
  }
  // Without arguments the path uses its own SampleCount.
  EXPECT_EQ(std::ranges::distance(path.GetPointsEnumerator()), 4);
}

TEST_F(RigTest, APathAndATubeOfOneSampleHaveNoMesh) {
  // A manual tube is built neither by a frame nor by a step, and one sample gives no stretch to
  // cover with triangles. Both can still be asked for points.
  for (const char* fields : {"UpdateMode: Manual", "SampleCount: 1"}) {
    BuildRig(Tube("BezierRenderer", fields));
    RunFrames();
    Step();
    EXPECT_EQ(At("Tube").GetComponentInChildren<MeshRenderer>(), nullptr);
    EXPECT_THAT(Get<Bezier::BezierRenderer>("Tube").PointAt(0.5f), IsAt(1.5, 0));
  }
}

}  // namespace KippoPlayset::Rigs
