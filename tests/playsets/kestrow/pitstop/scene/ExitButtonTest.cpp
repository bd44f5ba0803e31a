/*
 * Taps the exit button of a pit stop that has no next scene, and checks that the refusal undoes
 * what the tap began.
 */
#include "navigation/FadeTransition.h"
#include "tests/playsets/kestrow/KestrowFixture.h"
#include "touch/TouchArea.h"

namespace Kestrow::PitStop {
namespace {

using ExitButtonTest = Testing::KestrowFixture;

TEST_F(ExitButtonTest, TakesTouchesAgainAndLeavesNoVeilWhenTheNavigatorRefuses) {
  // Without an auto-exit scene there is nowhere to go.
  Build(R"(
    Template: templates/kestrow/scene.yaml
    Components: [Kestrow.PitStop.PitStopSceneController]
    Children:
      - {Name: Vehicles, Components: [Kestrow.VehicleMultiplexer]}
      - {Name: Exit, Template: templates/kestrow/pitstop/exit-button.yaml})");
  Wait(2.5f);
  Tap({0, 0});
  // The tap switches the touch area off at once, against a second tap. It must come back after the
  // refusal, or the player could not leave any more.
  EXPECT_FALSE(Get<KippoTouch::TouchArea>("Exit").IsEnabled());
  Wait(0.2f);
  EXPECT_TRUE(Get<KippoTouch::TouchArea>("Exit").IsEnabled());
  EXPECT_FALSE(Engine::FindComponent<KippoNavigation::FadeTransition>());
}

}  // namespace
}  // namespace Kestrow::PitStop
