/*
 * Checks the story, which is the character, location and vehicle that the journey's scenes share,
 * and the controllers and developer tools that go with it. Story() gives one manager that outlives
 * the scenes built in a test, so values set before Build are there when its components start.
 * Several tests rely on that order. The others cover touch, frame rate, the intro and layer names,
 * which don't depend on the story.
 */
#include <gmock/gmock.h>

#include "engine/device/Device.h"
#include "engine/frame/Clock.h"
#include "playsets/kestrow/LayerMask.h"
#include "playsets/kestrow/common/core/SceneController.h"
#include "playsets/kestrow/common/developer/FramesPerSecond.h"
#include "playsets/kestrow/common/developer/Popup.h"
#include "playsets/kestrow/common/helpers/DeviceUtil.h"
#include "playsets/kestrow/common/title/IntroSceneController.h"
#include "tests/playsets/kestrow/KestrowFixture.h"
#include "touch/TouchDispatcher.h"

namespace Kestrow::Testing {

using testing::ElementsAre;
using StoryTest = KestrowFixture;

// Stands in for a scene's controller and keeps the names of the values in the order it is told of
// them.
struct StoryListener final : Core::SceneController {
  void OnCharacterDidChange(Core::IStory& story) override {
    Heard.push_back(GetValueName(story.GetCharacter()));
  }
  void OnLocationDidChange(Core::IStory& story) override {
    Heard.push_back(GetValueName(story.GetLocation()));
  }
  void OnVehicleDidChange(Core::IStory& story) override { Heard.push_back(GetValueName(story.GetVehicle())); }
  std::vector<std::string_view> Heard;
};

TEST_F(StoryTest, AChangeIsAnnouncedBeforeAndAfterAndOnlyIfItIsOne) {
  std::vector<VehicleType> seen;
  auto note = [&](Core::IStory& story) { seen.push_back(story.GetVehicle()); };
  Story().OnVehicleWillChange.Add(note);
  Story().OnVehicleDidChange.Add(note);
  Story().SetVehicle(VehicleType::Train);
  Story().SetVehicle(VehicleType::Train);
  Story().SetLocation(LocationType::City);
  // The same function listens before and after, and each time reads the value of that moment:
  // Unknown, then Train. Setting Train again and changing the location add nothing.
  EXPECT_THAT(seen, ElementsAre(VehicleType::Unknown, VehicleType::Train));
}

TEST_F(StoryTest, LastsUntilThePlaysetIsLeft) {
  Story().SetCharacter(CharacterType::Tolly);
  // The reference turns empty when its object is destroyed, which shows that a second manager
  // gives way to the first, whose values stay.
  Engine::Ref<Engine::SceneObject> second = &Build("Components: [Kestrow.Core.StoryManager]");
  RunFrames();
  EXPECT_FALSE(second);
  EXPECT_EQ(Story().GetCharacter(), CharacterType::Tolly);

  Content().OnProjectNavigatorDidDeactivateContent();
  EXPECT_EQ(Story().GetCharacter(), CharacterType::Unknown);
}

TEST_F(StoryTest, AControllerHearsTheStoryThatItsHelperCompletedWhileItIsEnabled) {
  // The helper fills in only what is missing: its Beach must not replace Egypt, but its Wimsy is
  // taken.
  Story().SetLocation(LocationType::Egypt);
  auto& listener = Build("Components: {Kestrow.Core.StoryHelper: {Character: Wimsy, Location: Beach}}")
                       .AddComponent<StoryListener>();
  Story().SetVehicle(VehicleType::Chicken);
  listener.SetEnabled(false);
  Story().SetVehicle(VehicleType::Train);
  // On being enabled the listener is told all three values, in the order character, location,
  // vehicle. Chicken comes as a change, and Train comes too late because the listener is off by
  // then.
  EXPECT_THAT(listener.Heard, ElementsAre("Wimsy", "Egypt", "Unknown", "Chicken"));
}

TEST_F(StoryTest, TouchIsOffWhileASceneLeaves) {
  auto& controller = Build("Name: Scene").AddComponent<StoryListener>();
  // The hooks are called by hand, so that no scene has to be loaded.
  controller.OnSceneWillTransitionOut(&controller, nullptr);
  EXPECT_FALSE(KippoTouch::TouchDispatcher::GetInstance()->IsEnabled());
  controller.OnSceneDidTransitionOut(&controller, nullptr);
  EXPECT_TRUE(KippoTouch::TouchDispatcher::GetInstance()->IsEnabled());
}

TEST_F(StoryTest, OnlyAnOldSystemHalvesTheFrameRate) {
  // The border lies between 15 and 16, and a part behind the point does no harm. A version that is
  // empty or no number counts as new.
  for (auto [version, isSlow] :
       {std::pair{"15", true}, {"16", false}, {"13.2", true}, {"", false}, {"x", false}})
    EXPECT_EQ(DeviceUtil::IsSlowVersion(version), isSlow) << version;

  Engine::DeviceProfile profile;
  profile.SystemVersion = 15;
  // The profile has to be in place before the controller starts, since that is what sets the frame
  // rate.
  Engine::Device::SetProfile(profile);
  Build("Components: [Kestrow.Core.SceneController]");
  RunFrames();
  EXPECT_EQ(Engine::Time::GetTargetFrameRate(), 30);
}

TEST_F(StoryTest, TheFrameRateLabelWaitsForADeveloper) {
  Build("Components: [Kestrow.Core.SceneController]");
  Wait(1);
  // The controller brought the label along, but switched off, so it stays empty even after a
  // second.
  EXPECT_EQ(Get<FramesPerSecond>().GetLabel(), "");
  Get<FramesPerSecond>().SetEnabled(true);
  Wait(0.6f);
  EXPECT_EQ(Get<FramesPerSecond>().GetLabel(), "FPS: 60.0 / 60.0, FDT: 0.02");
}

TEST_F(StoryTest, APopupStartsAtTheStorysValueAndOffersTheOthers) {
  Story().SetLocation(LocationType::City);
  Popup& popup = Story().GetDestinationPopup();
  // The popup has to be drawn from here, as nothing else in this test calls Draw.
  Engine::Gui::OnDraw().Add([&] { popup.Draw(); });
  EXPECT_EQ(popup.GetSelectedIndex(), 3);

  // The button, then the second row below it.
  for (float down : {0.0f, 60.0f}) {
    const Engine::Vector2 middle = popup.GetRect().Center();
    // The popup's rectangle is measured from the top of the screen and fingers from the bottom, so
    // the height is turned over. Going down then means subtracting.
    const Engine::Vector2 point{middle.X, static_cast<float>(Engine::Screen::GetHeight()) - middle.Y - down};
    // The frames between the steps let the popup be drawn in its new state before the next touch.
    RunFrames(3);
    Engine::InputSystem::Get().FingerDown(1, point);
    RunFrames(2);
    Engine::InputSystem::Get().FingerUp(1, point);
    RunFrames(3);
  }
  // Rows count from 0, so the second one has index 1.
  EXPECT_EQ(popup.GetSelectedIndex(), 1);
}

TEST_F(StoryTest, TheIntroGoesOnToItsTitleAndNeverToThePromotion) {
  Build(R"(
    Components:
      Kestrow.IntroSceneController: {NextScene: scenes/intro.yaml, PromoScene: scenes/hub.yaml, TitleScene: scenes/title.yaml})");
  RunFrames();
  // The title has replaced the next scene that was given, and the path comes without its ending.
  EXPECT_EQ(Get<IntroSceneController>().NextScene.GetScenePath(), "scenes/title");
}

TEST_F(StoryTest, LayersAreKnownByTheJourneysNames) {
  const int road = LayerMask::NameToLayer("Road");
  EXPECT_EQ(LayerMask::LayerToName(road), "Road");
  // An unknown name gives -1, which is no layer. GetMask has to leave such a name out, so the mask
  // below holds the road alone.
  EXPECT_EQ(LayerMask::NameToLayer("Runway"), -1);
  EXPECT_EQ(LayerMask::GetMask({"Runway", "Road"}), Engine::LayerMask::Of(road));
}

}  // namespace Kestrow::Testing
