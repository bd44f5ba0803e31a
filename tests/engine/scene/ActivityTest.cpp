#include <gmock/gmock.h>

#include "engine/frame/World.h"
#include "engine/scene/Transform.h"
#include "tests/engine/Recorder.h"

using namespace Engine;
using namespace Engine::Testing;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct ActivityTest : testing::Test {
  World world;

  static Recorder& Add(SceneObject& object, std::string label = {}) {
    Recorder& recorder = object.AddComponent<Recorder>();
    recorder.Label = std::move(label);
    return recorder;
  }
  // An inactive tree: Body with two recorders, its child Arm, and Leg.
  SceneObject& MakeBody() {
    SceneObject& body = SceneObject::Create("Body");
    body.SetActive(false);
    Add(body, "B1");
    Add(body, "B2");
    Add(SceneObject::Create("Arm", &body));
    Add(SceneObject::Create("Leg", &body));
    TakeCalls();
    return body;
  }
};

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
  static bool sawLeg;
  Recorder& first = *body.GetComponent<Recorder>();
  first.When = "create";
  first.Action = [](Recorder& self) {
    sawLeg = self.GetSceneObject().FindChild("Leg")->IsActive() && FindSceneObject("Leg") &&
             FindComponent<Recorder>() == &self;
  };
  body.SetActive(true);
  EXPECT_TRUE(sawLeg);
}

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
    body.SetActive(true);
    EXPECT_THAT(TakeCalls(), ElementsAre("enable B1", "create B2", "enable B2", "create Arm", "enable Arm",
                                         "create Leg", "enable Leg"));
  }
}

TEST_F(ActivityTest, ADisabledComponentIsCreatedButNeitherEnabledNorStarted) {
  SceneObject& body = MakeBody();
  body.FindChild("Arm")->GetComponent<Recorder>()->SetEnabled(false);
  Destroy(body.FindChild("Leg"));
  Destroy(body.GetComponents<Recorder>()[1]);
  world.RunFrame(0.001);
  body.SetActive(true);
  EXPECT_THAT(TakeCalls(), ElementsAre("create B1", "enable B1", "create Arm"));
  world.RunFrame(0.001);
  EXPECT_THAT(TakeCalls(), ElementsAre("start B1", "frame B1", "late B1"));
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
    self.GetSceneObject().SetSiblingIndex(2);
    above->FindChild("Leg")->SetParent(nullptr);
  };
  body.SetActive(true);
  // Each is created and enabled exactly once, whatever moved meanwhile.
  EXPECT_THAT(TakeCalls(), testing::UnorderedElementsAre("create B1", "enable B1", "create B2", "enable B2",
                                                         "create Arm", "enable Arm", "create Tail",
                                                         "enable Tail", "create Leg", "enable Leg"));
}

TEST_F(ActivityTest, DestructionWaitsForTheEndOfTheFrame) {
  SceneObject& body = MakeBody();
  body.SetActive(true);
  Ref<SceneObject> arm = body.FindChild("Arm");
  Ref<Recorder> leg = body.FindChild("Leg")->GetComponent<Recorder>();
  Recorder& first = *body.GetComponent<Recorder>();
  first.When = "frame";
  first.Action = [](Recorder& self) { Destroy(&self.GetSceneObject()); };
  world.RunFrame(0.001);
  std::vector<std::string> calls = TakeCalls();
  calls.erase(calls.begin(), std::ranges::find(calls, "late Leg") + 1);
  EXPECT_THAT(calls, ElementsAre("disable B1", "disable B2", "disable Arm", "disable Leg", "destroy B1",
                                 "destroy B2", "destroy Arm", "destroy Leg"));
  EXPECT_FALSE(arm);
  EXPECT_FALSE(leg);
}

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
  EXPECT_EQ(body.GetComponentsInChildren<Recorder>().size(), 3u);
}

TEST_F(ActivityTest, QuitTellsPauseFirstAndSilencesWhatComesLater) {
  Add(SceneObject::Create("Piece"));
  TakeCalls();
  world.Quit();
  EXPECT_THAT(TakeCalls(), ElementsAre("pause Piece", "quit Piece"));
  Add(SceneObject::Create("Late"));
  EXPECT_THAT(TakeCalls(), IsEmpty());
}

TEST_F(ActivityTest, NoFrameRunsWhilePaused) {
  Add(SceneObject::Create("Piece"));
  world.RunFrame(0.001);
  TakeCalls();
  world.SetPaused(false);
  world.SetPaused(true);
  world.SetPaused(true);
  world.RunFrame(0.1);
  world.SetPaused(false);
  EXPECT_THAT(TakeCalls(), ElementsAre("pause Piece", "resume Piece"));
}

TEST_F(ActivityTest, AnExceptionEndsOnlyItsOwnCallback) {
  SceneObject& object = SceneObject::Create("Piece");
  Recorder& broken = Add(object, "Broken");
  Add(object, "Sound");
  broken.When = "frame";
  broken.Action = [](Recorder& self) { Ref<Recorder>()->SetName(self.GetName()); };
  TakeCalls();
  world.RunFrame(0.001);
  EXPECT_THAT(TakeCalls(), ElementsAre("start Broken", "start Sound", "frame Broken", "frame Sound",
                                       "late Broken", "late Sound"));
}

}  // namespace
