/*
 * Checks when the coroutine tasks of components start, go on and end. The coroutines of Worker
 * append what they do to the shared list s_Steps; Frame runs one world frame and takes the list,
 * so that an expectation shows just the steps since the last take. A step that appears before any
 * frame ran was made inside StartTask or StopTask.
 */
#include "engine/frame/FrameTask.h"

#include <gmock/gmock.h>

#include "engine/core/Callback.h"
#include "engine/frame/World.h"
#include "engine/scene/Component.h"

using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// A request that counts how often it is asked. OnAsked is called before Done is read, so a test
// can step in while the question is still being answered.
struct Answer : Awaitable {
  bool IsDone() override {
    ++Asked;
    OnAsked();
    return Done;
  }
  bool Done = false;
  int Asked = 0;
  Callback<void()> OnAsked;
};

std::vector<std::string> s_Steps;

// Notes when what a task holds is released.
struct Held {
  ~Held() { s_Steps.push_back("released"); }
};

class Worker : public Component {
 public:
  // Writes a number before each wait and "end" after the last: "a" with 2 times gives a0 in the
  // start, a1 after one wait and "a end" after two. The parameters are taken by value because the
  // coroutine goes on long after the call that made it has returned.
  FrameTask Count(std::string name, Wait wait, int times) {
    for (int i = 0; i < times; ++i) {
      s_Steps.push_back(name + std::to_string(i));
      co_await wait;
    }
    s_Steps.push_back(name + " end");
  }
  FrameTask Follow(TaskHandle other) {
    co_await other;
    s_Steps.push_back("follower");
  }
  // The answer is held by reference and has to live until the task is over.
  FrameTask Ask(Answer& answer) {
    co_await Until(answer);
    s_Steps.push_back("answered");
  }
  FrameTask Hold() {
    Held held;
    co_await Seconds(100);
  }
  FrameTask StopSelf() {
    Held held;
    // The task is running at this moment, so its frame cannot be destroyed yet. It goes on to the
    // next co_await, where it ends and releases Held.
    StopAllTasks();
    s_Steps.push_back("runs on");
    co_await NextFrame();
    s_Steps.push_back("never");
  }
  FrameTask StopSelfLater() {
    co_await NextFrame();
    // Own has to be set between the start and the next frame, since the handle only exists once
    // StartTask has returned.
    StopTask(Own);
    co_await NextFrame();
  }
  // Holds something that stops the task when it is released.
  FrameTask HoldItsOwnEnd() {
    struct End {
      Worker& Of;
      ~End() {
        s_Steps.push_back("released");
        // This runs while the task is already being taken down, so the same task is stopped again
        // from inside its first stop.
        Of.StopTask(Of.Own);
      }
    } end{*this};
    co_await Seconds(100);
  }
  TaskHandle Own;

  FrameTask Fail() {
    // The wait moves the exception out of StartTask into a frame, when somebody can already be
    // waiting for the task.
    co_await NextFrame();
    throw std::runtime_error("broken");
  }
};

struct FrameTaskTest : testing::Test {
  // Declared first, because the object and the worker below are made in this world.
  World world;
  SceneObject& object = SceneObject::Create("Worker");
  Worker& worker = object.AddComponent<Worker>();

  FrameTaskTest() { s_Steps.clear(); }
  static std::vector<std::string> Take() { return std::exchange(s_Steps, {}); }
  std::vector<std::string> Frame(double step = 0.1) {
    world.RunFrame(step);
    return Take();
  }
};

TEST_F(FrameTaskTest, TheFirstStepRunsInsideTheStart) {
  TaskHandle task = worker.StartTask(worker.Count("a", NextFrame(), 2));
  EXPECT_THAT(Take(), ElementsAre("a0"));
  EXPECT_THAT(Frame(), ElementsAre("a1"));
  EXPECT_TRUE(task.IsRunning());
  EXPECT_THAT(Frame(), ElementsAre("a end"));
  EXPECT_FALSE(task.IsRunning());
}

TEST_F(FrameTaskTest, WaitsEndWhenTheyShould) {
  worker.StartTask(worker.Count("s", Seconds(0.3f), 1));
  worker.StartTask(worker.Count("e", EndOfFrame(), 1));
  worker.StartTask(worker.Count("p", NextPhysicsStep(), 1));
  Take();
  // With frames of 0.1 s, the first has too little time for a physics step of 0.15 s. The second
  // brings the sum to 0.2 s and gives one, and the third reaches the 0.3 s of "s".
  Time::SetFixedStep(0.15f);
  EXPECT_THAT(Frame(), ElementsAre("e end"));
  EXPECT_THAT(Frame(), ElementsAre("p end"));
  EXPECT_THAT(Frame(), ElementsAre("s end"));
}

TEST_F(FrameTaskTest, AWaiterGoesOnRightAfterTheTaskItWaitedFor) {
  TaskHandle first = worker.StartTask(worker.Count("a", NextFrame(), 1));
  worker.StartTask(worker.Count("b", NextFrame(), 1));
  worker.StartTask(worker.Follow(first));
  Take();
  // The follower was started after "b" and still comes before it: it is continued by the end of
  // "a", not in the order of starts.
  EXPECT_THAT(Frame(), ElementsAre("a end", "follower", "b end"));
  // One that has ended already is no reason to wait longer than a frame.
  worker.StartTask(worker.Follow(first));
  // An empty handle names no task and is treated like one that has ended: nothing happens in the
  // start, and the next frame lets the follower go on.
  worker.StartTask(worker.Follow({}));
  EXPECT_THAT(Take(), IsEmpty());
  EXPECT_THAT(Frame(), ElementsAre("follower", "follower"));
}

TEST_F(FrameTaskTest, WaitersOfFailedAndStoppedTasksGoOn) {
  // The task fails in the first frame, and its follower goes on in that same frame.
  worker.StartTask(worker.Follow(worker.StartTask(worker.Fail())));
  EXPECT_THAT(Frame(), ElementsAre("follower"));
  TaskHandle task = worker.StartTask(worker.Hold());
  worker.StartTask(worker.Follow(task));
  worker.StopTask(task);
  // The stop releases what the task held at once, but its follower only goes on in the next frame.
  EXPECT_THAT(Take(), ElementsAre("released"));
  EXPECT_THAT(Frame(), ElementsAre("follower"));
}

TEST_F(FrameTaskTest, ARequestIsAskedAtOnceThenOncePerFrame) {
  Answer answer;
  worker.StartTask(worker.Ask(answer));
  EXPECT_EQ(answer.Asked, 1);
  Frame();
  EXPECT_EQ(answer.Asked, 2);
  answer.Done = true;
  EXPECT_THAT(Frame(), ElementsAre("answered"));
  // The answer is there already, so the task does not wait at all and finishes inside StartTask.
  worker.StartTask(worker.Ask(answer));
  EXPECT_THAT(Take(), ElementsAre("answered"));
}

TEST_F(FrameTaskTest, ATaskMayStopItselfAndRunsOnToItsNextWait) {
  worker.StartTask(worker.StopSelf());
  EXPECT_THAT(Take(), ElementsAre("runs on", "released"));
  EXPECT_THAT(Frame(), IsEmpty());
}

TEST_F(FrameTaskTest, TheWaiterOfATaskThatStopsItselfGoesOnRightAfterIt) {
  worker.Own = worker.StartTask(worker.StopSelfLater());
  worker.StartTask(worker.Count("b", NextFrame(), 1));
  worker.StartTask(worker.Follow(worker.Own));
  Take();
  // The stop takes effect when the task reaches its second wait within this frame. Its follower
  // goes on there, ahead of "b", which was started earlier.
  EXPECT_THAT(Frame(), ElementsAre("follower", "b end"));
}

TEST_F(FrameTaskTest, WhatATaskHoldsOrWaitsForMayStopIt) {
  worker.Own = worker.StartTask(worker.HoldItsOwnEnd());
  worker.StopTask(worker.Own);
  EXPECT_THAT(Take(), ElementsAre("released"));

  Answer answer;
  TaskHandle task = worker.StartTask(worker.Ask(answer));
  answer.Done = true;
  // The task is stopped from inside the question it waits on. IsDone still returns true after
  // that, which must not wake the task, so "answered" is missing.
  answer.OnAsked = [&] { worker.StopTask(task); };
  EXPECT_THAT(Frame(), IsEmpty());
  EXPECT_FALSE(task.IsRunning());
}

TEST_F(FrameTaskTest, ATaskWhoseObjectHasGoneDoesNotStart) {
  Worker& other = object.AddComponent<Worker>();
  // Calling the coroutine runs none of it, since the first step belongs to StartTask. That leaves
  // time to destroy its component in between.
  FrameTask task = other.Count("a", NextFrame(), 1);
  Destroy(&other);
  Frame();
  // Started by a living worker, but the coroutine belongs to the destroyed one, so not even "a0"
  // is written.
  worker.StartTask(std::move(task));
  EXPECT_THAT(Take(), IsEmpty());
}

TEST_F(FrameTaskTest, TasksEndWithTheirObject) {
  worker.StartTask(worker.Hold());
  // Disabling the component leaves its task alone. Switching off the whole object ends it, before
  // any further frame.
  worker.SetEnabled(false);
  EXPECT_THAT(Frame(), IsEmpty());
  object.SetActive(false);
  EXPECT_THAT(Take(), ElementsAre("released"));
  EXPECT_FALSE(worker.StartTask(worker.Count("off", NextFrame(), 1)).IsRunning());
  EXPECT_THAT(Take(), IsEmpty());

  // A task of one object on another one ends with either.
  object.SetActive(true);
  SceneObject& host = SceneObject::Create("Host");
  // The host's worker starts a coroutine of the first worker, so the task hangs on two components.
  // Destroying the one whose coroutine it is has to be enough.
  host.AddComponent<Worker>().StartTask(worker.Hold());
  Destroy(&worker);
  EXPECT_THAT(Frame(), ElementsAre("released"));
}

// Another component may start a task on one that was not created yet.
TEST_F(FrameTaskTest, ATaskOfAComponentThatWasNeverCreatedEndsWithIt) {
  world.Quit();
  Worker& late = SceneObject::Create("Late").AddComponent<Worker>();
  late.StartTask(late.Hold());
  Destroy(&late);
  // No frame runs in this test, so the queue that carries out the destruction is run by hand.
  world.GetDestroyQueue().Run(world);
  EXPECT_THAT(Take(), ElementsAre("released"));
}

TEST_F(FrameTaskTest, NamedTasksAreStoppedTogether) {
  // Two tasks share the name "fade", one started before "other" and one after it. The stop has to
  // end both, and Take drops a0, b0 and c0 from the starts, so b1 is all that may follow.
  worker.StartTask("fade", worker.Count("a", NextFrame(), 9));
  worker.StartTask("other", worker.Count("b", NextFrame(), 9));
  worker.StartTask("fade", worker.Count("c", NextFrame(), 9));
  worker.StopTask("fade");
  Take();
  EXPECT_THAT(Frame(), ElementsAre("b1"));
}

}  // namespace
