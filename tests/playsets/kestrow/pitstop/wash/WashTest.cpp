/*
 * Washes a vehicle with sponge, nozzle and water drops, and checks dirt, foam, the tools' states
 * and the hose. The fixture's constructor builds the scene with a school bus, so each test begins
 * with dirt already on it. Tests act through fingers where they can, and move splats, bubbles or
 * tools by hand where a place must be exact. Sponge and nozzle each follow a finger of their own,
 * which is why some tests press with a second one. Dirt is read from the splats, and drops,
 * splashes and foam are counted in their pools.
 */
#include "engine/lines/Polyline.h"
#include "playsets/kestrow/pitstop/wash/WashDirtSplat.h"
#include "playsets/kestrow/pitstop/wash/WashHose.h"
#include "playsets/kestrow/pitstop/wash/WashNozzle.h"
#include "playsets/kestrow/pitstop/wash/WashSceneController.h"
#include "playsets/kestrow/pitstop/wash/WashSoapBubble.h"
#include "playsets/kestrow/pitstop/wash/WashSponge.h"
#include "playsets/kestrow/pitstop/wash/WashWaterDrop.h"
#include "playsets/kestrow/pitstop/wash/WashingVehicle.h"
#include "playsets/kestrow/pitstop/wash/WashingVehicleDrag.h"
#include "tests/playsets/kestrow/KestrowFixture.h"

using namespace Engine;

namespace Kestrow::PitStop::Wash {
namespace {

struct WashTest : Testing::KestrowFixture {
  // Half a second gives the vehicle time to arrive and get its dirt before a test asks for splats.
  WashTest() {
    BuildScene("wash");
    Story().SetVehicle(VehicleType::SchoolBus);
    Wait(0.5f);
  }

  WashSceneController& Scene() { return Get<WashSceneController>(); }
  WashSponge& Sponge() { return Scene().GetSponge(); }
  static Vector2 PositionOf(const Component& component) {
    return component.GetTransform().GetPosition().XY();
  }

  // The steps are equal and begin after the starting point: from -1 to 1 in 20 frames, the first
  // is at -0.9 and the last exactly at 1. A finger must be down already.
  void Stroke(Vector2 from, Vector2 to, int frames) {
    for (int i = 1; i <= frames; ++i) Move(Vector2::Lerp(from, to, static_cast<float>(i) / frames));
  }
};

TEST_F(WashTest, DirtLiesOnTheBodyAndNotOnTheWheels) {
  for (const auto& [name, type] : EnumNames<VehicleType>::Values) {
    if (type == VehicleType::Unknown) continue;
    SCOPED_TRACE(name);
    Story().SetVehicle(type);
    // The old splats must be gone as soon as the vehicle is set, before a frame has run, or they
    // would be taken for those of the new vehicle.
    EXPECT_TRUE(Scene().GetSpawnedDirtSplats().empty());
    RunFrames(2);

    WashingVehicle& vehicle = *Scene().GetCurrentWashingVehicle();
    EXPECT_EQ(vehicle.GetType(), type);
    EXPECT_GE(Scene().GetSpawnedDirtSplats().size(), 8u);
    for (const auto& splat : Scene().GetSpawnedDirtSplats()) {
      EXPECT_FALSE(vehicle.IsOverWheel(PositionOf(*splat)));
      EXPECT_TRUE(splat->GetSceneObject().GetParent() == vehicle.GetMask());
    }
    // The rear axle is surely over a wheel. Without this check, an IsOverWheel that says no to
    // everything would pass the loop above.
    EXPECT_TRUE(
        vehicle.IsOverWheel(PositionOf(At("Vehicles/" + std::string(name) + "/AxleRear").GetTransform())));
  }
}

TEST_F(WashTest, AFingerHoldsTheVehicleByItsMudButNotByTheWallBesideThat) {
  // With the splat at a height of 2.1, a finger at 2.5 is on the wall and one at 2.2 is on the
  // mud. The second press needs its own finger, as the first is still down.
  Scene().GetSpawnedDirtSplats().front()->GetTransform().SetPosition({0, 2.1f});
  const auto& drag = *Scene().GetCurrentWashingVehicle()->GetComponent<WashingVehicleDrag>();
  Press({0, 2.5f});
  EXPECT_FALSE(drag.IsDragging());
  Press({0, 2.2f}, 2);
  EXPECT_TRUE(drag.IsDragging());
}

TEST_F(WashTest, SoapHelpsAndWearsOut) {
  WashDirtSplat& splat = *Scene().GetSpawnedDirtSplats().front();
  auto wash = [&] {
    const float before = splat.GetDirtValue();
    splat.Clean(0.001f);
    return before - splat.GetDirtValue();
  };
  // Without soap, the dirt goes down by just the amount asked for. This is the measure for the two
  // washes with a bubble.
  EXPECT_NEAR(wash(), 0.001f, 1e-5f);

  // Out of the sponge's way.
  splat.GetTransform().SetPosition({0, 2.5f});
  Tap(PositionOf(Sponge()));
  RunUntil([&] { return Sponge().HasActiveBubbles(); });
  WashSoapBubble& bubble = *Sponge().GetActiveBubbles().back();
  // The bubble is laid right on the splat, so that its bonus applies whatever the sponge is doing.
  bubble.GetTransform().SetPosition(splat.GetTransform().GetPosition());
  const float bonus = bubble.GetCleaningScale() - 1;
  ASSERT_GT(bonus, 0.05f);
  EXPECT_NEAR(wash(), 0.001f * (1 + bonus), 1e-5f);
  // The first wash has used up a fifth of the bonus. With a scale of 1.5, the first would take
  // 0.0015 and the second 0.0014.
  EXPECT_NEAR(wash(), 0.001f * (1 + bonus * 0.8f), 1e-5f);

  // Loose, it falls farther in each frame, though there are fewer physics steps.
  bubble.ComeLoose();
  Wait(0.1f);
  // The first frame must already beat 0.006, and each one after it must add more than 0.001 to the
  // way before. A bubble shown just at its physics steps would stand still in some frames and
  // fail.
  float lastWay = 0.005f;
  for (int frame = 0; frame < 6; ++frame) {
    const float before = PositionOf(bubble).Y;
    RunFrames();
    const float way = before - PositionOf(bubble).Y;
    EXPECT_GT(way, lastWay + 0.001f) << frame;
    lastWay = way;
  }
}

TEST_F(WashTest, FoamCoversACabButNotTheDriversFace) {
  Story().SetVehicle(VehicleType::TukTuk);
  Wait(0.5f);
  Press(PositionOf(Sponge()));
  Move({-0.8f, 0.95f});
  Wait(1);
  // The stroke runs across the whole cab, so the sponge passes over both of the places counted
  // below.
  Stroke({-0.8f, 0.95f}, {0.8f, 0.95f}, 20);
  // Counts bubbles within 0.2 of a point, in the local space of their parent. Around x = -0.35
  // that reaches from -0.55 to -0.15, and around 0.09 from -0.11 to 0.29, so the two circles do
  // not overlap.
  auto countNear = [&](Vector2 point) {
    return std::ranges::count_if(Sponge().GetActiveBubbles(), [&](const auto& bubble) {
      return Vector2::Distance(bubble->GetTransform().GetLocalPosition().XY(), point) < 0.2f;
    });
  };
  EXPECT_GE(countNear({-0.35f, 0.95f}), 1);
  EXPECT_EQ(countNear({0.09f, 0.95f}), 0);
}

TEST_F(WashTest, AStrokeJumpsOverNoSplatBetweenTwoFrames) {
  // This is a copy, so the indices stay valid when the scene's own list changes during the wash.
  const std::vector<Ref<WashDirtSplat>> splats = Scene().GetSpawnedDirtSplats();
  // All of them are put out of reach first, so that a stroke meets just the splat that is laid for
  // it.
  for (const auto& splat : splats) splat->GetTransform().SetPosition({0, 9});
  Press(PositionOf(Sponge()));
  for (size_t i = 0; i < 8; ++i) {
    // The eight places go from -0.95 to 0.1 in steps of 0.15. Wherever the sponge happens to be in
    // two neighbouring frames, some of them lie in between.
    const Vector2 position(-0.95f + 0.15f * static_cast<float>(i), 1);
    splats[i]->GetTransform().SetPosition(position);
    // Each move jumps from one side to the other, 4.8 in all, and the sponge hurries after it.
    Move({-2.4f, position.Y});
    Wait(1);
    Move({2.4f, position.Y});
    Wait(1);
    // An empty reference means that the splat was washed away completely, which counts as cleaned
    // too.
    EXPECT_TRUE(!splats[i] || splats[i]->GetDirtValue() < 1) << position.X;
  }
}

TEST_F(WashTest, ADropCleansASplatOnceAndEndsOnTheFloor) {
  // One splat, away from the others.
  WashDirtSplat& splat = *Scene().GetSpawnedDirtSplats().front();
  splat.GetTransform().SetPosition({-1.8f, 1.8f});
  auto& pool = *At("Holder/Pool - Drop").GetComponent<SceneObjectPool>();
  // The drop starts 0.7 above the splat and falls through it to the floor.
  pool.Spawn({-1.8f, 2.5f, -1})->GetComponent<WashWaterDrop>()->SetVelocity({0, -2});
  Wait(1.5f);
  // One hit takes 0.0032. The drop touches the splat for several frames, and a second hit would
  // leave 1 - 0.0064.
  EXPECT_NEAR(splat.GetDirtValue(), 1 - 0.0032f, 1e-5f);
  EXPECT_EQ(pool.GetActiveCount(), 0);
  // On the mud, and on the floor.
  EXPECT_EQ(At("Holder/Pool - Splash").GetComponent<SceneObjectPool>()->GetActiveCount(), 2);
}

TEST_F(WashTest, ATapThatInterruptsTheSelfWashSendsTheSpongeHome) {
  Tap(PositionOf(Sponge()));
  EXPECT_EQ(Sponge().GetState(), WashSponge::State::AutoApply);
  // Over the vehicle, the tap would be the vehicle's.
  RunFrames(2);
  // The sponge has moved by now, so its position is read anew for this tap.
  Tap(PositionOf(Sponge()));
  EXPECT_EQ(Sponge().GetState(), WashSponge::State::ReturningToBucket);
}

TEST_F(WashTest, ToolsThatCannotEndTheSceneReturnHome) {
  WashNozzle& nozzle = Scene().GetNozzle();
  // The first finger holds the sponge and the second the nozzle, so both tools own a touch when
  // they are told to leave.
  Press(PositionOf(Sponge()));
  Press({0, 2.5f}, 2);
  Sponge().SetState(WashSponge::State::Exiting);
  nozzle.SetState(WashNozzle::State::Exiting);
  // Here the navigator has nowhere to go.
  RunFrames();
  EXPECT_EQ(Sponge().GetState(), WashSponge::State::ReturningToBucket);
  EXPECT_EQ(nozzle.GetState(), WashNozzle::State::ReturningToWait);
  // They have let go of their fingers.
  Sponge().SetState(WashSponge::State::Dragging);
  nozzle.SetState(WashNozzle::State::Dragging);
  // The two messages prove that the touches were given up: a tool that still had its finger would
  // have gone to Dragging without complaint.
  EXPECT_THAT(log.Take(), testing::ElementsAre("Cannot switch to Dragging if Touch is null [Sponge]",
                                               "Cannot switch to Dragging if Touch is null [Nozzle]"));
}

TEST_F(WashTest, ToolsComeToRestFromEitherSide) {
  // The tools are tilted by hand while held and then let go. A turn back that works for one sign
  // of the angle alone would leave a tool on its way for ever in the other round.
  for (float angle : {-30.0f, 30.0f}) {
    Press(PositionOf(Sponge()));
    Press({0, 2.5f}, 2);
    Move({-2, 2});
    Sponge().GetTransform().SetAngle(angle);
    Scene().GetNozzle().GetTransform().SetAngle(angle);
    Release({-2, 2});
    Release({0, 2.5f}, 2);
    Wait(1.5f);
    EXPECT_EQ(Sponge().GetState(), WashSponge::State::WaitingInBucket) << angle;
    EXPECT_EQ(Scene().GetNozzle().GetState(), WashNozzle::State::Waiting) << angle;
  }
}

TEST_F(WashTest, TheNozzleTurnsToATargetButNeverFar) {
  WashNozzle& nozzle = Scene().GetNozzle();
  const Transform& output = nozzle.GetSceneObject().FindChild("Output")->GetTransform();
  const Vector2 position = PositionOf(nozzle), outlet = output.GetPosition().XY();
  // Angles are measured from straight down: {1, -2} gives atan(1 / 2) = 26.6 degrees. {1, 0} would
  // be 90 and {-1, 0.5} even more to the left, and both stop at 45.
  const std::pair<Vector2, float> cases[] = {
      {{0, -1}, 0}, {{1, -2}, 26.6f}, {{-1, -2}, -26.6f}, {{1, 0}, 45}, {{-1, 0.5f}, -45}};
  for (auto [way, angle] : cases) {
    Transform& target = Build("{}").GetTransform();
    // The target is so far away that the nozzle's own small shift while turning does not change
    // the direction.
    target.SetPosition(position + way * 100);
    for (int frame = 0; frame < 120; ++frame, RunFrames()) nozzle.RotateTowards(target);
    // DeltaAngle makes the angle signed, so that 315 is compared as -45.
    EXPECT_NEAR(DeltaAngle(0, nozzle.GetTransform().GetAngle()), angle, 1) << way.X << " " << way.Y;
    // The nozzle turns about its outlet: the tip must stay where it was while the rest swings.
    EXPECT_LT(Vector2::Distance(output.GetPosition().XY(), outlet), 0.01f);
  }
}

TEST_F(WashTest, RecycledBubblesCountOnlyWhereTheyWereLaidLast) {
  Press(PositionOf(Sponge()));
  auto isOnTheCar = [](const auto& bubble) { return bubble->IsStuckToCar(); };
  // Eight strokes at four heights lay plenty of foam on the vehicle, so that there are old bubbles
  // to be reused.
  for (float y : {0.5f, 1.1f, 0.8f, 0.4f}) {
    Stroke({-1, y}, {1, y}, 20);
    Stroke({1, y}, {-1, y}, 20);
  }
  // Takes the sponge off the vehicle to a height of 2.5, where what falls from it is a drip and
  // not foam on the body.
  Stroke({-1, 0.4f}, {-2, 2.5f}, 2);
  Wait(1.5f);
  // With a full pool, each drip from up here is made of the oldest bubble.
  auto& pool = *At("Pool - Foam").GetComponent<SceneObjectPool>();
  for (int i = 0; i < 120; ++i) {
    while (pool.GetActiveCount() < pool.GetPoolSize()) pool.Spawn({2, 2.5f});
    RunFrames();
    // A bubble reused as a drip up here must have left the list of active ones. If it were still
    // listed for its old place, it would be found above 1.8 and not stuck to the car.
    for (const auto& bubble : Sponge().GetActiveBubbles())
      ASSERT_TRUE(isOnTheCar(bubble) || PositionOf(*bubble).Y < 1.8f);
  }
  // The loop above would pass with an empty list as well, so some foam must be left at the end.
  EXPECT_TRUE(Sponge().HasActiveBubbles());
}

TEST_F(WashTest, TheNozzleStaysAboveTheFloorAndTheHoseFollowsInTheSameFrame) {
  // A reference to the live points, so each frame below reads the line as it has just been drawn.
  const auto& hose = Get<Polyline>("Trunk").GetPoints();
  // The finger is below the floor, and the nozzle must not follow it all the way.
  Press({1.5f, -0.5f});
  for (int i = 0; i < 40; ++i) {
    RunFrames();
    ASSERT_LT(Vector2::Distance(hose.front(), PositionOf(Scene().GetNozzle())), 1e-4f);
  }
  // It has come down for the finger, and its tip stays above the floor.
  EXPECT_LT(PositionOf(Scene().GetNozzle()).Y, 0.5f);
  EXPECT_GT(PositionOf(At("Holder/Nozzle/Output").GetTransform()).Y, 0);

  // Where its two ends meet, it has no direction.
  Release({1.5f, -0.5f});
  // Switched off, the nozzle cannot move itself away from the place it is given next.
  Scene().GetNozzle().SetEnabled(false);
  Scene().GetNozzle().GetTransform().SetPosition(At("Elephant/Snout").GetTransform().GetPosition());
  RunFrames();
  // With both ends in one point, scaling the direction to length 1 would divide by zero and spread
  // through the whole line.
  for (Vector2 point : hose) EXPECT_TRUE(std::isfinite(point.X + point.Y));
}

TEST_F(WashTest, DropsCanBeTakenBackAndAHoseBeMadeOfPieces) {
  auto& drops = *At("Holder/Pool - Drop").GetComponent<SceneObjectPool>();
  for (float x : {0.0f, 1.0f, 2.0f}) drops.Spawn({x, 3, 0});
  Scene().GetNozzle().DestroyWaterDrop(drops.GetActiveAt(1)->GetSceneObject());
  EXPECT_EQ(drops.GetActiveCount(), 2);
  Scene().GetNozzle().DestroyAllWaterDrops();
  EXPECT_EQ(drops.GetActiveCount(), 0);

  Build(R"(
    Children:
      - {Name: A, Position: [0, 2]}
      - {Name: B, Position: [4, 3]}
      - {Name: Piece, Active: false}
      - Name: Hose
        Components:
          Kestrow.PitStop.Wash.WashHose:
            {NozzleAttach: ../A, EndAttach: ../B, SampleHoseSegment: ../Piece, SampleHoseJoint: ../Piece})");
  RunFrames();
  // Updating again must not add a second set of pieces. With 10 segments there are 12 joints;
  // doubled, 20 segments would have 24 joints, and the count below would fail.
  for (int i = 0; i < 2; ++i) Get<WashHose>("Hose").UpdateObjects();
  const auto pools = At().GetComponentsInChildren<SceneObjectPool>();
  ASSERT_EQ(pools.size(), 2u);
  const int segments = pools[0]->GetActiveCount();
  ASSERT_GT(segments, 4);
  EXPECT_EQ(pools[1]->GetActiveCount(), segments + 2) << "Its two curves share a point.";
  // Each begins where the one before ends.
  Vector2 end(0, 2);
  for (int i = 0; i < segments; ++i) {
    const Transform& segment = *pools[0]->GetActiveAt(i);
    EXPECT_LT(Vector2::Distance(segment.GetPosition().XY(), end), 1e-4f) << i;
    // A piece is one unit long in its own space, so its local point {1, 0} is its far end,
    // whatever its turn and scale.
    end = segment.PointToScene({1, 0}).XY();
  }
  EXPECT_LT(Vector2::Distance(end, {4, 3}), 1e-4f);
}

}  // namespace
}  // namespace Kestrow::PitStop::Wash
