/*
 * Checks tasks that are started under a key, so that a second start is dropped while the first
 * still runs. The routines of Host write into Steps when they get somewhere, and Frame lets one
 * frame pass and takes the list away, so each expectation shows what ran and in which order. A
 * routine starts running inside StartTask, up to its first wait, so some steps appear before any
 * frame. The last test is about the search for components in children.
 */
#include "utils/components/FrameTaskHelper.h"

#include <gmock/gmock.h>

#include "engine/frame/World.h"
#include "engine/scene/Component.h"
#include "utils/components/ComponentExtensions.h"

using namespace Engine;
using namespace KippoUtils;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Host : public Component {
 public:
  FrameTaskHelper Tasks{*this};
  std::vector<std::string> Steps;

  // The name is taken by value because the routine outlives the call: a reference to the caller's
  // temporary string would dangle after the first wait. With 0 frames it finishes without waiting.
  FrameTask Count(std::string name, int frames) {
    for (int i = 0; i < frames; ++i) co_await NextFrame();
    Steps.push_back(name);
  }
  // Shows when a handle counts as finished, whether its task ended or was stopped.
  FrameTask Follow(TaskHandle task) {
    co_await task;
    Steps.push_back("follower");
  }
  FrameTask StopOwnKey() {
    Tasks.StopTask("A");
    Steps.push_back(Tasks.IsRunningTask("A") ? "running" : "stopped");
    co_await NextFrame();
    Steps.push_back("ran on");
  }
  FrameTask StartOthers() {
    // The outer routine holds the key already during its first step, so this start is dropped and
    // the handle below belongs to the outer routine.
    Tasks.StartTask("A", Count("dropped", 0));
    StartTask(Follow(Tasks.WaitForTask("A")));
    co_await NextFrame();
    Steps.push_back("starter");
  }
};

struct FrameTaskHelperTest : testing::Test {
  World world;
  SceneObject& object = SceneObject::Create("Host");
  Host& host = object.AddComponent<Host>();
  FrameTaskHelper& tasks = host.Tasks;

  std::vector<std::string> Frame() {
    world.RunFrame(0.01);
    // Includes what was noted since the last call, also before this frame, and leaves the list
    // empty.
    return std::exchange(host.Steps, {});
  }
  std::vector<FrameTask> Three() {
    std::vector<FrameTask> routines;
    for (int i = 1; i < 4; ++i) routines.push_back(host.Count(std::to_string(i), i));
    return routines;
  }
};

TEST_F(FrameTaskHelperTest, AKeyRunsOnceAtATime) {
  tasks.StartTask("A", host.Count("first", 2));
  // The key is taken, so "second" does not run and the handle returned is that of "first". That is
  // why the follower comes right after "first".
  host.StartTask(host.Follow(tasks.StartTask("A", host.Count("second", 0))));
  EXPECT_THAT(Frame(), IsEmpty());
  EXPECT_TRUE(tasks.IsRunningTask("A"));
  EXPECT_THAT(Frame(), ElementsAre("first", "follower"));
  EXPECT_FALSE(tasks.IsRunningTask("A"));
  EXPECT_FALSE(tasks.WaitForTask("A").IsRunning());
}

TEST_F(FrameTaskHelperTest, AKeyRunsAtLeastUntilTheNextFrame) {
  tasks.StartTask("A", host.Count("done", 0));
  // An empty list of routines holds its key until the next frame as well, just like a routine that
  // finishes at once.
  tasks.StartTask("B", std::vector<FrameTask>());
  EXPECT_THAT(host.Steps, ElementsAre("done"));
  EXPECT_TRUE(tasks.IsRunningTask("A"));
  EXPECT_TRUE(tasks.IsRunningTask("B"));
  Frame();
  EXPECT_FALSE(tasks.IsRunningTask("A"));
  EXPECT_FALSE(tasks.IsRunningTask("B"));
}

TEST_F(FrameTaskHelperTest, SeveralRoutinesEndWithTheLast) {
  host.StartTask(host.Follow(tasks.StartTask("A", Three())));
  EXPECT_THAT(Frame(), ElementsAre("1"));
  EXPECT_THAT(Frame(), ElementsAre("2"));
  EXPECT_TRUE(tasks.IsRunningTask("A"));
  // The routines last 1, 2 and 3 frames. The handle waits for the longest.
  EXPECT_THAT(Frame(), ElementsAre("3", "follower"));
}

TEST_F(FrameTaskHelperTest, StoppingAKeyStopsAllItsRoutines) {
  TaskHandle waiter = tasks.StartTask("A", Three());
  tasks.StartTask("B", host.Count("B", 1));
  tasks.StartTask("C", host.Count("C", 1));
  host.StartTask(host.Follow(waiter));
  tasks.StopAllTasksExcept("B");
  EXPECT_FALSE(tasks.IsRunningTask("A"));
  EXPECT_TRUE(tasks.IsRunningTask("B"));
  tasks.StartTask("C", host.Count("C anew", 0));
  // "C anew" was noted at its start, before the frame, so the key was free at once. The follower
  // goes on although its task was stopped, and of the stopped routines nothing appears.
  EXPECT_THAT(Frame(), ElementsAre("C anew", "follower", "B"));
  EXPECT_THAT(Frame(), IsEmpty());
  tasks.StartTask("B", host.Count("B", 1));
  tasks.StopAllTasks();
  EXPECT_THAT(Frame(), IsEmpty());
}

TEST_F(FrameTaskHelperTest, AKeyIsFreeAgainAfterTheEngineEndedItsTasks) {
  tasks.StartTask("A", host.Count("lost", 5));
  object.SetActive(false);
  EXPECT_FALSE(tasks.IsRunningTask("A"));
  // Nothing can start on an inactive object, and it must not block the key either.
  tasks.StartTask("A", host.Count("refused", 0));
  object.SetActive(true);
  tasks.StartTask("A", host.Count("new", 1));
  // "refused" needs no frame and would have been noted at once if its first step had run.
  EXPECT_THAT(Frame(), ElementsAre("new"));
}

TEST_F(FrameTaskHelperTest, TheFirstStepMayUseItsOwnKey) {
  tasks.StartTask("A", host.StopOwnKey());
  EXPECT_FALSE(tasks.IsRunningTask("A"));
  // Stopping its own key frees the key but does not end the routine, which still goes on after its
  // wait.
  EXPECT_THAT(Frame(), ElementsAre("stopped", "ran on"));

  tasks.StartTask("A", host.StartOthers());
  EXPECT_THAT(Frame(), ElementsAre("starter", "follower"));
}

struct Eye : Component {};

TEST_F(FrameTaskHelperTest, BreadthFirstFindsTheNearerComponent) {
  SceneObject& arm = SceneObject::Create("Arm", &object);
  Eye& deep = SceneObject::Create("Hand", &arm).AddComponent<Eye>();
  Eye& near = SceneObject::Create("Head", &object).AddComponent<Eye>();
  auto find = [&](bool includeInactive) {
    // The last argument asks for breadth first.
    return ComponentExtensions::GetComponentInChildren<Eye>(host, includeInactive, true);
  };
  // Depth first goes down the arm, which was created before the head, and so finds the hand two
  // levels below.
  EXPECT_EQ(ComponentExtensions::GetComponentInChildren<Eye>(host), &deep);
  EXPECT_EQ(find(false), &near);
  near.GetSceneObject().SetActive(false);
  EXPECT_EQ(find(false), &deep);
  EXPECT_EQ(find(true), &near);
  arm.SetActive(false);
  // The hand itself was not switched off, but its parent was, and that is enough to skip it.
  EXPECT_EQ(find(false), nullptr);
}

}  // namespace
