/*
 * Checks the cat on its own, with a camera and a ball for it to look at. Tests ask the controller
 * for a state or a reaction, let time pass, and read back its state, the offset of its eyes or
 * whether an eye is blinking. Except for the exit, a state runs out into Idle, and the other
 * checks lean on that.
 */
#include <gmock/gmock.h>

#include "engine/scene/Transform.h"
#include "mesh/MeshAnimator.h"
#include "playsets/kestrow/story/tazzle/TazzleController.h"
#include "playsets/kestrow/story/tazzle/TazzleFace.h"
#include "tests/playsets/kestrow/KestrowFixture.h"

namespace Kestrow::Testing {

using Tazzle::TazzleState;

struct TazzleTest : KestrowFixture {
  TazzleTest() {
    Build(R"(
      Children:
        - {Name: Camera, Template: templates/demo/camera.yaml}
        - {Name: Cat, Template: templates/kestrow/tazzle.yaml, With: {MotionRange: [0.2, 0.1]}}
        - {Name: Ball})");
    RunFrames();
  }
  Tazzle::TazzleController& Cat() { return Get<Tazzle::TazzleController>("Cat"); }
  void WaitForIdle() {
    RunUntil([&] { return Cat().GetState() == TazzleState::Idle; });
  }
};

// A scene waits for these: one that is missing, or loops, would leave it deaf for good.
TEST_F(TazzleTest, EveryAnimationIsThereAndEndsInIdleButTheExit) {
  for (const auto& [name, state] : Engine::EnumNames<TazzleState>::Values) {
    if (state == TazzleState::Unknown) continue;
    Cat().ActivateState(state);
    ASSERT_EQ(Cat().GetState(), state) << name;
    Wait(2.2f);
    EXPECT_EQ(Cat().GetState(), state == TazzleState::Out ? state : TazzleState::Idle) << name;
    EXPECT_EQ(At("Cat/Face").IsActive(), state != TazzleState::Out) << name;
  }
}

TEST_F(TazzleTest, PokesAlternateAndCountOnlyWhileItIsIdle) {
  Cat().ActivateState(TazzleState::Idle);
  for (TazzleState expected : {TazzleState::Giggle, TazzleState::Purr, TazzleState::Giggle}) {
    // The first tap starts a reaction and the second falls into it. If the second counted too, the
    // order of giggle and purr would be upset.
    Tap({0, 2.5f});
    Tap({0, 2.5f});
    EXPECT_EQ(Cat().GetState(), expected);
    WaitForIdle();
  }
}

TEST_F(TazzleTest, ACompletionComesOnceWhenItIsIdleAgainUnlessAnotherStateCameBetween) {
  std::vector<TazzleState> told;
  // Each call adds two entries, the state that was completed and the state the cat is in at that
  // moment, so a size of 2 means one call.
  auto note = [&](TazzleState state) { told.insert(told.end(), {state, Cat().GetState()}); };
  Cat().PlayInAnimation();
  Wait(0.5f);
  // Starts the entrance again halfway through, and the completion must still come just once.
  Cat().PlayInAnimation(note);
  Wait(0.9f);
  EXPECT_THAT(told, testing::ElementsAre(TazzleState::In, TazzleState::Idle));

  Cat().PlaySadReaction(note);
  Wait(0.5f);
  // Looking somewhere breaks off the sad reaction, so its completion must not be told, however
  // long the test waits.
  Cat().LookAt(nullptr, true);
  Wait(3);
  EXPECT_EQ(told.size(), 2u);
}

TEST_F(TazzleTest, TheEyesFollowInsideTheirEllipseAndComeBackWhenTheTargetGoes) {
  Cat().LookAt(&At("Ball").GetTransform(), true);
  for (Engine::Vector2 position : {Engine::Vector2{9, 11.5f}, {-9, 2.5f}, {9, -7}}) {
    At("Ball").GetTransform().SetPosition(position);
    Wait(0.5f);
    const Engine::Vector2 offset = Cat().GetFace().GetPartsOffset();
    // Dividing by the MotionRange of 0.2 and 0.1 turns the ellipse into a unit circle. An offset
    // of (0.2, 0) or (0, 0.1) gives 1, which means the eyes are right at the edge.
    EXPECT_NEAR(std::hypot(offset.X / 0.2f, offset.Y / 0.1f), 1, 0.03f);
    EXPECT_GT(offset.X * position.X, 0);
  }
  Engine::Destroy(&At("Ball"));
  Wait(0.5f);
  EXPECT_NEAR(At("Cat/Face/Parts").GetTransform().GetPosition().X, 0, 0.01f);
  EXPECT_NEAR(At("Cat/Face/Parts").GetTransform().GetPosition().Y, 2.54f, 0.04f);
}

TEST_F(TazzleTest, BlinksAfterHalfASecond) {
  Cat().ActivateState(TazzleState::Idle);
  auto& eye = Get<KippoMesh::MeshAnimator>("Cat/Face/Parts/EyeRight");
  RunFrames(27);
  EXPECT_FALSE(eye.IsPlaying());
  RunFrames(3);
  EXPECT_TRUE(eye.IsPlaying());
}

}  // namespace Kestrow::Testing
