/*
 * Plays through the app's scenes and checks what holds them together: the way from bootstrap to
 * title, the back key, touches, transitions, frame rates and delayed calls. A test starts the
 * scene it needs, or none, gives input, runs frames and then reads the state of scene objects and
 * of shared services such as the navigator. Changes that take a while are awaited with RunUntil
 * rather than with a fixed number of frames, except where nothing is supposed to happen.
 */
#include "app/AppExitObserver.h"
#include "app/FrameTaskRunner.h"
#include "app/scenes/IntroSceneController.h"
#include "depth/DepthGroupElement.h"
#include "depth/DepthGroupTouchAreaPrioritizer.h"
#include "devui/DevUI.h"
#include "engine/assets/Resources.h"
#include "engine/assets/Template.h"
#include "engine/sound/AudioListener.h"
#include "project/DebugContext.h"
#include "project/ProjectNavigator.h"
#include "tests/app/ShellFixture.h"
#include "touch/TouchArea.h"

using namespace Engine;
using namespace KippoApp;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct ShellTest : ShellFixture {
  void PressBack() {
    InputSystem::Get().BackKey();
    Run(1);
  }
};

// Takes every touch, and counts them.
class Toucher final : public BaseSceneController {
 public:
  // The new count is the answer as well: it is at least 1, hence true, and the touch is taken.
  bool OnTouchBegan(KippoTouch::Touch&) override { return ++Count; }
  int Count = 0;
};

TEST_F(ShellTest, TheBootstrapSceneStartsTheServicesAndMakesWayForTheIntro) {
  // A rate that differs from the expected 60, so that the check below proves that the bootstrap
  // scene has set it.
  Time::SetTargetFrameRate(15);
  Start("scenes/bootstrap");
  Run(1);
  EXPECT_EQ(Time::GetTargetFrameRate(), 60);
  EXPECT_TRUE(FindSceneObject("AnalyticsController")->IsKeptAcrossScenes());
  EXPECT_EQ(GetBizState(), KippoBiz::ControllerState::Started);
  RunUntilShown("scenes/intro");
  // The bootstrap object has gone with its scene, which is why the services had to be marked as
  // kept.
  EXPECT_FALSE(FindSceneObject("bootstrap"));
  RunUntilShown("scenes/title");
  EXPECT_THAT(problems, IsEmpty());
}

TEST_F(ShellTest, TheBrandSoundStartsWithItsFrameAndOnlyOnce) {
  Start("scenes/intro");
  IntroSceneController& intro = *FindComponent<IntroSceneController>();
  KippoMesh::MeshAnimator& animator = *intro.GetIntroAnimator();
  // Far past the end of the animation, so it is cut down to the last index.
  intro.SetBrandAudioFrame(1000);
  EXPECT_EQ(intro.GetBrandAudioFrame(), animator.GetLastIndex());
  intro.SetBrandAudioFrame(5);
  // Looping brings the animation to frame 5 again, without which a second start of the sound could
  // not be ruled out.
  animator.SetLoop(true);
  RunUntil([&] { return static_cast<bool>(intro.GetBrandAudioPlayer()); });
  EXPECT_EQ(animator.GetCurrentIndex(), 5);
  RunUntil([&] { return !intro.GetBrandAudioPlayer(); });
  // Frame 4 comes just before the brand frame, so the ten frames after it give the second round
  // its chance to start the sound again.
  RunUntil([&] { return animator.GetCurrentIndex() == 4; });
  Run(10);
  EXPECT_FALSE(intro.GetBrandAudioPlayer());
}

TEST_F(ShellTest, AnIntroThatCannotGoOnKeepsItsSoundAndTriesAgain) {
  Start("scenes/intro");
  IntroSceneController& intro = *FindComponent<IntroSceneController>();
  // Leaves the intro with nowhere to go, and keeps the reference to hand it back below.
  const auto title = std::exchange(intro.NextScene, {});
  Tap({});
  // Five seconds, after which the volume must stand at 1, whatever the attempt to leave did to it.
  Run(300);
  EXPECT_EQ(AudioListener::GetVolume(), 1);
  // No second tap follows: the intro has to try again by itself.
  intro.NextScene = title;
  RunUntilShown("scenes/title");
}

TEST_F(ShellTest, AControllerHearsTouchesAsItsSettingsSay) {
  Start("scenes/title");
  // Each would be put aside as a scene that is not on screen.
  auto make = [] {
    Toucher& toucher = SceneObject::Create("Toucher").AddComponent<Toucher>();
    toucher.GetSceneObject().SetActive(true);
    return &toucher;
  };
  Toucher *front = make(), *back = make();
  auto tap = [&] {
    Tap({});
    // Hands out both counts and sets them back to 0, so that each tap is judged alone.
    return std::pair(std::exchange(front->Count, 0), std::exchange(back->Count, 0));
  };
  back->SetTouchPriority(1000);
  // The higher number is asked first: 1001 takes the touch, and 1000 hears nothing of it.
  front->SetTouchPriority(1001);
  EXPECT_EQ(tap(), std::pair(1, 0));
  // The front one still answers that it took the touch, yet the touch goes on to the back one.
  front->SetPassTouchesThrough(true);
  EXPECT_EQ(tap(), std::pair(1, 1));
  front->SetReceiveTouches(false);
  EXPECT_EQ(tap(), std::pair(0, 1));
  front->GetSceneObject().SetActive(false);
  front->SetReceiveTouches(true);
  // Now neither may hear the tap: the front one wants touches again but its object is inactive,
  // and the back one has been told of its end.
  back->OnWillBeDestroyed();
  EXPECT_EQ(tap(), std::pair(0, 0));
}

TEST_F(ShellTest, ATemplateOfTheWrongKindIsNoTransitionAndNoLoader) {
  Start("scenes/title");
  SceneObject& fade = Resources::Load<Template>("Transitions/Fade")->GetRoot();
  Title().SetCustomTransition(&fade);
  // The same template goes into both slots. It is a transition, so the first gives it back, while
  // the second reads as null.
  Title().SetCustomLoader(&fade);
  EXPECT_EQ(Title().GetCustomTransition(), &fade);
  EXPECT_EQ(Title().GetCustomLoader(), nullptr);
  // Nothing is made for a navigation that is refused.
  Title().NextScene = {};
  EXPECT_FALSE(Title().NavigateToNextScene());
  EXPECT_THAT(FindComponents<KippoNavigation::SceneTransition>(true), IsEmpty());
  // An object without a transition empties the slot; the earlier Fade does not stay behind.
  Title().SetCustomTransition(&SceneObject::Create("Plain"));
  EXPECT_EQ(Title().GetCustomTransition(), nullptr);
}

TEST_F(ShellTest, TheBackKeyLeadsFromAPlaysetToTheHubAndFromThereOut) {
  Start("scenes/hub");
  Run(10);
  Tap(FindSceneObject("Glimmet")->GetTransform().GetPosition());
  // An impatient finger presses all along the way, which is not over while a scene is being uncovered.
  auto pressUntil = [&](const std::string& scene) {
    for (int i = 0; i < 1000 && GetScene() != scene; ++i) PressBack();
    // One press more once the path has changed, when the navigation may not be over yet. If it
    // counted, the 200 frames that follow would end in another scene.
    PressBack();
  };
  // Read before the navigation begins, since Title() looks among the controllers that exist at the
  // time of the call.
  const std::string playset = Title().GetContentInfo()->GetMainScene().GetScenePath();
  // Before the navigator is busy, a press would still belong to the hub, where the back key asks
  // to quit.
  RunUntil([] { return Project::ProjectNavigator::GetInstance()->IsBusy(); });
  pressUntil(playset);
  Run(200);
  EXPECT_EQ(GetScene(), playset);
  pressUntil("scenes/hub");
  Run(200);
  EXPECT_EQ(GetScene(), "scenes/hub");
  EXPECT_FALSE(world.IsQuitRequested());
  PressBack();
  EXPECT_TRUE(world.IsQuitRequested());
}

TEST_F(ShellTest, TheBackKeyLeadsFromTheSceneThatSaysWhatWentWrongToTheHub) {
  Start("scenes/hub");
  Project::ProjectNavigator& navigator = *Project::ProjectNavigator::GetInstance();
  navigator.NavigateToError(Project::ProjectNavigatorError::LowDiskSpace, "", "");
  RunUntil([&] { return GetScene() == "scenes/project/error"; });
  // This press comes as soon as the path has changed, without waiting for the navigator. The three
  // below come when it is ready.
  PressBack();
  RunUntil([&] { return navigator.IsReady(); });
  // More than once, as an impatient finger does.
  for (int press = 0; press < 3; ++press) PressBack();
  RunUntilShown("scenes/hub");
  // The presses after the first must not be saved up for the hub, where one would ask to quit.
  EXPECT_FALSE(world.IsQuitRequested());
}

TEST_F(ShellTest, APausedAppAsksForFewerFrames) {
  Start("scenes/title");
  world.SetPaused(true);
  EXPECT_EQ(Time::GetTargetFrameRate(), 30);
  world.SetPaused(false);
  EXPECT_EQ(Time::GetTargetFrameRate(), 60);
  world.SetPaused(true);
  // A rate that is set during the pause wins: afterwards it stays at 45 and is not put back to the
  // 60 from before.
  Time::SetTargetFrameRate(45);
  world.SetPaused(false);
  EXPECT_EQ(Time::GetTargetFrameRate(), 45);
}

TEST_F(ShellTest, OnlyTheExitEventNamesTheScene) {
  Start("scenes/title");
  auto& observer = SceneObject::Create("Observer").AddComponent<Analytics::AppExitObserver>();
  Json info = Json::MakeObject();
  // The observer writes into the object it is given, so the same info shows nothing after the
  // first event and the scene after the second.
  observer.OnTrackEvent("App Started", info);
  EXPECT_EQ(info.Size(), 0u);
  observer.OnTrackEvent("App Exit", info);
  // By its path, since the app has several playsets.
  EXPECT_EQ(info["Scene"].AsText(), "content/scenes/title.yaml");
}

TEST_F(ShellTest, ADelayedCallCountsGameTime) {
  int calls = 0;
  // At half speed a frame counts for 1/120 of a second. Eleven frames make about 0.09 seconds and
  // fourteen about 0.12, so the usual delay has to end between the two.
  Time::SetTimeScale(0.5f);
  FrameTaskRunner::Delay([&] { ++calls; });
  // A delay with nothing to call must pass without a message, which the check of problems at the
  // end covers.
  FrameTaskRunner::Delay(nullptr);
  Run(11);
  EXPECT_EQ(calls, 0);
  Run(3);
  EXPECT_EQ(calls, 1);
  EXPECT_THAT(problems, IsEmpty());
}

TEST_F(ShellTest, TheFrontOfADepthGroupIsAskedForTouchesFirst) {
  SceneObject& object = SceneObject::Create("Group");
  auto& group = object.AddComponent<KippoUtils::DepthGroup>();
  auto& prioritizer = object.AddComponent<DepthGroupTouchAreaPrioritizer>();
  prioritizer.BasePriority = 10;
  auto add = [&] {
    SceneObject& piece = SceneObject::Create("Piece");
    auto& area = piece.AddComponent<KippoTouch::TouchArea>();
    group.AddElement(piece.AddComponent<KippoUtils::DepthGroupElement>());
    // Read right after the element has joined, with no frame in between, so the prioritizer has to
    // act at once.
    return area.GetPriority();
  };
  EXPECT_EQ(add(), 10);
  // The base of 10 plus the number of elements already there: 10 + 0 for the first, 10 + 1 for the
  // second.
  EXPECT_EQ(add(), 11);
  // With the prioritizer switched off, the third area stays at 0 instead of getting 12.
  prioritizer.SetEnabled(false);
  EXPECT_EQ(add(), 0);
}

TEST_F(ShellTest, TheConsoleIsAskedForTheShellsGroupOnce) {
  Object* context = DebugContext::GetKippoApp();
  DebugContext::Init();
  EXPECT_EQ(DebugContext::GetKippoApp(), context);
  EXPECT_EQ(context->GetName(), "AutoGroupContext-KippoApp");
  // A second group for the same name would show up as a second child.
  EXPECT_EQ(KippoDebug::DevUI::GetInstance()->GetSceneObject().GetChildCount(), 1u);
}

}  // namespace
