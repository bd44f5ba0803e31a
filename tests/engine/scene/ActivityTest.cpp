/*
 * Switches, moves and destroys small trees of objects and checks which callbacks their components
 * get, and in what order. Recorders write a line such as "enable Arm" for a callback, and
 * TakeCalls hands over the lines so far and empties the list, so a test calls it first to drop
 * what its setup caused. A recorder can also run an Action inside the callback named by When,
 * which is how changes in the middle of a pass are tried. Activity changes take effect inside the
 * call, while start, frame and late callbacks and the real end of destroyed objects need
 * World::RunFrame.
 */
#include <gmock/gmock.h>

#include "engine/frame/World.h"
#include "engine/scene/Transform.h"
#include "tests/RecordedLog.h"
#include "tests/engine/Recorder.h"

using namespace Engine;
using namespace Engine::Testing;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Comes before the other recorders in each pass of a frame.
class EarlyRecorder : public Recorder {
 public:
  static constexpr int CallbackOrder = -1;
};

// The test framework makes a new fixture for each test, so each one has its own world and no
// objects are left over from the one before.
struct ActivityTest : testing::Test {
  World world;

  // Without a label the lines carry the name of the object, as in "create Arm".
  static Recorder& Add(SceneObject& object, std::string label = {}) {
    Recorder& recorder = object.AddComponent<Recorder>();
    recorder.Label = std::move(label);
    return recorder;
  }
  // An inactive tree: Body with two recorders, its child Arm, and Leg.
  SceneObject& MakeBody() {
    SceneObject& body = SceneObject::Create("Body");
    // Switched off before the recorders are added, so that none of them is created until a test
    // switches the tree on.
    body.SetActive(false);
    Add(body, "B1");
    Add(body, "B2");
    Add(SceneObject::Create("Arm", &body));
    Add(SceneObject::Create("Leg", &body));
    TakeCalls();
    return body;
  }
};

// A component is created and enabled before the next one has its turn, and an object's own
// components come before its children. Creation happens once: switching on again only enables.
TEST_F(ActivityTest, SwitchingATreeRunsAllCallbacksInsideTheCallParentsFirst) {
  SceneObject& body = MakeBody();
  body.SetActive(true);
  EXPECT_THAT(TakeCalls(), ElementsAre("create B1", "enable B1", "create B2", "enable B2", "create Arm",
                                       "enable Arm", "create Leg", "enable Leg"));
  body.SetActive(false);
  EXPECT_THAT(TakeCalls(), ElementsAre("disable B1", "disable B2", "disable Arm", "disable Leg"));
  body.SetActive(true);
  EXPECT_THAT(TakeCalls(), ElementsAre("enable B1", "enable B2", "enable Arm", "enable Leg"));
}

TEST_F(ActivityTest, TheWholeTreeReadsAsActiveInTheFirstCallback) {
  SceneObject& body = MakeBody();
  // The action captures nothing, so its result leaves through a static variable. Other tests here
  // do the same.
  static bool sawLeg;
  Recorder& first = *body.GetComponent<Recorder>();
  first.When = "create";
  first.Action = [](Recorder& self) {
    // Leg has had no callback yet at this point, but it must already count as active and be found
    // by name. So the state of the tree is settled before the first callback runs.
    sawLeg = self.GetSceneObject().FindChild("Leg")->IsActive() && FindSceneObject("Leg") &&
             FindComponent<Recorder>() == &self;
  };
  body.SetActive(true);
  EXPECT_TRUE(sawLeg);
}

// Switching off during "create" leaves B1 created but never enabled, so no "disable" may follow.
// During "enable" it is already on and gets its "disable" at once. In both cases B2 and the
// children hear nothing.
TEST_F(ActivityTest, AComponentThatSwitchesItsObjectOffStopsWhatWouldFollow) {
  for (const char* callback : {"create", "enable"}) {
    SceneObject& body = MakeBody();
    Recorder& first = *body.GetComponent<Recorder>();
    first.When = callback;
    first.Action = [](Recorder& self) { self.GetSceneObject().SetActive(false); };
    body.SetActive(true);
    if (std::string(callback) == "create")
      EXPECT_THAT(TakeCalls(), ElementsAre("create B1"));
    else
      EXPECT_THAT(TakeCalls(), ElementsAre("create B1", "enable B1", "disable B1"));
    // The action has been used up, so the pass now runs through. B1 is only enabled, while the
    // rest, which was never reached, is created as well.
    body.SetActive(true);
    EXPECT_THAT(TakeCalls(), ElementsAre("enable B1", "create B2", "enable B2", "create Arm", "enable Arm",
                                         "create Leg", "enable Leg"));
  }
}

TEST_F(ActivityTest, WhatIsSwitchedOffBeforeItsTurnKeepsItsPlaceInTheOrder) {
  SceneObject& body = MakeBody();
  Recorder& first = *body.GetComponent<Recorder>();
  first.When = "create";
  first.Action = [](Recorder& self) {
    // An object that is off when its turn comes gets nothing at all, while a component that is
    // merely disabled is still created. Hence "create Leg" is the only line for the two.
    self.GetSceneObject().FindChild("Arm")->SetActive(false);
    self.GetSceneObject().FindChild("Leg")->GetComponent<Recorder>()->SetEnabled(false);
  };
  body.SetActive(true);
  EXPECT_THAT(TakeCalls(), ElementsAre("create B1", "enable B1", "create B2", "enable B2", "create Leg"));
}

TEST_F(ActivityTest, ADisabledComponentIsCreatedButNeitherEnabledNorStarted) {
  SceneObject& body = MakeBody();
  body.FindChild("Arm")->GetComponent<Recorder>()->SetEnabled(false);
  Destroy(body.FindChild("Leg"));
  Destroy(body.GetComponents<Recorder>()[1]);
  // Carries out both destructions while the tree is still off. What was never created gets no
  // "disable" or "destroy" either, as the next list shows.
  world.RunFrame(0.001);
  body.SetActive(true);
  EXPECT_THAT(TakeCalls(), ElementsAre("create B1", "enable B1", "create Arm"));
  world.RunFrame(0.001);
  EXPECT_THAT(TakeCalls(), ElementsAre("start B1", "frame B1", "late B1"));
  // Enabling acts at once, but the first "start" would have to wait for a frame.
  body.FindChild("Arm")->GetComponent<Recorder>()->SetEnabled(true);
  EXPECT_THAT(TakeCalls(), ElementsAre("enable Arm"));
}

TEST_F(ActivityTest, MovingBetweenParentsSwitchesOnlyWhenActivityChanges) {
  SceneObject& shown = SceneObject::Create("Shown");
  SceneObject& pool = SceneObject::Create("Pool");
  SceneObject& piece = SceneObject::Create("Piece", &shown);
  Add(piece);
  pool.SetActive(false);
  TakeCalls();
  piece.SetParent(&pool);
  EXPECT_THAT(TakeCalls(), ElementsAre("disable Piece"));
  piece.SetParent(&shown);
  EXPECT_THAT(TakeCalls(), ElementsAre("enable Piece"));
  // From one active place to another nothing changes for the component, so neither this move nor
  // keeping the object across scenes may be heard.
  piece.SetParent(nullptr);
  piece.KeepAcrossScenes();
  EXPECT_THAT(TakeCalls(), IsEmpty());
}

TEST_F(ActivityTest, ACallbackMayAddMoveAndSwitchObjects) {
  SceneObject& body = MakeBody();
  Recorder& arm = *body.FindChild("Arm")->GetComponent<Recorder>();
  arm.When = "create";
  arm.Action = [](Recorder& self) {
    SceneObject* above = self.GetSceneObject().GetParent();
    SceneObject::Create("Tail", above).AddComponent<Recorder>();
    // The children were Arm, Leg and Tail, so index 2 puts Arm last while the pass is standing on
    // it. Leg then leaves the tree before its turn, and still must not be forgotten.
    self.GetSceneObject().SetSiblingIndex(2);
    above->FindChild("Leg")->SetParent(nullptr);
  };
  body.SetActive(true);
  // Each is created and enabled exactly once, whatever moved meanwhile.
  EXPECT_THAT(TakeCalls(), testing::UnorderedElementsAre("create B1", "enable B1", "create B2", "enable B2",
                                                         "create Arm", "enable Arm", "create Tail",
                                                         "enable Tail", "create Leg", "enable Leg"));
}

TEST_F(ActivityTest, APartThatMovesBeforeItsTurnIsCreatedInItsNewPlace) {
  SceneObject& done = SceneObject::Create("Done");
  static SceneObject* s_done;
  s_done = &done;
  SceneObject& body = MakeBody();
  Recorder& first = *body.GetComponent<Recorder>();
  first.When = "create";
  first.Action = [](Recorder& self) {
    SceneObject* arm = self.GetSceneObject().FindChild("Arm");
    // Arm was to come before Leg, but now lies below it and therefore follows it.
    arm->SetParent(self.GetSceneObject().FindChild("Leg"));
    // Ear starts in an active tree and moves into a part that is still waiting. It has no
    // recorder, so it must pass without a trace.
    SceneObject::Create("Ear", s_done).SetParent(arm);
  };
  body.SetActive(true);
  EXPECT_THAT(TakeCalls(), ElementsAre("create B1", "enable B1", "create B2", "enable B2", "create Leg",
                                       "enable Leg", "create Arm", "enable Arm"));

  SceneObject& other = MakeBody();
  Recorder& second = *other.GetComponent<Recorder>();
  second.When = "create";
  // Here Arm leaves for a tree that is active already and takes no part in this switch. It must
  // still be created, after what stayed behind.
  second.Action = [](Recorder& self) { self.GetSceneObject().FindChild("Arm")->SetParent(s_done); };
  other.SetActive(true);
  EXPECT_THAT(TakeCalls(), ElementsAre("create B1", "enable B1", "create B2", "enable B2", "create Leg",
                                       "enable Leg", "create Arm", "enable Arm"));
}

TEST_F(ActivityTest, ALowerOrderComesFirstAlsoWhenItIsAddedDuringThePass) {
  SceneObject& object = SceneObject::Create("Piece");
  Recorder& late = Add(object, "Late");
  late.When = "frame";
  // Adds a component whose turn would have come before the one that is running now. It may not
  // upset the current pass, and takes its proper place in the next frame.
  late.Action = [](Recorder& self) { self.GetSceneObject().AddComponent<EarlyRecorder>().Label = "Early1"; };
  world.RunFrame(0.001);
  Recorder& second = object.AddComponent<EarlyRecorder>();
  second.Label = "Early2";
  TakeCalls();
  world.RunFrame(0.001);
  // Early1 was started in the frame that added it, so only Early2 starts here. Between equal
  // orders the one added first goes first, and both precede Late although that is the oldest.
  EXPECT_THAT(TakeCalls(), ElementsAre("start Early2", "frame Early1", "frame Early2", "frame Late",
                                       "late Early1", "late Early2", "late Late"));
  // Takes one out of the middle of the early ones and adds to both groups, with Last before
  // Early3. The lower order must win over the time of adding in the start callbacks too.
  second.SetEnabled(false);
  Add(object, "Last");
  object.AddComponent<EarlyRecorder>().Label = "Early3";
  TakeCalls();
  world.RunFrame(0.001);
  EXPECT_THAT(TakeCalls(),
              ElementsAre("start Early3", "start Last", "frame Early1", "frame Early3", "frame Late",
                          "frame Last", "late Early1", "late Early3", "late Late", "late Last"));
}

TEST_F(ActivityTest, DestructionWaitsForTheEndOfTheFrame) {
  SceneObject& body = MakeBody();
  body.SetActive(true);
  Ref<SceneObject> arm = body.FindChild("Arm");
  Ref<Recorder> leg = body.FindChild("Leg")->GetComponent<Recorder>();
  Recorder& first = *body.GetComponent<Recorder>();
  first.When = "frame";
  // The object is destroyed in its first frame callback, and the frame still goes on for the whole
  // tree.
  first.Action = [](Recorder& self) { Destroy(&self.GetSceneObject()); };
  world.RunFrame(0.001);
  std::vector<std::string> calls = TakeCalls();
  // Cuts off all up to and including "late Leg". This relies on that line being there, and so
  // shows that even the last child finished the frame. What remains is the destruction: the whole
  // tree is disabled before the first "destroy".
  calls.erase(calls.begin(), std::ranges::find(calls, "late Leg") + 1);
  EXPECT_THAT(calls, ElementsAre("disable B1", "disable B2", "disable Arm", "disable Leg", "destroy B1",
                                 "destroy B2", "destroy Arm", "destroy Leg"));
  EXPECT_FALSE(arm);
  EXPECT_FALSE(leg);
}

TEST_F(ActivityTest, ADisableCallbackMaySaveAPartADestroyCallbackMayNot) {
  for (const char* callback : {"disable", "destroy"}) {
    SceneObject& body = MakeBody();
    body.SetActive(true);
    Ref<SceneObject> arm = body.FindChild("Arm"), leg = body.FindChild("Leg");
    Recorder& first = *body.GetComponent<Recorder>();
    first.When = callback;
    first.Action = [](Recorder& self) { self.GetSceneObject().FindChild("Arm")->SetParent(nullptr); };
    Destroy(&body);
    TakeCalls();
    world.RunFrame(0);
    // Arm's own lines differ between the two cases, so only those of the others are asked for.
    EXPECT_THAT(TakeCalls(), testing::IsSupersetOf({"destroy B1", "destroy B2", "destroy Leg"}));
    // Moved out during "disable", Arm lives on. During "destroy" its fate is settled and the move
    // comes too late.
    EXPECT_EQ(static_cast<bool>(arm), callback == std::string("disable"));
    EXPECT_FALSE(leg);
  }
}

TEST_F(ActivityTest, NothingGoesWhileACallbackRuns) {
  SceneObject& body = MakeBody();
  body.SetActive(true);
  static Ref<SceneObject> s_leg;
  s_leg = body.FindChild("Leg");
  static bool s_wasAlive;
  Recorder& arm = *body.FindChild("Arm")->GetComponent<Recorder>();
  arm.When = "frame";
  arm.Action = [](Recorder&) {
    Destroy(s_leg.Get());
    // Runs the queue by hand from inside a callback. The leg must outlast this call, as code
    // further up may still be using it, and goes when the frame is over.
    World::Current().GetDestroyQueue().Run(World::Current());
    s_wasAlive = static_cast<bool>(s_leg);
  };
  world.RunFrame(0);
  EXPECT_TRUE(s_wasAlive);
  EXPECT_FALSE(s_leg);
}

TEST_F(ActivityTest, ATransformStaysAsLongAsItsObject) {
  SceneObject& object = SceneObject::Create("Piece");
  // The object keeps its transform: this request has no effect, even after a frame.
  Destroy(&object.GetTransform());
  world.RunFrame(0);
  EXPECT_EQ(object.GetComponent("Engine.Transform"), &object.GetTransform());
}

// Destroying takes an object out of searches by name and type at once, but its memory stays until
// the queue has run. Whoever holds a pointer can still read its place and state.
TEST_F(ActivityTest, ADestroyedObjectIsReadableButNoLongerFound) {
  SceneObject& body = MakeBody();
  body.SetActive(true);
  SceneObject* arm = body.FindChild("Arm");
  Destroy(arm);
  EXPECT_EQ(arm->GetSiblingIndex(), 0u);
  EXPECT_TRUE(arm->IsActive());
  EXPECT_TRUE(arm->GetComponent<Recorder>()->IsBeingDestroyed());
  EXPECT_EQ(body.FindChild("Arm"), nullptr);
  EXPECT_EQ(FindSceneObject("Arm"), nullptr);
  // The tree had four recorders, and the one on Arm no longer counts.
  EXPECT_EQ(body.GetComponentsInChildren<Recorder>().size(), 3u);
}

TEST_F(ActivityTest, QuitTellsPauseFirstAndSilencesWhatComesLater) {
  Add(SceneObject::Create("Piece"));
  TakeCalls();
  world.Quit();
  EXPECT_THAT(TakeCalls(), ElementsAre("pause Piece", "quit Piece"));
  // After quitting, a new component is still added but gets no callback, not even "create".
  Add(SceneObject::Create("Late"));
  EXPECT_THAT(TakeCalls(), IsEmpty());
}

TEST_F(ActivityTest, NoFrameRunsWhilePaused) {
  Add(SceneObject::Create("Piece"));
  world.RunFrame(0.001);
  TakeCalls();
  // The world is not paused yet, so this does nothing, and neither does the second SetPaused(true)
  // below. Only real changes are told.
  world.SetPaused(false);
  world.SetPaused(true);
  world.SetPaused(true);
  EXPECT_THROW(world.RunFrame(0.1), std::logic_error);
  world.SetPaused(false);
  EXPECT_THAT(TakeCalls(), ElementsAre("pause Piece", "resume Piece"));
}

TEST_F(ActivityTest, AnExceptionEndsOnlyItsOwnCallback) {
  RecordedLog log;
  SceneObject& object = SceneObject::Create("Piece");
  Recorder& broken = Add(object, "Broken");
  Add(object, "Sound");
  broken.When = "frame";
  // Using an empty reference throws. The error must end up in the log with the name of the object,
  // while the other recorder, and later "late Broken", run as usual.
  broken.Action = [](Recorder& self) { Ref<Recorder>()->SetName(self.GetName()); };
  TakeCalls();
  world.RunFrame(0.001);
  EXPECT_THAT(TakeCalls(), ElementsAre("start Broken", "start Sound", "frame Broken", "frame Sound",
                                       "late Broken", "late Sound"));
  EXPECT_THAT(log.Take(), ElementsAre(testing::MatchesRegex("Missing reference: .*Recorder.* \\[Piece\\]")));
}

}  // namespace
