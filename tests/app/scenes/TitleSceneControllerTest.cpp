/*
 * Starts the title scene and checks what a tap on its start button sets off: touches and pulse
 * stop, the music fades, the business services are told, and a navigation begins. When that
 * navigation fails, everything must come back as it was, which ExpectToStay checks for the
 * different reasons of failure. The constructor clears the ways out, so a test sets just those it
 * is about. The last tests raise the events of a page for parents by hand.
 */
#include "app/scenes/TitleSceneController.h"

#include "biz/Facade.h"
#include "content/scenes/SceneMap.h"
#include "engine/assets/Resources.h"
#include "engine/assets/Template.h"
#include "engine/sound/AudioListener.h"
#include "project/ProjectInfo.h"
#include "project/ProjectNavigator.h"
#include "tests/app/ShellFixture.h"
#include "tests/engine/SetFields.h"
#include "touch/TouchArea.h"
#include "utils/motion/PulseScaleBehaviour.h"

using namespace Engine;
using KippoApp::Project::ProjectNavigator;
using KippoBiz::ControllerState;
using KippoBiz::Facade;
using KippoCore::Scenes::SceneMap;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct TitleSceneControllerTest : ShellFixture {
  TitleSceneControllerTest() {
    Start("scenes/title");
    // As in an app of one playset.
    Title().SetContentInfo(KippoApp::Project::ProjectInfo::GetInstance()->GetContentInfo().front().Get());
    Title().NextScene = {};
    Title().SetCustomTransition(nullptr);
    // A little over a second, by which time the services must have been told that the scene has
    // appeared.
    Run(70);
    EXPECT_EQ(GetBizState(), ControllerState::SceneDidAppear);
  }

  static bool IsMusicPlaying() { return Title().GetMusicPlayer()->IsPlaying(); }
  static bool IsPulsing() {
    return Title().GetStartButton()->GetComponent<KippoUtils::PulseScaleBehaviour>()->IsEnabled();
  }
  // The touch areas and the pulse of the start button go together: a button that cannot be tapped
  // must not invite a tap.
  static void ExpectTouchable(bool isTouchable) {
    for (auto* area : Title().GetComponentsInChildren<KippoTouch::TouchArea>())
      EXPECT_EQ(area->IsEnabled(), isTouchable) << area->GetName();
    EXPECT_EQ(IsPulsing(), isTouchable);
  }
  // A tap on the start button that leads nowhere.
  void ExpectToStay() {
    TapStartButton();
    ExpectTouchable(false);
    // Almost seven seconds, enough for the attempt to fail and for touches, music, volume and the
    // state of the services to return.
    Run(400);
    // Has to hold before the rest is checked, since Title() throws where no such controller is
    // left.
    ASSERT_EQ(GetScene(), "scenes/title");
    ExpectTouchable(true);
    EXPECT_TRUE(IsMusicPlaying());
    EXPECT_EQ(AudioListener::GetVolume(), 1);
    EXPECT_EQ(GetBizState(), ControllerState::SceneDidAppear);
  }
};

TEST_F(TitleSceneControllerTest, TheStartButtonFadesTheMusicOutAndOpensThePlayset) {
  EXPECT_TRUE(Title().GetMusicPlayer()->GetSource().IsLoop());
  TapStartButton();
  ExpectTouchable(false);
  EXPECT_EQ(GetBizState(), ControllerState::SceneWillDisappear);
  Run(20);
  EXPECT_LT(AudioListener::GetVolume(), 0.5f);
  RunUntil([] { return ProjectNavigator::GetInstance()->IsBusy(); });
  EXPECT_FALSE(IsMusicPlaying());
  // The volume belongs to the listener and not to the music, so it has to be up again for the next
  // scene once the music has stopped.
  EXPECT_EQ(AudioListener::GetVolume(), 1);
  RunUntilShown(Title().GetContentInfo()->GetMainScene().GetScenePath());
  EXPECT_EQ(GetBizState(), ControllerState::SceneDidDisappear);
  EXPECT_THAT(problems, IsEmpty());
}

TEST_F(TitleSceneControllerTest, WithoutAPlaysetItGoesToTheNextScene) {
  Title().SetContentInfo(nullptr);
  Title().NextScene = SceneMap::GetSceneReference("content/scenes/intro.yaml");
  TapStartButton();
  RunUntilShown("scenes/intro");
}

TEST_F(TitleSceneControllerTest, ItComesToLifeAgainWhenBothNavigationsRefuse) {
  Title().SetContentInfo(nullptr);
  ExpectToStay();
  // Once more, since the first refusal must leave nothing behind that blocks a second attempt.
  ExpectToStay();
  EXPECT_THAT(problems, IsEmpty());
}

TEST_F(TitleSceneControllerTest, ItComesToLifeAgainWhenTheNextSceneCannotBeLoaded) {
  // Nobody has opened its bundle.
  Title().NextScene = Title().GetContentInfo()->GetMainScene();
  Title().SetContentInfo(nullptr);
  ExpectToStay();
  // The same failure with a transition must end the same way.
  Title().SetCustomTransition(&Resources::Load<Template>("Transitions/Fade")->GetRoot());
  ExpectToStay();
}

TEST_F(TitleSceneControllerTest, ItComesToLifeAgainWhenThePlaysetFailsAndNoSceneSaysSo) {
  AssetHandle<KippoApp::Project::ProjectInfo> project = KippoApp::Project::ProjectInfo::GetInstance();
  // Takes away both the scene to pass through and the one that would report the error. The empty
  // bundle name below makes the playset itself fail, so the title is all that is left.
  Testing::SetFields(*project,
                     Json::Members{{"NavigateToContentScene", nullptr}, {"NavigateToErrorScene", nullptr}});
  Testing::SetFields(*Title().GetContentInfo(), Json::Members{{"SceneAssetBundleName", ""}});
  ExpectToStay();
}

TEST_F(TitleSceneControllerTest, ATapDuringANavigationChangesNothing) {
  Title().NextScene = SceneMap::GetSceneReference("content/scenes/intro.yaml");
  Title().SetCustomTransition(&Resources::Load<Template>("Transitions/Fade")->GetRoot());
  ASSERT_TRUE(Title().NavigateToNextScene());
  TapStartButton();
  // Elsewhere a tap on the start button switches all this off at once. Here a navigation is under
  // way already, so the tap must not begin a second departure.
  ExpectTouchable(true);
  EXPECT_EQ(GetBizState(), ControllerState::SceneDidAppear);
}

TEST_F(TitleSceneControllerTest, APageForParentsSilencesTheMusicWhileItIsOpen) {
  Facade::OnWebViewWillAppear.Raise();
  EXPECT_FALSE(IsMusicPlaying());
  EXPECT_EQ(AudioListener::GetVolume(), 0);
  Facade::OnWebViewDidDisappear.Raise();
  // Half a second. The music stands at 0.5, so it began anew instead of going on from where it
  // was, and the volume is halfway up, which makes the fade about a second long.
  Run(30);
  EXPECT_NEAR(Title().GetMusicPlayer()->GetSource().GetTime(), 0.5f, 0.05f);
  EXPECT_NEAR(AudioListener::GetVolume(), 0.5f, 0.05f);
}

TEST_F(TitleSceneControllerTest, APageThatClosesLateDoesNotKeepTheChildFromThePlayset) {
  TapStartButton();
  // The closing of a page otherwise brings the music back. After the tap it must not undo the
  // departure.
  Facade::OnWebViewDidDisappear.Raise();
  RunUntilShown(Title().GetContentInfo()->GetMainScene().GetScenePath());
}

}  // namespace
