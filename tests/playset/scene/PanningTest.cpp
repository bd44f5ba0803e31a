/*
 * Checks the sideways panning of a scene whose layers move by their depth, driven by fingers on
 * the scene, by a held piece near the screen edge, or by both at once. One text describes the
 * whole scene: input sets the motion of World, a component steps the controller late in each
 * frame, and the projector then places the layers. The tests either set the view directly, to
 * check the parallax arithmetic, or play touches and frames and read the view back. A growing view
 * means that World slides to the left.
 */
#include "playset/core/bounds/Confiner.h"
#include "playset/core/parallax/ParallaxAnchor.h"
#include "playset/scene/panning/PanController.h"
#include "tests/playset/FingerFixture.h"

using namespace Engine;
using namespace KippoPlayset::Core;
using namespace KippoPlayset::Testing;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using namespace KippoPlayset::Panning;
using namespace KippoPlayset::Parallax;

// The controller does not step itself in this scene. This runs it once per frame, late, and must
// sit on the same object to find it.
class PanStepper final : public Component {
 public:
  void OnLateFrame() override { GetComponent<PanController>()->UpdatePan(); }
};

// The screen shows x from -8 to 8, and the view goes from -10 to 20.
struct PanningTest : FingerFixture {
  PanningTest() { BuildScene(); }

  // Both arguments are pasted into the scene text as they are, so a test can rebuild the scene
  // with extreme settings.
  void BuildScene(const std::string& damping = "0.1", const std::string& tracker = "SafeArea: 0.5") {
    Build(R"(
      Components:
        KippoPlayset.Panning.PanController: {}
        KippoPlayset.Panning.PanDamper: {Damping: )" +
          damping + R"(}
        KippoPlayset.Panning.PanTargetTracker: {)" +
          tracker + R"(}
        KippoPlayset.Panning.PanDragger: {TargetTracker: .}
        KippoPlayset.Panning.PanLimiter: {Grabbable: .}
        KippoPlayset.Panning.PanBounds: {MarginLeft: -10, MarginRight: 20}
        KippoPlayset.Panning.PanGrabber: {}
        KippoPlayset.Panning.Confiner: {Bounds: ., Projector: World, BoundaryInset: 1}
        KippoPlayset.Core.Grabbable: {}
      Children:
        - {Name: Camera, Tag: MainCamera, Position: [0, 0, -10], Components: {Engine.Camera: {Size: 5}}}
        - Name: World
          Components: {KippoPlayset.Core.Moveable: {}, KippoPlayset.Parallax.ParallaxTransform: {}, KippoPlayset.Parallax.ParallaxProjector: {}}
          Children:
            - Name: Ground
              Position: [1, -3]
              Components: {KippoPlayset.Parallax.ParallaxTransform: {}}
              Children:
                - {Name: Hill, Position: [3, 4, 7], Components: {KippoPlayset.Parallax.ParallaxTransform: {LocalParallaxDepth: 1}}}
                - {Name: Late, Active: false, Position: [3, 4], Components: {KippoPlayset.Parallax.ParallaxTransform: {LocalParallaxDepth: 1}}}
            - {Name: Cloud, Components: {KippoPlayset.Parallax.ParallaxTransform: {LocalParallaxDepth: 3, LocalParallaxPosition: [8, 16]}}}
            - {Name: Bell, Position: [2, 2], Components: {KippoPlayset.Core.Moveable: {}}}
        - Name: Kite
          Position: [5, 2]
          Components: {KippoPlayset.Core.Moveable: {}, KippoPlayset.Core.Parallax.ParallaxAnchor: {Dock: ../World/Ground/Hill, MotionScale: 0.5}}
        - Name: Piece
          Position: [6, -4]
          Components:
            KippoPlayset.Core.Moveable: {}
            KippoPlayset.Core.Grabbable: {}
            KippoTouch.TouchArea: {Camera: /Camera, UseRendererBounds: false, Extents: [0.5, 0.5]}
            KippoPlayset.Core.TouchAreaGrabber: {}
            KippoPlayset.Panning.GrabbedPanTarget: {})")
        .AddComponent<PanStepper>();
  }
  float GetView() const { return Get<ParallaxProjector>("World").GetParallaxPosition().X; }
  void SetView(float x) { Get<ParallaxProjector>("World").SetParallaxPosition({x, 0}); }
  Vector3 Position(const char* path) const { return At(path).GetTransform().GetPosition(); }
  // Moves finger 1 in even steps at height 3. The first step already leaves the start, and the
  // last lands exactly on the end. With equal ends the finger just rests.
  void Swipe(float from, float to, int frames) {
    for (int i = 1; i <= frames; ++i)
      Move(1, {Lerp(from, to, static_cast<float>(i) / static_cast<float>(frames)), 3});
  }
};

TEST_F(PanningTest, FarThingsMoveLessAndNoMoveableHearsOfIt) {
  EXPECT_THAT(Position("World/Ground/Hill"), IsAt(4, 1));
  // A place is divided by its depth plus 1, so the Cloud's 8,16 at depth 3 appears at 2,4. The
  // view is subtracted before dividing, which is why a view of 8 brings it to 0,4.
  EXPECT_THAT(Position("World/Cloud"), IsAt(2, 4));
  Get<Moveable>("World/Bell").OnDidMove.Add([](Moveable&, Vector2) { ADD_FAILURE(); });
  SetView(8);
  EXPECT_FLOAT_EQ(GetView(), 8);
  EXPECT_THAT(Position("World/Bell"), IsAt(-6, 2));
  EXPECT_THAT(Position("World/Cloud"), IsAt(0, 4));
  EXPECT_EQ(Position("World/Ground/Hill"), Vector3(0, 1, 7)) << "also below one that needed no move";
  // The Kite takes the full step of its dock, from 5 to 1 like the Hill from 4 to 0. MotionScale
  // only affects the velocity it is given, half of -4.
  EXPECT_THAT(Position("Kite"), IsAt(1, 2));
  EXPECT_THAT(Get<Moveable>("Kite").GetVelocity(), IsAt(-2, 0));
  // It was inactive while the view moved and has to catch up on waking. Its place and depth match
  // the Hill's, so it must land on the same spot.
  At("World/Ground/Late").SetActive(true);
  EXPECT_THAT(Position("World/Ground/Late"), IsAt(0, 1)) << "as if it had been there all along";
}

TEST_F(PanningTest, AParallaxTransformKeepsItsPlaceAndDepthBelowAnotherParent) {
  auto& cloud = Get<ParallaxTransform>("World/Cloud");
  At("World/Ground/Hill").GetTransform().SetLocalScale({2, 2, 2});
  // The new parent has a depth and a scale of its own, so the local values must be worked out anew
  // for the overall ones to stay the same.
  cloud.GetSceneObject().SetParent(&At("World/Ground/Hill"));
  EXPECT_FLOAT_EQ(cloud.GetParallaxDepth(), 3);
  EXPECT_THAT(cloud.GetParallaxPosition(), IsAt(8, 16));
  int moves = 0;
  cloud.OnDidParallax.Add([&](ParallaxTransform&) { ++moves; });
  SetView(4);
  // The same view again must not be announced, and neither must the change after the component is
  // disabled. That leaves a count of 1.
  SetView(4);
  EXPECT_THAT(cloud.GetPosition(), IsAt(1, 4));
  cloud.SetEnabled(false);
  SetView(8);
  EXPECT_EQ(moves, 1);
}

TEST_F(PanningTest, WhatCodeHasMovedStaysThereOnceItIsRefreshed) {
  SetView(4);
  Transform& ground = At("World/Ground").GetTransform();
  ground.SetPosition(ground.GetPosition() + Vector3(1, 2));
  // The Transform was written directly, so the parallax place has to be read back from it before
  // the view changes again.
  Get<ParallaxTransform>("World/Ground").RefreshParallaxPosition();
  const Vector3 hill = Position("World/Ground/Hill");
  SetView(0);
  // The Hill has depth 1, so a view change of 4 shifts it by 4 / 2.
  EXPECT_THAT(Position("World/Ground/Hill"), IsAt(hill.X + 2, hill.Y)) << "It lies half as deep.";
  SetView(4);
  EXPECT_THAT(Position("World/Ground/Hill"), IsAt(hill.X, hill.Y));

  auto& cloud = Get<ParallaxTransform>("World/Cloud");
  // Uneven scales show whether each axis is undone by its own factor.
  cloud.GetTransform().SetLocalScale({2, 4, 8});
  EXPECT_THAT(cloud.InverseTransformParallaxPoint(cloud.TransformParallaxPoint({3, 5})), IsAt(3, 5));
  EXPECT_FLOAT_EQ(cloud.InverseTransformParallaxDepth(cloud.TransformParallaxDepth(7)), 7);
}

TEST_F(PanningTest, EachPartOfAPlaceInParallaxSpaceAndInTheSceneCanBeSetAlone) {
  // The ground is at 1, -3.
  At("World/Ground").GetTransform().SetLocalScale({2, 2, 2});
  auto& hill = Get<ParallaxTransform>("World/Ground/Hill");
  hill.SetParallaxPosition({6, 8});
  const Vector2 position(1, 2);
  // The rows build on each other: each one sets a single part, and the expected values carry over
  // the rest. The parallax setters leave the scene position alone, and the scene setters leave the
  // parallax place alone. Local values go through the Ground's scale of 2 and its offset, so 1,2
  // becomes 1 + 2, -3 + 4, which is 3,1.
  const struct {
    std::function<void()> Set;
    Vector3 InParallaxSpace, InScene;
  } cases[] = {{[&] { hill.SetParallaxDepth(3); }, {6, 8, 3}, {7, 5, 14}},
               {[&] { hill.SetLocalParallaxDepth(2); }, {6, 8, 4}, {7, 5, 14}},
               {[&] { hill.SetLocalParallaxPosition(position); }, {3, 1, 4}, {7, 5, 14}},
               {[&] { hill.SetPosition(position); }, {3, 1, 4}, {1, 2, 14}},
               {[&] { hill.SetDepth(9); }, {3, 1, 4}, {1, 2, 9}},
               {[&] { hill.SetLocalPosition(position); }, {3, 1, 4}, {3, 1, 9}},
               {[&] { hill.SetLocalDepth(3); }, {3, 1, 4}, {3, 1, 6}}};
  for (const auto& [set, inParallaxSpace, inScene] : cases) {
    set();
    EXPECT_EQ(Vector3(hill.GetParallaxPosition(), hill.GetParallaxDepth()), inParallaxSpace);
    EXPECT_EQ(hill.GetTransform().GetPosition(), inScene);
  }
}

TEST_F(PanningTest, TheSceneFollowsAFingerAndGlidesOn) {
  Down(1, {4, 3});
  Swipe(4, 0, 10);
  // Damping lets the view trail behind the finger, so it gets some frames to catch up.
  RunFrames(20);
  EXPECT_NEAR(GetView(), 4, 0.01f);
  // A second finger takes over, and the end of the first one changes nothing.
  Down(2, {0, 0});
  Up(1, {0, 3});
  Move(2, {1, 0});
  RunFrames(20);
  EXPECT_NEAR(GetView(), 3, 0.01f);
  // The finger leaves straight after a step, so the view still has speed and glides past 4 to come
  // to rest at 8.
  Move(2, {0, 0});
  Up(2, {0, 0});
  Wait(2);
  EXPECT_NEAR(GetView(), 8, 0.01f);
  EXPECT_EQ(Position("World").Y, 0);
}

TEST_F(PanningTest, AnEndGivesALittleAndSpringsBack) {
  // The direction mirrors the finger's path and the measured overshoot, so both ends share the
  // same numbers. The slow drag asks for 10 units with only 3 left, and the flick runs into the
  // end by its own speed.
  for (auto [start, end, direction] : {std::tuple(17.0f, 20.0f, 1.0f), {-7.0f, -10.0f, -1.0f}})
    for (bool isFlick : {false, true}) {
      SetView(start);
      Down(1, {3 * direction, 3});
      Swipe(3 * direction, (isFlick ? 1 : -7) * direction, isFlick ? 3 : 30);
      Up(1, {(isFlick ? 1 : -7) * direction, 3});
      float farthest = 0;
      for (int i = 0; i < 120; ++i) {
        // Measured before each frame, so the first sample is the view at the moment of release.
        farthest = std::max(farthest, (GetView() - end) * direction);
        RunFrames();
      }
      EXPECT_GT(farthest, 0.3f) << isFlick;
      EXPECT_LE(farthest, 1.001f) << isFlick;
      EXPECT_NEAR(GetView(), end, 0.1f) << isFlick;
    }
}

TEST_F(PanningTest, AHeldPiecePullsTheViewOnlyOnceItIsMovedOutwards) {
  Moveable& piece = Get<Moveable>("Piece");
  Down(1, {6, -4});
  Move(1, {2, -4});
  Wait(0.5f);
  EXPECT_EQ(GetView(), 0) << "neither the finger on it nor its place at the edge pans";
  // Nothing in this scene ties the piece to the finger, so the test moves it by hand. It has to go
  // inwards first, because the pull starts only with a later move outwards.
  piece.SetPosition({3, -4});
  Wait(0.5f);
  EXPECT_EQ(GetView(), 0) << "in the safe area";
  piece.SetPosition({6, -4});
  RunFrames();
  // The factor 0.9 is what a damping of 0.1 leaves of the first step.
  EXPECT_NEAR(GetView(), 0.5f * 0.01f * 0.9f, 1e-5f);
  piece.SetPosition({8, -4});
  // The piece hangs beside World and not below it, so it stays at the edge and pulls until the
  // view ends. Checking each frame also catches an overshoot that would have gone by the last one.
  for (int i = 0; i < 400; ++i) {
    RunFrames();
    ASSERT_LE(GetView(), 20.01f);
  }
  EXPECT_NEAR(GetView(), 20, 0.01f);

  // It is put away under the finger, in which it hears of no release.
  At("Piece").GetComponent("KippoPlayset.Panning.GrabbedPanTarget")->SetEnabled(false);
  SetView(0);
  Wait(1);
  EXPECT_NEAR(GetView(), 0, 0.01f);
}

TEST_F(PanningTest, AFingerThatRestsOrTapsLeavesTheViewToWhatAnotherCarries) {
  Moveable& piece = Get<Moveable>("Piece");
  // The resting finger comes down either before the piece is taken or after the view is already
  // being pulled, and neither order may stop the pull.
  for (bool isFirst : {true, false}) {
    SetView(0);
    piece.SetPosition({6, -4});
    if (isFirst) {
      Down(2, {-4, 3});
      Move(2, {-6, 3});
      Wait(1);
    }
    Down(1, {6, -4});
    piece.SetPosition({3, -4});
    RunFrames();
    piece.SetPosition({8, -4});
    RunFrames();
    if (!isFirst) Down(2, {-6, 3});
    float before = GetView();
    // A wobble of 0.1 must not count as a drag.
    for (int i = 0; i < 30; ++i) Move(2, {i % 2 ? -6.0f : -5.9f, 3});
    EXPECT_GT(GetView(), before + 1) << isFirst << " while it rests, and rolls a little";
    Up(2, {-6, 3});
    before = GetView();
    Wait(0.5f);
    EXPECT_GT(GetView(), before + 1) << isFirst << " after it has gone";
    Up(1, {6, -4});
  }
}

TEST_F(PanningTest, WhoTapsOrHoldsAPieceLeavesTheSceneToAFingerThatDrags) {
  for (bool isTap : {true, false})
    for (float start : {4.0f, 2.0f}) {
      SetView(0);
      Get<Moveable>("Piece").SetPosition({6, -4});
      Down(1, {4, 3});
      Swipe(4, start, 10);
      Down(2, {6, -4});
      // The drag takes it along a little before it follows its finger.
      if (start < 4) Get<Moveable>("Piece").SetPosition({6.2f, -4});
      RunFrames();
      if (isTap) Up(2, {6, -4});
      Swipe(start, 0, 10);
      RunFrames(20);
      EXPECT_NEAR(GetView(), 4, 0.01f) << isTap << " from " << start;
      if (!isTap) Up(2, {6, -4});
      Up(1, {0, 3});
    }
}

TEST_F(PanningTest, TheViewGlidesOutBesideAThumbThatRests) {
  Down(2, {-4, 3});
  Down(1, {6, -4});
  Get<Moveable>("Piece").SetPosition({3, -4});
  RunFrames();
  Get<Moveable>("Piece").SetPosition({8, -4});
  RunFrames(30);
  // Only the piece is let go. The other finger stays down on the scene and must not brake the
  // glide.
  Up(1, {6, -4});
  const float before = GetView();
  Wait(0.5f);
  EXPECT_GT(GetView(), before + 0.3f);
}

TEST_F(PanningTest, AFingerThatRestsAfterADragLeavesTheGlideToAnother) {
  Down(1, {4, 3});
  Swipe(4, 2, 10);
  RunFrames(20);
  Down(2, {4, 0});
  Move(2, {3, 0});
  Move(2, {2, 0});
  // Finger 1 is still resting on the screen when the second one flicks and leaves.
  Up(2, {2, 0});
  const float before = GetView();
  Wait(1);
  EXPECT_GT(GetView(), before + 1);
}

TEST_F(PanningTest, NoSettingAndNoVelocityMakesTheSceneVanish) {
  // A safe area of 1 leaves no border to measure the pull in, and the other setting is a plain 0.
  // Both come with a damping of 0, and the view must still move by a finite amount.
  for (const char* tracker : {"SafeArea: 1", "ResponseFade: 0"}) {
    At().SetActive(false);
    BuildScene("0", tracker);
    Down(1, {6, -4});
    RunFrames();
    Get<Moveable>("Piece").SetPosition({9, -4});
    RunFrames(5);
    EXPECT_GT(GetView(), 0) << tracker;
    Up(1, {});
    // A velocity that is not a number must not reach the position, where later steps could not get
    // rid of it.
    Get<Moveable>("World").SetVelocity({NAN, 0});
    RunFrames(2);
    EXPECT_TRUE(std::isfinite(Position("World").X));
  }
}

TEST_F(PanningTest, PiecesStayWhereTheChildCanPanTo) {
  SetView(4);
  // At depth 0 the right limit is the view's end 20, less the current 4, plus half a screen of 8,
  // less the inset of 1: 23. At depth 1 only the first part is halved, 16 / 2 + 7 = 15.
  for (auto [depth, min, max] : {std::tuple(0.0f, -21.0f, 23.0f), {1.0f, -14.0f, 15.0f}}) {
    Confiner::Boundary boundary = Get<Confiner>().CalculateBoundary(depth);
    EXPECT_THAT(Vector2(boundary.Min, boundary.Max), IsAt(min, max));
  }
  Device::Reshape(1.5f);
  EXPECT_FLOAT_EQ(Get<Confiner>().CalculateBoundary(0).Max, 22.5f) << "The window is narrower now.";
  auto& item = At("Piece").AddComponent<TestDraggable>();
  struct Case {
    float X, Speed, NewX, NewSpeed;
  };
  // The confiner looks one step ahead: 4 with speed 2 would reach 6, so it is put at 5 and thrown
  // back with half the speed. From -9 it is already heading inwards, so it is placed at the edge
  // and keeps its speed. Y is left alone.
  for (Case c : {Case{0, 1, 0, 1}, {4, 2, 5, -1}, {-4, -2, -5, 1}, {-9, 2, -5, 2}}) {
    item.GetMoveable()->SetPosition({c.X, 1});
    item.GetMoveable()->SetVelocity({c.Speed, 3});
    Confiner::ApplyConfiner(&item, -5, 5, 0.5f);
    EXPECT_THAT(item.GetMoveable()->GetPosition(), IsAt(c.NewX, 1));
    EXPECT_THAT(item.GetMoveable()->GetVelocity(), IsAt(c.NewSpeed, 3));
  }
}

}  // namespace
