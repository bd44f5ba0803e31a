/*
 * Simulates fingers on touch areas and checks which of them gets hold of a piece, how the piece
 * then follows, and which touches a sensor or a reach area accepts. Grab, release, trigger and tap
 * listeners write into one list, so tests can compare the exact order of events across components.
 * The later tests build scenes of their own and ask about distances in millimetres, visibility and
 * blockers.
 */
#include "playset/core/grabbing/Dragger.h"
#include "playset/core/grabbing/PassiveTouchSensor.h"
#include "tests/playset/FingerFixture.h"
#include "touch/TouchArea.h"

using namespace Engine;
using namespace KippoPlayset::Core;
using namespace KippoPlayset::Testing;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct GrabbingTest : FingerFixture {
  // Events since the last Take, in the order in which the listeners were called.
  std::vector<std::string> heard;

  // While the listeners can still write it down: a piece that is still held is released when it goes.
  void TearDown() override { At().SetActive(false); }

  // A piece of 2 x 2 units in the middle, over which lies a sensor.
  Grabbable& BuildPiece(const std::string& mode = "FirstTouch") {
    // The camera shows 5 units up and down, so 1000 pixels make a unit 100 pixels. The piece's
    // extents of 0.5 are doubled by its scale and reach 1 from the middle, while the sensor
    // reaches 0.5. A touch at x = 0.8 therefore meets the piece alone.
    Build(R"(
      Components: {KippoPlayset.Core.Dragger: {Stiffness: 0.5, GrabOffsetDecayRate: 0.5}}
      Children:
        - {Name: Camera, Tag: MainCamera, Position: [0, 0, -10], Components: {Engine.Camera: {Size: 5}}}
        - Name: Piece
          Scale: [2, 2, 1]
          Components:
            KippoPlayset.Core.Moveable: {}
            KippoPlayset.Core.Grabbable: {}
            KippoTouch.TouchArea: {Camera: /Camera, UseRendererBounds: false, Extents: [0.5, 0.5], Priority: -1}
            KippoPlayset.Core.TouchAreaGrabber: {Mode: )" +
          mode + R"(}
        - Name: Sensor
          Components:
            Engine.CircleCollider: {Radius: 0.5}
            KippoPlayset.Core.PassiveTouchSensor: {IsTapEnabled: true})");
    Grabbable& piece = Get<Grabbable>("Piece");
    piece.OnGrab.Add(
        [this](Grabbable&, auto& touch) { heard.push_back(Format("grab {0}", touch.GetIdentifier())); });
    piece.OnRelease.Add([this](Grabbable& freed, auto& touch) {
      // Listeners may rely on the piece being free already when they hear of the release.
      EXPECT_FALSE(freed.IsGrabbed());
      heard.push_back(Format("release {0}", touch.GetIdentifier()));
    });
    return piece;
  }
  std::vector<std::string> Take() { return std::exchange(heard, {}); }
};

TEST_F(GrabbingTest, TheModeDecidesBetweenTwoFingers) {
  for (auto [mode, expected] :
       {std::pair<const char*, std::vector<std::string>>{"FirstTouch", {"grab 0", "release 0"}},
        {"LastTouch", {"grab 0", "grab 1", "release 1"}}}) {
    // With FirstTouch the second finger is ignored. With LastTouch it takes the piece over without
    // a release of finger 0, whose lifting then means nothing.
    BuildPiece(mode);
    Down(0, {0.8f, 0});
    Down(1, {-0.8f, 0});
    // Both fingers are lifted far from the piece, so a release must not depend on where the finger
    // ends.
    Up(0, {4, 4});
    Up(1, {4, 4});
    EXPECT_EQ(Take(), expected);
    // The old scene is put away before the next mode builds its own.
    At().SetActive(false);
    RunFrames();
  }
}

TEST_F(GrabbingTest, NothingStaysHeldByAFingerThatHasGone) {
  Grabbable& piece = BuildPiece();
  Down(0, {});
  // Disabling the Grabbable releases it at once, and finger 1 cannot grab it while it is off.
  piece.SetEnabled(false);
  Down(1, {});
  EXPECT_THAT(Take(), ElementsAre("grab 0", "release 0"));
  piece.SetEnabled(true);
  Down(2, {});
  // With its area off, the piece never hears that finger 2 was lifted, hence no "release 2". It
  // must still accept finger 3 instead of waiting for a finger that is gone.
  Get<KippoTouch::TouchArea>("Piece").SetEnabled(false);
  Up(2, {});
  Get<KippoTouch::TouchArea>("Piece").SetEnabled(true);
  Down(3, {});
  EXPECT_THAT(Take(), ElementsAre("grab 2", "grab 3"));
}

TEST_F(GrabbingTest, ADraggedPieceFollowsByThePointAtWhichItIsHeld) {
  Grabbable& piece = BuildPiece();
  auto& item = At("Piece").AddComponent<TestDraggable>();
  Dragger& dragger = Get<Dragger>();
  // Held 0.8 to the right of its middle. As the finger has not moved yet, there is no distance to
  // cover, and the piece must not jump to centre itself under the finger.
  Down(0, {0.8f, 0});
  EXPECT_THAT(Dragger::CalculateDragVelocity(&item, 1), IsAt(0, 0));
  Move(0, {0.8f, 2});
  // A factor of 7 still gives just the full distance of 2, so the piece cannot overshoot the
  // finger.
  EXPECT_THAT(Dragger::CalculateDragVelocity(&item, 7), IsAt(0, 2));
  // A Stiffness of 0.5 covers half of the distance of 2. The decay rate of 0.5 then halves the
  // offset from 0.8 to 0.4.
  dragger.ApplyDragger(&item);
  EXPECT_THAT(piece.GetPosition(), IsAt(0, 1));
  dragger.DecayGrabOffset(&item);
  EXPECT_THAT(piece.GetGrabOffset(), IsAt(0.4, 0));
  // The offset turns with the piece, so the finger keeps the same point of it.
  piece.GetTransform().SetLocalAngle(90);
  EXPECT_THAT(piece.GetGrabOffset(), IsAt(0, 0.4));
  Up(0, {});
  EXPECT_THAT(Dragger::CalculateDragVelocity(&item, 1), IsAt(0, 0));
}

TEST_F(GrabbingTest, ASensorNoticesTouchesAndTapsAndLeavesThemToOthers) {
  BuildPiece();
  auto& sensor = Get<PassiveTouchSensor>("Sensor");
  sensor.OnTrigger.Add([&] { heard.push_back("trigger"); });
  sensor.OnTap.Add([&] { heard.push_back("tap"); });
  // The sensor switches its collider off, though the scene text leaves it on.
  EXPECT_FALSE(Get<Collider>("Sensor").IsEnabled());
  struct Case {
    Vector2 From, To;
    float Seconds;
    std::vector<std::string> Heard;
  };
  // A tap has to be short and stay in place: 0.5 seconds is too long and a unit too far. The last
  // touch misses the sensor but meets the piece. In all four the piece is grabbed and released as
  // if no sensor lay above it.
  for (const Case& c : {Case{{}, {}, 0.1f, {"trigger", "grab 0", "release 0", "tap"}},
                        {{}, {}, 0.5f, {"trigger", "grab 0", "release 0"}},
                        {{}, {1, 0}, 0.1f, {"trigger", "grab 0", "release 0"}},
                        {{0.8f, 0}, {0.8f, 0}, 0.1f, {"grab 0", "release 0"}}}) {
    Down(0, c.From);
    Wait(c.Seconds);
    Up(0, c.To);
    EXPECT_EQ(Take(), c.Heard);
    RunFrames();
  }
}

TEST_F(GrabbingTest, AFingerThatMissesByMillimetresTakesTheNearestThingOnAnyScreen) {
  Build(R"(
    Children:
      - {Name: Camera, Tag: MainCamera, Position: [0, 0, -10], Components: {Engine.Camera: {Size: 5}}}
      - Name: Left
        Position: [-0.8, 0]
        Components:
          KippoPlayset.Core.Grabbable: {}
          KippoPlayset.Core.ReachArea: {Camera: /Camera, UseRendererBounds: false, Extents: [0.5, 0.5], MinSize: 20}
          KippoPlayset.Core.TouchAreaGrabber: {}
      - Name: Right
        Position: [0.8, 0]
        Components:
          KippoPlayset.Core.Grabbable: {}
          KippoPlayset.Core.ReachArea: {Camera: /Camera, UseRendererBounds: false, Extents: [0.5, 0.5], MinSize: 20}
          KippoPlayset.Core.TouchAreaGrabber: {})");
  struct Case {
    // A unit is 100 pixels: 10 mm at 254 dots per inch, 50 mm at 50.8.
    float DotsPerInch;
    Vector2 Place;
    bool IsRightThere;
    std::string Taken;
  };
  // MinSize 20 reaches 10 mm to each side, which is 1 unit at 254 dots per inch: 0.95 hits and
  // 1.05 misses. At 50.8 it would be 0.2 units, so the larger Extents of 0.5 decide between 0.45
  // and 0.55. Where both areas reach the finger, the nearer one wins: at -0.1 the left is 0.7 away
  // and the right 0.9.
  for (const Case& c : {Case{254, {-0.1f, 0}, true, "Left"},
                        {254, {0.1f, 0}, true, "Right"},
                        {254, {0.1f, 0}, false, "Left"},
                        {254, {0.8f, 0.95f}, true, "Right"},
                        {254, {0.8f, 1.05f}, true, ""},
                        {50.8f, {0.8f, 0.45f}, true, "Right"},
                        {50.8f, {0.8f, 0.55f}, true, ""}}) {
    // Changes the density in a copy of the profile, so the screen size and the scale of the camera
    // stay the same.
    DeviceProfile profile = Device::GetProfile();
    profile.DotsPerInch = c.DotsPerInch;
    Device::SetProfile(profile);
    Get<KippoTouch::TouchArea>("Right").SetEnabled(c.IsRightThere);
    Down(0, c.Place);
    std::string taken;
    for (const char* name : {"Left", "Right"})
      if (Get<Grabbable>(name).IsGrabbed()) taken += name;
    EXPECT_EQ(taken, c.Taken) << c.DotsPerInch << " dpi at " << c.Place.X << ", " << c.Place.Y;
    Up(0, c.Place);
  }
}

TEST_F(GrabbingTest, AFingerThatMissesTakesOnlyWhatShows) {
  Build(R"(
    Children:
      - {Name: Camera, Tag: MainCamera, Position: [0, 0, -10], Components: {Engine.Camera: {Size: 5}}}
      - Name: Layers
        Components: {KippoUtils.Depth.Layer: {}}
        Children:
          - Name: Ball
            Picture: pictures/demo/pieces/ball.svg
            Components:
              KippoUtils.Depth.Layer: {}
              KippoTouch.TouchArea: {Camera: /Camera}
            Children:
              - {Name: Reach, Components: {KippoPlayset.Core.ReachArea: {Camera: /Camera, UseRendererBounds: false, Extents: [2, 2], Thing: ..}}}
          - {Name: Wall, Picture: pictures/demo/pieces/block.svg, Position: [0, -3], Scale: 5, Components: {KippoUtils.Depth.Layer: {}}})");
  auto& reach = Get<KippoTouch::TouchArea>("Layers/Ball/Reach");
  // The finger is always 1.8 to the right of the ball, beside it but within the reach of 2. The
  // ball counts as showing unless the wall hides it or it lies outside the screen, whose left edge
  // is at -8: at -9 nothing of it is visible, at -8.5 its rim is.
  const struct {
    float Ball, Wall;
    bool IsTaken;
  } cases[] = {{0, 0, false}, {0, 4, true}, {0, 9, true}, {-9, 9, false}, {-8.5f, 9, true}};
  for (auto [ball, wall, isTaken] : cases) {
    At("Layers/Ball").GetTransform().SetLocalPosition({ball, 0});
    At("Layers/Wall").GetTransform().SetLocalPosition({wall, -3});
    EXPECT_EQ(reach.HitTest(Vector3(ToScreen({ball + 1.8f, 0}))), isTaken) << ball << " " << wall;
  }
}

TEST_F(GrabbingTest, OnlyANearerBlockerOverTheFingerBlocksAnArea) {
  Build(R"(
    Children:
      - {Name: Camera, Tag: MainCamera, Position: [0, 0, -10], Components: {Engine.Camera: {Size: 5}}}
      - Name: Layers
        Components: {KippoUtils.Depth.Layer: {}}
        Children:
          - {Name: Wall, Layer: 9, Components: {KippoUtils.Depth.Layer: {}, Engine.BoxCollider: {Size: [9, 9]}}}
          - Name: Mole
            Components:
              KippoUtils.Depth.Layer: {}
              KippoPlayset.Core.BlockableTouchArea: {Camera: /Camera, UseRendererBounds: false, Extents: [2, 2], BlockerLayer: [9]}
          - {Name: Rim, Layer: 9, Position: [0, -2], Components: {KippoUtils.Depth.Layer: {}, Engine.BoxCollider: {Size: [9, 1]}}}
          - {Name: Leaf, Components: {KippoUtils.Depth.Layer: {}, Engine.BoxCollider: {Size: [9, 9]}}}
      - {Name: Flat, Layer: 9, Active: false, Components: {Engine.BoxCollider: {Size: [9, 9]}}})");
  // Later siblings lie nearer. The Wall is on the blocker layer but behind the Mole, and the Leaf
  // is in front but on another layer, so neither blocks. The Rim is both and covers y from -2.5 to
  // -1.5, which includes the touch at -1.8. The touch at 3 is simply outside the extents of 2.
  auto& mole = Get<KippoTouch::TouchArea>("Layers/Mole");
  EXPECT_TRUE(mole.HitTest(Vector3(ToScreen({0, 0}))));
  EXPECT_FALSE(mole.HitTest(Vector3(ToScreen({0, -1.8f})))) << "the rim covers the outer part only";
  EXPECT_FALSE(mole.HitTest(Vector3(ToScreen({0, 3}))));
  // Flat covers the finger on the blocker layer, but without a depth layer it cannot be compared
  // with the Mole. It is ignored and logged by name. It stays inactive until here so that the
  // earlier hits log nothing.
  At("Flat").SetActive(true);
  EXPECT_TRUE(mole.HitTest(Vector3(ToScreen({0, 0}))));
  EXPECT_THAT(log.Take(), ElementsAre(testing::HasSubstr("\"Flat\" has no depth layer")));
}

}  // namespace
