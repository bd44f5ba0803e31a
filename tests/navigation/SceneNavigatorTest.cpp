/*
 * Drives a scene navigator frame by frame and compares what it reports with which scenes are
 * loaded and shown. Calls to controllers, transitions, indicators and event listeners end up in
 * one shared record, so a whole navigation can be checked as an ordered list of strings. Scenes
 * are made slow or faulty through a hook that runs when a controller is created, so the hook has
 * to be set before the frames that load the scene. Complaints collect in a separate list, which a
 * test empties when it checks several rounds.
 */
#include "navigation/SceneNavigator.h"

#include <stdexcept>

#include "engine/assets/LoadPace.h"
#include "tests/navigation/NavigationFixture.h"

using namespace Engine;
using namespace KippoNavigation;
using namespace KippoNavigation::Testing;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::StartsWith;

namespace {

struct SceneNavigatorTest : NavigationFixture {
  // Notes the events, with the state of the navigator.
  template <class Event>
  void Listen(Event& event, const std::string& name) {
    // Works for both kinds of event: with transitions, the fold notes one line for each of them;
    // without, the pack is empty and a single line is noted with a null transition, which the
    // record shows as "-".
    event.Add([name](SceneController* controller, auto... transition) {
      (Note("event", name, controller, transition), ...);
      if constexpr (sizeof...(transition) == 0) Note("event", name, controller, nullptr);
      // Must come after the notes, because it marks the last line of the record with the state at
      // the moment of the event.
      if (Navigator().IsReady()) s_Calls->back() += " (ready)";
    });
  }
};

TEST_F(SceneNavigatorTest, ANavigationTellsEverybodyInOrder) {
  Start();
  // The first scene comes in without a transition. Taking the calls here also empties the record,
  // so the long list below starts with the navigation itself.
  EXPECT_THAT(TakeCalls(), ElementsAre("A WillIn A -", "A DidIn A -", "A on"));
  SceneNavigator& navigator = Navigator();
  Listen(navigator.OnWillNavigateToScene, "WillNavigate");
  Listen(navigator.OnDidNavigateToScene, "DidNavigate");
  Listen(navigator.OnSceneWillTransitionOut, "WillOut");
  Listen(navigator.OnSceneDidTransitionOut, "DidOut");
  Listen(navigator.OnSceneWillTransitionIn, "WillIn");
  Listen(navigator.OnSceneDidTransitionIn, "DidIn");
  TestController::s_OnCreated = [](TestController& controller) {
    // Says no the first time and yes the second, which is why "B ready?" stands twice in the
    // record. The count lives in the mutable lambda, so each controller would start its own.
    controller.Ready = [asked = 0]() mutable { return ++asked == 2; };
  };

  navigator.NavigateToScene(B, Make<TestTransition>("T"), Make<TestTransition>("T"), Make<TestIndicator>("I"),
                            true, true);
  EXPECT_TRUE(navigator.IsBusy());
  EXPECT_EQ(navigator.GetTargetScene(), B);
  RunUntilReady();
  // On "Will" the transition about to run hears first, then the other one, the indicator, the
  // controller and last the event; on "Did" the order is exactly reversed. A goes only after its
  // way out is complete, and B is asked whether it is ready before anything announces its way in.
  // The navigator is ready from the DidIn event on, so listeners may already act on it there.
  EXPECT_THAT(
      TakeCalls(),
      ElementsAre("TOut WillOut A TOut", "TIn WillOut A TOut", "I WillOut A TOut", "A WillOut A TOut",
                  "event WillOut A TOut", "TOut runs", "TOut ends", "event DidOut A TOut", "A DidOut A TOut",
                  "I DidOut A TOut", "TIn DidOut A TOut", "TOut DidOut A TOut", "A goes",
                  "event WillNavigate B -", "B on", "B ready?", "B ready?", "TIn WillIn B TIn",
                  "TOut WillIn B TIn", "I WillIn B TIn", "B WillIn B TIn", "event WillIn B TIn", "TIn runs",
                  "TIn ends", "event DidIn B TIn (ready)", "B DidIn B TIn", "I DidIn B TIn",
                  "TOut DidIn B TIn", "TIn DidIn B TIn", "event DidNavigate B - (ready)"));

  EXPECT_EQ(navigator.GetCurrentScene(), B);
  EXPECT_EQ(navigator.GetPreviousScene(), A);
  // Nothing that served the navigation may stay behind under the navigator.
  EXPECT_EQ(navigator.GetSceneObject().GetChildCount(), 0u);
  EXPECT_EQ(Find("A"), nullptr);
  EXPECT_EQ(&Scenes::GetActive(), Find("B")->GetSceneObject().GetScene());
  EXPECT_EQ(Scenes::All().size(), 1u);
  EXPECT_THAT(problems, IsEmpty());
}

// The two methods refuse alike but clean up differently. TryNavigateToScene returns false, reports
// nothing and leaves the transitions and the indicator to the caller; NavigateToScene destroys
// them and reports the refusal.
TEST_F(SceneNavigatorTest, RefusalsChangeNothing) {
  Start();
  struct Case {
    const char* Name;
    SceneReference Scene;
    bool IsBusy;
  };
  // The busy case must come last, since its navigation to B really happens and A would no longer
  // be the current scene. It asks for C, a scene that exists, so only the running navigation
  // stands in the way.
  for (const Case& c : {Case{"current", A, false}, Case{"none", {}, false},
                        Case{"unmapped", SceneReference("X"), false}, Case{"busy", C, true}}) {
    SCOPED_TRACE(c.Name);
    if (c.IsBusy) Navigator().NavigateToScene(B, nullptr, nullptr, nullptr, true, true);
    Ref<SceneTransition> out = Make<TestTransition>("Out"), in = Make<TestTransition>("In");
    Ref<LoadingIndicator> indicator = Make<TestIndicator>("Indicator");
    // Takes the method as a pointer, so that both are called with exactly the same arguments.
    auto navigateTo = [&](auto method) {
      return (Navigator().*method)(c.Scene, out.Get(), in.Get(), indicator.Get(), true, true);
    };
    EXPECT_FALSE(Navigator().CanNavigateToScene(c.Scene));
    EXPECT_FALSE(navigateTo(&SceneNavigator::TryNavigateToScene));
    EXPECT_FALSE(out->IsBeingDestroyed() || in->IsBeingDestroyed() || indicator->IsBeingDestroyed());
    EXPECT_THAT(problems, IsEmpty());

    navigateTo(&SceneNavigator::NavigateToScene);
    EXPECT_TRUE(out->IsBeingDestroyed() && in->IsBeingDestroyed() && indicator->IsBeingDestroyed());
    EXPECT_EQ(Navigator().IsBusy(), c.IsBusy);
    // While busy the target stays B, not the refused C; otherwise there is still no target.
    EXPECT_EQ(Navigator().GetTargetScene(), c.IsBusy ? B : SceneReference());
    // Lets the navigation of the busy case finish, so that the single message below also shows
    // that B arrived without complaint.
    RunUntilReady();
    EXPECT_THAT(
        std::exchange(problems, {}),
        ElementsAre("SceneNavigator : NavigateToScene \"" + c.Scene.GetScenePath() +
                    "\" aborted because it is the current scene or a navigation is already in progress."));
  }
  EXPECT_EQ(Navigator().GetCurrentScene(), B);
}

// The child is back on the old scene, and everything goes on from there.
TEST_F(SceneNavigatorTest, ASceneThatCannotBeShownLeadsBack) {
  AddScene("Missing", "");
  AddScene("Broken", R"({"Name": "Broken", "Components": [{"Type": "Nothing"}]})");
  AddScene("NoController", R"({"Name": "NoController"})");
  Start();
  // Moves on to B first, so that the current scene (B) and the previous one (A) differ and a wrong
  // step back in the history would show.
  Navigator().NavigateToScene(B, nullptr, nullptr, nullptr, true, true);
  RunUntilReady();

  struct Case {
    const char* Name;
    SceneReference Scene;
    void (*Spoil)();
    // Only a scene that fails after the old one's turn to go needs that one to be kept.
    bool UnloadCurrentScene = true;
  };
  // The first three scenes fail by themselves. The others start from the good scene C and are
  // spoiled before it loads, while it loads, or while it gets ready.
  for (const Case& c : {
           Case{"missing", SceneReference("Missing"), nullptr},
           Case{"broken", SceneReference("Broken"), nullptr},
           Case{"without a controller", SceneReference("NoController"), nullptr},
           Case{"cancelled", C, [] { Navigator().CancelSceneLoad(Navigator().GetTargetScene()); }},
           Case{"destroyed while it loads", C,
                [] {
                  // The hook serves one controller only, so it is set anew in each round.
                  TestController::s_OnCreated = [](TestController& next) { Destroy(&next.GetContent()); };
                }},
           Case{"destroyed while it gets ready", C,
                [] {
                  TestController::s_OnCreated = [](TestController& next) {
                    next.Ready = [&next] {
                      Destroy(&next.GetContent());
                      // Keeps the navigator waiting on a controller that is already being
                      // destroyed; it has to notice the loss instead of asking forever.
                      return false;
                    };
                  };
                },
                false},
       })
    for (bool fades : {false, true}) {
      SCOPED_TRACE(c.Name + std::string(fades ? ", fading" : ""));
      // Makes a new object at each call, because the way out and the way in each need a transition
      // of their own.
      auto make = [&]() -> SceneTransition* { return fades ? Make<FadeTransition>("Fade") : nullptr; };
      // Drops the earlier calls, so that B's WillIn and DidIn below can only come from its return.
      TakeCalls();
      Navigator().NavigateToScene(c.Scene, make(), make(), nullptr, c.UnloadCurrentScene, true);
      // Comes after the request, since cancelling reads the target scene, but before any frame
      // runs, so the hook still meets C's controller.
      if (c.Spoil) c.Spoil();
      RunUntilReady();
      // Looks for this one message among others, as a scene that cannot be loaded may bring
      // further complaints.
      EXPECT_THAT(std::exchange(problems, {}),
                  testing::Contains("SceneNavigator : Scene \"" + c.Scene.GetScenePath() +
                                    "\" was loaded but did not register with SceneNavigator."));
      EXPECT_EQ(Navigator().GetCurrentScene(), B);
      EXPECT_EQ(Navigator().GetPreviousScene(), A);
      EXPECT_TRUE(IsShown("B"));
      // B is told that it comes in again, like any scene that is shown. The name of the transition
      // is left open because it depends on whether the round fades.
      EXPECT_THAT(TakeCalls(), testing::IsSupersetOf({StartsWith("B WillIn B "), StartsWith("B DidIn B ")}));
      EXPECT_FALSE(Navigator().SceneIsLoaded(c.Scene));
      EXPECT_EQ(Navigator().GetSceneObject().GetChildCount(), 0u);
      EXPECT_EQ(Scenes::All().size(), 1u);
    }
  // C was spoiled in several rounds and must still load normally afterwards.
  Navigator().NavigateToScene(C, nullptr, nullptr, nullptr, true, true);
  RunUntilReady();
  EXPECT_TRUE(IsShown("C"));
}

// When the old scene was dropped already, nothing is left to show; but the app can still go on.
TEST_F(SceneNavigatorTest, ASceneThatEndsTooLateToGoBackDoesNotBlockTheNext) {
  Start();
  TestController::s_OnCreated = [](TestController& next) {
    next.Ready = [&next] {
      Destroy(&next.GetContent());
      return false;
    };
  };
  Navigator().NavigateToScene(B, nullptr, nullptr, nullptr, true, true);
  RunUntilReady();
  EXPECT_EQ(Navigator().GetCurrentScene(), SceneReference());
  // The hook is used up by the first B, so this time B loads and stays. A follows to show that the
  // history works again from an empty current scene.
  for (const SceneReference& next : {B, A}) {
    Navigator().NavigateToScene(next, nullptr, nullptr, nullptr, true, true);
    RunUntilReady();
    EXPECT_EQ(Navigator().GetCurrentScene(), next);
    EXPECT_TRUE(IsShown(next.GetGuid()));
  }
}

TEST_F(SceneNavigatorTest, WhatFailsInsideANavigationDoesNotStopIt) {
  class BrokenTransition final : public SceneTransition {
   public:
    // Has no co_await or co_return, so it is a plain function and throws at the call itself, not
    // when a task is resumed.
    FrameTask Run() override { throw std::runtime_error("run"); }
    void OnSceneWillTransitionOut(SceneController*, SceneTransition*) override {
      throw std::runtime_error("out");
    }
  };
  Start();
  TestController::s_OnCreated = [](TestController& next) {
    // The return type has to be written out: a body that only throws would give void, which does
    // not fit a question answered with a bool.
    next.Ready = []() -> bool { throw std::runtime_error("ready"); };
    next.When = "WillIn";
    next.Action = [] { throw std::runtime_error("in"); };
  };
  SceneTransition* out = Make<BrokenTransition>("Out");
  Navigator().NavigateToScene(B, out, Make<BrokenTransition>("In"), nullptr, true, true);
  RunUntilReady();
  EXPECT_TRUE(IsShown("B"));
  // In order of time: both transitions throw when told of the way out, the first one runs, B is
  // asked whether it is ready, B's controller throws on WillIn, and the second transition runs.
  // "ready" comes once, so a question that throws is not asked again.
  EXPECT_THAT(problems, ElementsAre(HasSubstr("out"), HasSubstr("out"), HasSubstr("run"), HasSubstr("ready"),
                                    HasSubstr("in"), HasSubstr("run")));
}

TEST_F(SceneNavigatorTest, TheNextNavigationMayStartAsSoonAsASceneHasComeIn) {
  Start();
  TestController::s_OnCreated = [this](TestController& next) {
    next.When = "DidIn";
    // Starts the second navigation from inside the first one's DidIn call, while the first still
    // has its last calls to make. Its clean-up must not touch the new navigation.
    next.Action = [this] {
      EXPECT_TRUE(Navigator().TryNavigateToScene(C, nullptr, nullptr, nullptr, true, true));
    };
  };
  Navigator().NavigateToScene(B, nullptr, nullptr, nullptr, true, true);
  // Waits for C itself, because being ready does not tell which of the two navigations has ended.
  RunUntil([] { return IsShown("C"); });
  RunUntilReady();
  EXPECT_EQ(Navigator().GetPreviousScene(), B);
  EXPECT_EQ(Navigator().GetSceneObject().GetChildCount(), 0u);
  EXPECT_EQ(Scenes::All().size(), 1u);
}

TEST_F(SceneNavigatorTest, ScenesLoadOneByOneAndWaitUnseen) {
  AddScene("D");
  Start();
  SceneNavigator& navigator = Navigator();
  const SceneReference D("D");
  std::vector<std::string> loaded;
  auto note = [&](TestController& controller) { loaded.push_back(controller.GetScene().GetGuid()); };
  // Runs frames until none of the three scenes is queued and no load is running, then hands over
  // the names in the order in which their controllers were made. The hook is set again whenever it
  // has been used up.
  auto load = [&] {
    while (navigator.SceneIsQueuedForLoading(B) || navigator.SceneIsQueuedForLoading(C) ||
           navigator.SceneIsQueuedForLoading(D) || navigator.GetLoadOperation()) {
      if (!*TestController::s_OnCreated) TestController::s_OnCreated = note;
      world.RunFrame(1.0 / 60);
    }
    return std::exchange(loaded, {});
  };
  navigator.LoadScene({});
  EXPECT_FALSE(navigator.SceneIsLoading({}));
  EXPECT_EQ(navigator.GetSceneLoadProgress({}), 0);
  EXPECT_FALSE(navigator.SceneIsQueuedForLoading({}));

  // A is loaded already and the second B is a repeat, so neither adds a load. C then moves to the
  // front and D is taken out, which leaves C, B.
  for (const SceneReference& scene : {A, B, B, C, D}) navigator.LoadScene(scene);
  navigator.LoadScene(C, true);
  navigator.CancelSceneLoad(D);
  EXPECT_THAT(load(), ElementsAre("C", "B"));
  EXPECT_EQ(navigator.GetSceneLoadProgress(B), 1);
  EXPECT_TRUE(Find("B") && !IsShown("B"));
  EXPECT_EQ(navigator.GetCurrentScene(), A);

  // The running load goes on first, then comes the one that is wanted now.
  navigator.UnloadScene(B);
  navigator.UnloadScene(C);
  // One frame starts B, while C and D still wait. The navigation to D then lets it pass C but does
  // not interrupt B, hence B, D, C.
  for (const SceneReference& scene : {B, C, D}) navigator.LoadScene(scene);
  world.RunFrame(1.0 / 60);
  EXPECT_TRUE(navigator.SceneIsLoading(B));
  EXPECT_FALSE(LoadHurry::IsOn());
  // Someone now waits for the scene, so the loads have to hurry until it is shown. The first false
  // keeps A loaded though no longer shown.
  navigator.NavigateToScene(D, nullptr, nullptr, nullptr, false, false);
  EXPECT_TRUE(LoadHurry::IsOn());
  EXPECT_THAT(load(), ElementsAre("B", "D", "C"));
  RunUntilReady();
  EXPECT_TRUE(IsShown("D") && !IsShown("A"));
  EXPECT_FALSE(LoadHurry::IsOn());
  EXPECT_EQ(&Scenes::GetActive(), Find("D")->GetSceneObject().GetScene());

  // A was kept.
  navigator.NavigateToScene(A, nullptr, nullptr, nullptr, true, true);
  // A needs no load, so its progress is complete at once and no new controller is made.
  EXPECT_EQ(navigator.GetTargetSceneLoadProgress(), 1);
  RunUntilReady();
  EXPECT_THAT(load(), IsEmpty());
  EXPECT_TRUE(IsShown("A") && !Find("D"));
}

TEST_F(SceneNavigatorTest, AControllerWithoutALoadBelongsToTheActiveScene) {
  Start();
  TestController* other = Make<TestController>("Other");
  // No load explains where this controller comes from, so it counts as part of A and takes the
  // place of A's own controller, with its content switched off.
  EXPECT_EQ(other->GetScene(), A);
  EXPECT_FALSE(other->GetContent().IsActive());
  EXPECT_EQ(Navigator().GetCurrentSceneController(), other);

  // Once the current scene is unloaded, the next one is shown at once.
  Navigator().UnloadScene(A);
  EXPECT_EQ(Navigator().GetCurrentScene(), SceneReference());
  // A plain load is enough here: with no current scene, B is shown instead of waiting unseen.
  Navigator().LoadScene(B);
  RunUntil([] { return IsShown("B"); });
  EXPECT_EQ(Navigator().GetCurrentScene(), B);
}

}  // namespace
