/*
 * Checks the order of calls within a world's frame, when new components join it, the clock, the
 * life of scenes and the end of a world. Recorders and the small systems here write into one
 * shared list of calls, and Frame returns what a single frame added to it. Through Add a recorder
 * gets an action for one named call, which lets a test create, move or keep objects in the middle
 * of a pass.
 */
#include "engine/frame/World.h"

#include <gmock/gmock.h>

#include "tests/RecordedLog.h"
#include "tests/engine/Recorder.h"

using namespace Engine;
using namespace Engine::Testing;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct RecordingSystem final : WorldSystem {
  void OnPhysicsStep() override { s_Calls->push_back("physics"); }
  void OnInput() override { s_Calls->push_back("input"); }
  void OnDraw() override { s_Calls->push_back("draw"); }
  void OnDeveloperGui() override { s_Calls->push_back("gui"); }
};

struct BrokenSystem final : WorldSystem {
  void OnDeveloperGui() override { throw std::runtime_error("broken"); }
};

// Waits before it writes, so starting it adds nothing to the list. It has no end of its own and
// runs until it is stopped or its component goes.
FrameTask Repeat(std::string name, Wait wait) {
  while (true) {
    co_await wait;
    s_Calls->push_back(name);
  }
}

// The action is a plain function pointer, so lambdas given here cannot capture. What they make is
// found again by name or through a static.
Recorder& Add(std::string name, std::string when = {}, void (*action)(Recorder&) = nullptr) {
  Recorder& recorder = SceneObject::Create(std::move(name)).AddComponent<Recorder>();
  recorder.When = std::move(when);
  recorder.Action = action;
  return recorder;
}

struct WorldTest : testing::Test {
  World world;

  std::vector<std::string> Frame(double step) {
    // Drops what was written between frames, such as the calls that come from Add itself. That is
    // why the lists below begin with "start A" and not with its creation.
    TakeCalls();
    world.RunFrame(step);
    return TakeCalls();
  }
};

TEST_F(WorldTest, AFrameHasItsOrderAlsoWhenAPassThrows) {
  RecordedLog log;
  // Its exception breaks out of the gui pass, yet "gui" from the other system and the later "end
  // task" are still expected, and the message goes to the log.
  world.GetSystem<BrokenSystem>();
  world.GetSystem<RecordingSystem>();
  Recorder& a = Add("A");
  // The tasks are started in another order than they run in: what they wait for decides their
  // place in the frame.
  a.StartTask(Repeat("end task", EndOfFrame()));
  a.StartTask(Repeat("task", NextFrame()));
  a.StartTask(Repeat("step task", NextPhysicsStep()));
  Recorder& b = Add("B");
  b.SetEnabled(false);
  // B is disabled and marked before the frame, so it gets no start or frame call. Its destruction
  // waits for its place between the late calls and drawing.
  Destroy(&b);
  EXPECT_THAT(Frame(0.05),
              ElementsAre("start A", "step A", "physics", "step task", "step A", "physics", "step task",
                          "input", "frame A", "task", "late A", "destroy B", "draw", "gui", "end task"));
  EXPECT_THAT(log.Take(), ElementsAre("broken"));
}

TEST_F(WorldTest, WhatComesDuringAPassStartsBeforeItsFirstCallAndWaitsForTheNextPass) {
  // B comes during the start pass and still gets its frame call. C comes during the frame pass, so
  // it is started at once but has its first call in the late pass.
  Add("A", "start", [](Recorder&) { Add("B", "frame", [](Recorder&) { Add("C"); }); });
  EXPECT_THAT(Frame(0), ElementsAre("start A", "create B", "enable B", "start B", "frame A", "frame B",
                                    "create C", "enable C", "start C", "late A", "late B", "late C"));
  EXPECT_THAT(Frame(0), ElementsAre("frame A", "frame B", "frame C", "late A", "late B", "late C"));
}

TEST_F(WorldTest, AStartWaitsWhileItsObjectIsOffAndComesOnce) {
  SceneObject& object = Add("A").GetSceneObject();
  object.SetActive(false);
  EXPECT_THAT(Frame(0), IsEmpty());
  object.SetActive(true);
  EXPECT_THAT(Frame(0), ElementsAre("start A", "frame A", "late A"));
  // Off and on again after the start: the second time must not bring another "start A".
  object.SetActive(false);
  object.SetActive(true);
  EXPECT_THAT(Frame(0), ElementsAre("frame A", "late A"));
}

TEST_F(WorldTest, GameTimeIsCappedAndScaledAndRealTimeIsNot) {
  Time::SetMaxFrameStep(0.25f);
  Time::SetTimeScale(2);
  Time::SetFixedStep(0.2f);
  // The 10 s are capped to 0.25 and then doubled to 0.5. Two physics steps of 0.2 fit into that,
  // which makes 0.4 and leaves 0.1 over.
  world.RunFrame(10);
  EXPECT_EQ(Time::GetFrameStep(), 0.5f);
  EXPECT_EQ(Time::GetRealTime(), 10);
  EXPECT_FLOAT_EQ(Time::GetPhysicsTime(), 0.4f);

  // Frames go on while time stands still.
  Add("A");
  Time::SetTimeScale(0);
  EXPECT_THAT(Frame(1), ElementsAre("start A", "frame A", "late A"));
  EXPECT_EQ(Time::GetTime(), 0.5f);
}

TEST_F(WorldTest, AFixedStepOfOneFrameGivesOneStepInEachFrame) {
  for (int rate : {30, 50, 60}) {
    // The step is a float and the frame length a double, so 1/30 is rounded differently in each.
    // Added up over many frames, such a difference could give a frame no step or two of them.
    Time::SetFixedStep(1.0f / static_cast<float>(rate));
    for (int frame = 0; frame < 20000; ++frame) {
      uint64_t before = world.GetClock().PhysicsStepCount;
      world.RunFrame(1.0 / rate);
      ASSERT_EQ(world.GetClock().PhysicsStepCount - before, 1u) << rate << " " << frame;
    }
  }
}

TEST_F(WorldTest, ANewObjectJoinsTheSceneOfItsMakerOrElseTheActiveOne) {
  Scene &other = Scenes::Create("Other"), &active = Scenes::Create("Active");
  Scenes::SetActive(other);
  Add("Maker", "frame", [](Recorder&) { SceneObject::Create("Made"); });
  // This maker was taken out of its scene, so "Free" falls to the active scene, while "Made"
  // follows its maker into Other although Active is the active one.
  Add("Kept", "frame", [](Recorder&) { SceneObject::Create("Free"); }).GetSceneObject().KeepAcrossScenes();
  Scenes::SetActive(active);
  world.RunFrame(0);
  EXPECT_EQ(FindSceneObject("Made")->GetScene(), &other);
  EXPECT_EQ(FindSceneObject("Free")->GetScene(), &active);
}

TEST_F(WorldTest, ASceneEndsWithItsRootWhereverThatWent) {
  Ref<Scene> scene = &Scenes::Create("Title");
  SceneObject& root = scene->AddRoot(Make<SceneObject>(), true);
  SceneObject& shelf = SceneObject::Create("Shelf");
  shelf.KeepAcrossScenes();
  root.SetParent(&shelf);
  // The scene is never closed here. Its root hangs below the shelf and is destroyed along with it,
  // and that alone has to end the scene.
  Destroy(&shelf);
  world.RunFrame(0);
  EXPECT_FALSE(scene);
}

TEST_F(WorldTest, TheTopOfATreeCannotFleeFromItsEndingScene) {
  Scene& scene = Scenes::GetActive();
  Ref<Recorder> first =
      &Add("A", "disable", [](Recorder& self) { self.GetSceneObject().KeepAcrossScenes(); });
  Add("B");
  world.RunFrame(0);
  // The scene does not end inside this call: both objects still get their frame and late calls,
  // then both are disabled before either is destroyed.
  Scenes::Close(scene);
  EXPECT_THAT(Frame(0), ElementsAre("frame A", "frame B", "late A", "late B", "disable A", "disable B",
                                    "destroy A", "destroy B"));
  EXPECT_FALSE(first);
}

// Asks the world for a system it does not have yet while its systems are being taken down. Word is
// read after that, to show that the addition left this object intact.
struct LastWord final : WorldSystem {
  std::string Word = std::string(100, 'a');
  ~LastWord() override {
    World::Current().GetSystem<RecordingSystem>();
    EXPECT_EQ(Word.size(), 100u);
  }
};

TEST(WorldEndTest, WhatIsMadeWhileTheWorldEndsGoesWithIt) {
  static Ref<SceneObject> s_late;
  {
    World world;
    world.GetSystem<LastWord>();
    Add("Manager", "destroy", [](Recorder&) { s_late = &SceneObject::Create("Late"); })
        .GetSceneObject()
        .KeepAcrossScenes();
  }
  // A Ref that was set differs from an empty one even when its object is gone. So the first check
  // proves that Late was made, and the second that it ended with the world.
  EXPECT_NE(s_late, Ref<SceneObject>());
  EXPECT_FALSE(s_late);
}

}  // namespace
