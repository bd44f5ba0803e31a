/*
 * Checks the visual effects on small scenes built from text, without a town. Each test builds its
 * components, sets them going, lets frames or seconds pass and reads the outcome from the
 * renderer's colour overrides, the transform or the events told. The waits matter, because these
 * effects move on with simulated time.
 */
#include "playsets/quendle/effects/Gradient.h"
#include "playsets/quendle/utilities/Mover.h"
#include "playsets/quendle/utilities/Scaler.h"
#include "tests/playsets/quendle/TownFixture.h"

using namespace Engine;

using TownEffectsTest = Quendle::Testing::TownFixture;

TEST_F(TownEffectsTest, AGradientBlendsItsNeighbouringPairs) {
  Build(R"(
    Components:
      Engine.MeshRenderer:
      Quendle.Gradient: {Pairs: [{TopColor: [0, 0, 0, 1]}, {TopColor: [1, 0, 0, 1]}, {TopColor: [0.5, 0, 0, 1]}]})");
  // Three pairs make two stretches of 0.5 each. Progress 0.25 is halfway from red 0 to 1, so 0.5;
  // 0.75 is halfway from 1 to 0.5, so 0.75. Values below 0 or above 1 stay at the first or last
  // pair.
  for (auto [progress, red] :
       {std::pair{-1.0f, 0.0f}, {0.25f, 0.5f}, {0.5f, 1.0f}, {0.75f, 0.75f}, {2.0f, 0.5f}}) {
    Get<Quendle::Gradient>().SetProgress(progress);
    RunFrames();
    EXPECT_NEAR(Get<Renderer>().GetOverrides().FindColor("_TopColor")->R, red, 1e-3) << progress;
  }
}

TEST_F(TownEffectsTest, AGradientColoursAllPicturesBelowAlsoHiddenOnes) {
  Build(R"(
    Components: {Quendle.Gradient: {Pairs: [{TopColor: [1, 0, 0, 1]}]}}
    Children: [{Name: A, Components: [Engine.MeshRenderer]}, {Name: B, Active: false, Components: [Engine.MeshRenderer]}])");
  for (const char* name : {"A", "B"})
    EXPECT_EQ(At(name).GetComponent<Renderer>()->GetOverrides().FindColor("_TopColor")->R, 1) << name;
}

TEST_F(TownEffectsTest, LoopingEffectsGoThereAndBackInTwoSeconds) {
  Build(R"(
    Components:
      Engine.MeshRenderer:
      Quendle.Components.Fadable:
      Quendle.Components.Scalable:
      Quendle.Effects.Fader: {Range: [0.2, 0.8]}
      Quendle.Effects.Scaler: {Range: [1, 2], MaxScale: 1.5, Offset: 1})");
  // Sampled after 1, 2 and 3 seconds. An Offset of 1 is half the cycle of two seconds, so the
  // scale is at its low end whenever the opacity is at its high end.
  for (auto [opacity, scale] : {std::pair{0.8f, 1.0f}, {0.2f, 3.0f}, {0.8f, 1.0f}}) {
    Wait(1);
    EXPECT_NEAR(Get<Renderer>().GetOverrides().FindColor("Color")->A, opacity, 0.01f);
    EXPECT_NEAR(At().GetTransform().GetLocalScale().X, scale, 0.01f);
  }
}

TEST_F(TownEffectsTest, AScalerThatChangesItsMindTellsOnlyWhereItRests) {
  Build("Components: [Quendle.Utilities.Scaler]");
  auto& scaler = Get<Quendle::Utilities::Scaler>();
  std::string told;
  scaler.OnShown.Add([&](Quendle::Utilities::Scaler&) { told += "shown "; });
  scaler.OnHidden.Add([&](Quendle::Utilities::Scaler&) { told += "hidden "; });
  // Turned round after two frames, this first Hide never comes to rest, so it must not add a
  // "hidden" to the record.
  scaler.Hide();
  RunFrames(2);
  scaler.Show();
  Wait(3);
  scaler.Hide();
  Wait(3);
  EXPECT_EQ(told, "shown hidden ");
  EXPECT_EQ(At().GetTransform().GetLocalScale().X, 0);
}

TEST_F(TownEffectsTest, AScalerTakesItsObjectToAnySizeAndBackThere) {
  Build("Components: [Quendle.Utilities.Scaler]");
  auto& scaler = Get<Quendle::Utilities::Scaler>();
  scaler.OnShown.Add([](Quendle::Utilities::Scaler&) { ADD_FAILURE() << "not at full size"; });
  scaler.SetTargetScale({2, 0.5f});
  Wait(3);
  EXPECT_EQ(At().GetTransform().GetLocalScale().XY(), Vector2(2, 0.5f));
  // Undoes the size by hand, so that Trigger has to bring back the target set earlier.
  At().GetTransform().SetLocalScale(Vector2(1, 1));
  scaler.Trigger();
  Wait(3);
  EXPECT_EQ(At().GetTransform().GetLocalScale().XY(), Vector2(2, 0.5f));
}

TEST_F(TownEffectsTest, AThrowEndsAtItsTarget) {
  Build("Components: {KippoPlayset.Core.Moveable: {}, Quendle.Utilities.Mover: {Gravity: 0.001}}");
  auto& moveable = Get<Quendle::Moveable>();
  const auto steps = static_cast<float>(Get<Quendle::Utilities::Mover>().SetTrajectory(moveable, {3, 1}));
  // Where the flight ends by v * n - g * n * n / 2, with n in steps and not in seconds. The object
  // starts at the origin, so this can be compared with the target directly.
  const Vector2 end = moveable.GetVelocity() * steps - Vector2(0, 0.001f * steps * steps / 2);
  EXPECT_LT(Vector2::Distance(end, {3, 1}), 0.06f);
}
