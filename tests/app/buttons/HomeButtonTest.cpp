/*
 * Taps a home button that lies over a scene and checks its states: a first tap arms it, a second
 * one at the right time fires its action. The fixture clones the button from its template into an
 * inactive scene, fills in fields from JSON, and counts both the firings and the touches that
 * reach the scene beneath. The scene must be switched on before the button can react, which Show
 * does and Make leaves to the test. Later tests add a handler that ties the button to the
 * project's navigation, and a quit button.
 */
#include "app/buttons/HomeButton.h"

#include <sstream>

#include "app/buttons/ProjectHomeButtonHandler.h"
#include "app/buttons/QuitButton.h"
#include "engine/assets/Resources.h"
#include "engine/assets/Template.h"
#include "engine/core/DefaultLogHandler.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/scene/Transform.h"
#include "tests/engine/SetFields.h"
#include "tests/playsets/ParkFixture.h"
#include "touch/TouchAreaObserver.h"

using namespace Engine;
using namespace KippoApp;
using namespace KippoTouch;
using enum HomeButton::States;

namespace {

struct HomeButtonTest : ParkFixture {
  // Points on the screen: corner lies on the button, middle well away from it.
  const Vector2 corner{110, 1090}, middle{960, 600};
  Ref<SceneObject> scene;
  Ref<HomeButton> button;
  int fired = 0, touchesOfScene = 0;

  // The app's own button with these fields, over a scene that counts its touches. The scene is switched off.
  void Make(const std::string& fields = "{}") {
    Destroy(scene.Get());
    // This frame runs before the counts are set to 0, so nothing that the old button and scene
    // still do in it is counted for the new ones.
    world.RunFrame(1.0 / 60);
    fired = touchesOfScene = 0;
    scene = &SceneObject::Create("Scene");
    // Inactive while the button is put together, so that its fields and action are in place before
    // it comes to life.
    scene->SetActive(false);
    // Covers the whole screen, so a touch that the button lets through is counted wherever it
    // falls.
    scene->AddComponent<TouchArea>().SetTouchAnywhere(true);
    scene->AddComponent<TouchAreaObserver>().SetTouchDownDelegate([this](auto&, auto&) { ++touchesOfScene; });
    button = Clone(Resources::Load<Template>("templates/home-button")->GetRoot(), scene.Get())
                 .GetComponent<HomeButton>();
    Testing::SetFields(*button, Json::Parse(fields));
    button->SetAction([this] { ++fired; });
  }
  void Show(const std::string& fields = "{}") {
    Make(fields);
    scene->SetActive(true);
    button->Show();
  }
  SceneObject& Picture(const std::string& name) {
    return *button->GetSceneObject().FindChild("Artboard/Meshes/" + name);
  }
};

TEST_F(HomeButtonTest, AnswersTapsByTheirTimes) {
  struct Case {
    // Numbers are seconds to wait. A tap takes two frames.
    std::string Script;
    HomeButton::States State;
    // With both left out, a case expects no firing and that the button kept each touch from the
    // scene.
    int Fired = 0, TouchesOfScene = 0;
    std::string Fields = "{}";
  };
  // The wait before the second tap decides. After 0.15 seconds it is too hasty and takes the
  // button back to Showing; after 0.2 or 2.9 it fires; after 3.1 the button has already fallen
  // back, so the tap arms it anew. Once fired, it lets touches through: of four taps, two fire it
  // and the other two reach the scene.
  const Case cases[] = {
      {"tap", Armed},
      {"tap 0.15 tap", Showing},
      {"tap 0.1 tap 0.3 tap", Armed},
      {"tap 0.2 tap", Fired, 1},
      {"tap 2.9 tap", Fired, 1},
      {"tap 3.1", Showing},
      {"tap 3.1 tap", Armed},
      {"tap 0.5 tap 0.5 tap 4 tap", Fired, 1, 2},
      {"tap 0.5 elsewhere", Showing, 0, 1},
      {"tap 0.2 elsewhere 0.2 tap", Armed, 0, 1},
      {"elsewhere", Showing, 0, 1},
      {"press", Showing},
      {"tap 0.3 press", Armed},
      {"tap Show", Showing},
      {"tap 0.5 tap Show", Fired, 1},
      {"tap Hide 0.5 tap Show", Hiding},
      {"tap HideImmediate 0.5 tap", Hidden, 0, 1},
      {"HideImmediate Show tap 0.5 tap", Fired, 1},
      {"tap 0.5 tap", Fired, 1, 1, R"({"SkipArmedPhase": true})"},
      {"tap 0.5 tap", Showing, 0, 0, R"({"SpazzGuardDuration": 1})"},
      {"tap 2 tap", Fired, 1, 0, R"({"ArmedDuration": 1})"},
      // The app has several playsets.
      {"tap", Hidden, 0, 1, R"({"EnableByProjectType": true, "EnableInStandaloneProject": true})"},
      {"tap", Armed, 0, 0, R"({"EnableByProjectType": true, "EnableInCompositeProject": true})"},
  };
  // A press holds the finger for half a second, which is no tap: it neither arms the button nor
  // fires it.
  const std::map<std::string, std::function<void()>> steps = {
      {"tap", [&] { Tap(corner); }},       {"press", [&] { Tap(corner, 0.5f); }},
      {"elsewhere", [&] { Tap(middle); }}, {"Show", [&] { button->Show(); }},
      {"Hide", [&] { button->Hide(); }},   {"HideImmediate", [&] { button->HideImmediate(); }}};
  for (const Case& c : cases) {
    SCOPED_TRACE(c.Script + " " + c.Fields);
    Show(c.Fields);
    std::istringstream script(c.Script);
    // A word that is no step has to be a number of seconds. For a misspelt step stof throws, and
    // the case fails instead of passing unnoticed.
    for (std::string step; script >> step;) steps.contains(step) ? steps.at(step)() : Wait(std::stof(step));
    EXPECT_EQ(button->GetState(), c.State);
    EXPECT_EQ(fired, c.Fired);
    EXPECT_EQ(touchesOfScene, c.TouchesOfScene);
    // The pictures after a firing are not laid down here. In the other states Home belongs to
    // Showing and Hiding, Confirm to Armed, and Hidden has neither.
    if (c.State == Fired) continue;
    EXPECT_EQ(Picture("Home").IsActive(), c.State == Showing || c.State == Hiding);
    EXPECT_EQ(Picture("Confirm").IsActive(), c.State == Armed);
  }
}

TEST_F(HomeButtonTest, ShowsItselfAfterItsDelayAndGrowsOutOfNothing) {
  Make(R"({"AutoShow": true, "AutoShowDelay": 1})");
  scene->SetActive(true);
  Wait(0.9f);
  // A tap before the delay is over must neither bring the button up early nor start the delay
  // again; the limit of 1.1 seconds below would reveal the latter.
  Tap(corner);
  EXPECT_EQ(button->GetState(), Hidden);
  RunUntil([&] { return button->GetState() == Showing; });
  EXPECT_LT(Time::GetTime(), 1.1f);
  const Transform& home = Picture("Home").GetTransform();
  EXPECT_LT(home.GetLocalScale().X, 0.2f);
  Wait(1.1f);
  EXPECT_EQ(home.GetLocalScale().X, 1);
  Tap(corner);
  button->Show();
  // The tap armed the button, so Show only leads it back. As it was in view already, it starts
  // from 0.7 and not from nothing.
  EXPECT_FLOAT_EQ(home.GetLocalScale().X, 0.7f) << "a usual bounce";
}

TEST_F(HomeButtonTest, ComesBackInItsOwnSizeAfterItShrankAway) {
  Show(R"({"StartHidden": false})");
  button->Hide();
  Wait(0.25f);
  EXPECT_LT(Picture("Home").GetTransform().GetLocalScale().X, 0.01f);
  button->HideImmediate();
  // Show comes while the picture is still shrunk to almost nothing. It must grow to its full size
  // of 1, not to the size it was found in.
  button->Show();
  Wait(1.1f);
  EXPECT_EQ(Picture("Home").GetTransform().GetLocalScale().X, 1);
}

TEST_F(HomeButtonTest, ItsActionCanBeReplacedAndCombined) {
  Show();
  std::string calls;
  button->SetAction([&] { calls += "a"; });
  // SetAction replaces what was there, Add puts a further call behind it: hence a before b, and no
  // count in fired.
  button->GetAction().Add([&] { calls += "b"; });
  button->FireFromShowing();
  EXPECT_EQ(calls, "ab");
  EXPECT_EQ(fired, 0);

  // Each message overwrites the one before, so the complaint about the missing action has to be
  // the last.
  DefaultLogHandler::Get()->OnMessage.Add({[&](const LogMessage& message) { calls = message.Text; }, button});
  button->SetAction(nullptr);
  button->FireFromShowing();
  EXPECT_EQ(calls, "HomeButton fired with no Action assigned");
}

TEST_F(HomeButtonTest, AHandlerShowsItASecondAfterTheArrivalAndLeadsHome) {
  OpenTitle();
  SetOffToPark();
  Make(R"({"StartHidden": false, "AutoShow": true})");
  // The navigation is already under way and replaces the scene; without this the button would go
  // with it.
  scene->KeepAcrossScenes();
  std::vector<Project::ProjectNavigatorState> states;
  scene->AddComponent<ProjectHomeButtonHandler>().OnWillNavigateToProject.Add(
      [&] { states.push_back(Project().GetState()); });
  scene->SetActive(true);
  Arrive();
  Wait(0.9f);
  // The fields ask for a button that is there from the start, but the handler holds it back until
  // about a second after the arrival.
  EXPECT_EQ(button->GetState(), Hidden);
  Wait(0.2f);
  EXPECT_EQ(button->GetState(), Showing);
  button->FireFromShowing();
  // The second firing must not raise the event again, so there is one entry in states.
  button->FireFromShowing();
  EXPECT_THAT(states, testing::ElementsAre(Project::ProjectNavigatorState::Content));
  EXPECT_EQ(Project().GetState(), Project::ProjectNavigatorState::NavigateToProject);
  // The handler has put its own action in the place of the one from Make.
  EXPECT_EQ(fired, 0);
}

TEST_F(HomeButtonTest, AHandlerMayWaitUntilItIsCalled) {
  OpenTitle();
  Make();
  auto& handler = scene->AddComponent<ProjectHomeButtonHandler>();
  Testing::SetFields(handler, Json::Parse(R"({"CalledManually": true})"));
  scene->SetActive(true);
  // Twice as long as the handler would otherwise wait, so nothing starts by itself. The second
  // counts from InitHomeButton instead.
  Wait(2);
  EXPECT_EQ(button->GetState(), Hidden);
  handler.InitHomeButton();
  Wait(1.1f);
  EXPECT_EQ(button->GetState(), Showing);
}

TEST_F(HomeButtonTest, AQuitButtonKeepsItsTouchesFromTheScene) {
  // The hidden home button lends its artboard and its corner.
  Make();
  scene->SetActive(true);
  auto& quit = Picture("Home").GetParent()->AddComponent<QuitButton>();
  Tap(corner);
  EXPECT_EQ(touchesOfScene, 1) << "there is nothing to see";
  // A visible picture is all it takes for the quit button to keep touches on the corner; the
  // middle stays with the scene.
  Picture("Home").SetActive(true);
  Tap(corner);
  EXPECT_EQ(touchesOfScene, 1);
  Tap(middle);
  EXPECT_EQ(touchesOfScene, 2);

  // The wait is run directly, without a tap. The request to quit has to come between 0.9 and 1.1
  // seconds.
  quit.StartTask(quit.WaitAndQuit(1));
  Wait(0.9f);
  EXPECT_FALSE(world.IsQuitRequested());
  Wait(0.2f);
  EXPECT_TRUE(world.IsQuitRequested());
}

}  // namespace
