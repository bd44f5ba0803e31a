/*
 * Runs the keyframe animator on a small scene and checks its tracks, state changes, speeds and
 * events. Each test writes its states as scene text, sets parameters, runs an exact number of
 * frames and compares what the animated objects became. The animator sits on the root and reaches
 * its targets by path, and a component that counts its calls receives the events.
 */
#include "engine/animation/KeyframeAnimator.h"

#include <gmock/gmock.h>

#include "engine/drawing/MeshRenderer.h"
#include "tests/support/SceneFixture.h"

using namespace Engine;

namespace KeyframeTesting {

struct Bell final : Component {
  static void Declare(ClassBuilder& c) { c.Method("Ring", &Bell::Ring); }
  void Ring() {
    ++Count;
    // Changes the state from inside an event, while the animator is still working through the
    // events of that frame.
    if (!Next.empty()) GetComponentInParents<KeyframeAnimator>()->Play(Next);
  }
  int Count = 0;
  std::string Next;
};

struct KeyframeAnimatorTest : Testing::SceneFixture {
  Ref<KeyframeAnimator> animator;
  Ref<Transform> transform;

  // Must come first in a test, as it builds the scene that the two references lead to. The text is
  // a list of states, and the first one plays from the start.
  void SetStates(const std::string& states) {
    Build(
        "{Children: [{Name: Arm, Position: [0, 7, 3], Components: [KeyframeTesting.Bell], "
        "Children: [{Name: Hand, Components: [Engine.MeshRenderer]}]}], "
        "Components: {Engine.KeyframeAnimator: {States: " +
        states + "}}}");
    animator = &Get<KeyframeAnimator>();
    transform = &At("Arm").GetTransform();
  }
  // In frames whose length is exact as a float.
  void Run(float seconds) {
    // Cuts off parts of a frame. 1/64 has no rounding error in a float, so the times add up
    // exactly and the tests may compare with EXPECT_EQ.
    for (int i = 0; i < static_cast<int>(seconds * 64); ++i) world.RunFrame(Frame);
  }
  static constexpr float Frame = 1.0f / 64;
};

TEST_F(KeyframeAnimatorTest, TracksSetWhatHasKeysAndLeaveTheRest) {
  SetStates(R"([{Tracks: [{Target: Arm, X: [[0, 0], [2, 4]], Angle: [[0, 0], [1, 90]], ScaleY: [[0, 2]],
                Active: [[0, 1], [0.75, 0]], Color: [[0, "#000000"], [1, "#ff0000"]]}]}])");
  Run(0.5f);
  // A quarter of the way from 0 to 4. Y and Z have no keys and keep the 7 and 3 of the scene.
  EXPECT_EQ(transform->GetLocalPosition(), Vector3(1, 7, 3));
  EXPECT_EQ(transform->GetLocalAngle(), 45);
  EXPECT_EQ(transform->GetLocalScale(), Vector3(1, 2, 1));
  // The track's target is Arm, but its colour reaches the renderer of the child.
  EXPECT_EQ(*Get<MeshRenderer>("Arm/Hand").GetOverrides().FindColor("Color"), Color(0.5f, 0, 0));
  EXPECT_TRUE(At("Arm").IsActive());
  Run(3);
  EXPECT_EQ(transform->GetLocalPosition().X, 4) << "it holds its end";
  EXPECT_FALSE(At("Arm").IsActive());

  animator->Stop();
  // Rewinding shows the start even while stopped, and the second that follows must not move it.
  animator->Rewind();
  Run(1);
  EXPECT_EQ(transform->GetLocalPosition().X, 0);
  animator->Resume();
  Run(1);
  EXPECT_EQ(transform->GetLocalPosition().X, 2);
}

TEST_F(KeyframeAnimatorTest, ATriggerPlaysOnceAndABoolForAsLongAsItIsOn) {
  SetStates(R"([{Name: Rest, Blend: 0.5, Tracks: [{Target: Arm, Angle: [[0, 0]]}],
                 Transitions: [{To: Hop, If: Play}, {To: Swing, If: Active}]},
                {Name: Hop, Duration: 1, Transitions: [{To: Rest, AtEnd: true}]},
                {Name: Swing, Loop: true, Tracks: [{Target: Arm, Angle: [[0, -40], [1, -40]]}],
                 Transitions: [{To: Rest, Unless: Active}]}])");
  animator->SetTrigger("Play");
  Run(1);
  EXPECT_EQ(animator->GetStateName(), "Hop");
  // Hop ends after its second. If the trigger were still set, Rest would lead straight back to
  // Hop.
  Run(0.5f);
  EXPECT_EQ(animator->GetStateName(), "Rest");
  animator->SetBool("Active", true);
  Run(3);
  EXPECT_EQ(animator->GetStateName(), "Swing");
  animator->SetBool("Active", false);
  // About half of the blend of 0.5 seconds. Three quarters of the turn are done by then: from 320
  // degrees up to 350, where the long way down would give 80.
  Run(0.25f + Frame);
  EXPECT_NEAR(transform->GetLocalAngle(), 350, 0.01f) << "gliding back the short way";

  At().SetActive(false);
  animator->Play("Hop");
  At().SetActive(true);
  Run(Frame);
  EXPECT_EQ(animator->GetStateName(), "Hop") << "what was asked for while it was off";
  At().SetActive(false);
  // Without a request made meanwhile, switching on begins again with the first state.
  At().SetActive(true);
  EXPECT_EQ(animator->GetStateName(), "Rest");
}

TEST_F(KeyframeAnimatorTest, SpeedsMultiplyAndAParameterMaySetTheTime) {
  SetStates(R"([{SpeedParameter: Haste, Tracks: [{Target: Arm, X: [[0, 0], [16, 16]]}]},
                {Name: Flame, TimeParameter: Heat, Tracks: [{Target: Arm, X: [[0, 0], [2, 8]]}]}])");
  animator->SetSpeed(2);
  Run(1);
  animator->SetFloat("Haste", 3);
  Run(1);
  animator->SetFloat("Haste", -3);
  Run(1);
  // 2 in the first second, as an unset parameter counts as 1, then 2 * 3 = 6. A negative speed
  // adds nothing instead of running backwards.
  EXPECT_EQ(transform->GetLocalPosition().X, 8);
  animator->Play("Flame");
  animator->SetFloat("Heat", 0.25f);
  Run(1);
  // The parameter is a share of the duration, not seconds: 0.25 of 2 seconds is 0.5, where X is 2.
  EXPECT_EQ(transform->GetLocalPosition().X, 2);
}

TEST_F(KeyframeAnimatorTest, EventsComeOnceARoundAndMayChangeTheState) {
  SetStates(R"([{Loop: true, Duration: 0.3, Events: [{Calls: [{Target: Arm, Method: Ring}]},
                   {Time: 0.3, Calls: [{Target: Arm, Method: Ring}]}]},
                {Name: Quiet}])");
  Run(1);
  // Rounds start at 0, 0.3, 0.6 and 0.9, and end at 0.3, 0.6 and 0.9.
  EXPECT_EQ(Get<Bell>("Arm").Count, 4 + 3);
  Get<Bell>("Arm").Next = "Quiet";
  Run(1);
  // The ring at 1.2 ends a round and leaves for Quiet, so the start of the next round, due in the
  // same frame, must not ring.
  EXPECT_EQ(Get<Bell>("Arm").Count, 8);
}

}  // namespace KeyframeTesting

ENGINE_CLASS(KeyframeTesting::Bell)
