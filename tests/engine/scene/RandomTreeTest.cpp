// Changes trees at random, also from inside of callbacks and tasks, and checks after each change that every
// component has had exactly the callbacks that its place asks for.
#include <gtest/gtest.h>

#include <random>

#include "engine/core/Log.h"
#include "engine/core/PerWorld.h"
#include "engine/frame/World.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace {

class Actor;

// Holds the state of one run. All choices draw on the one generator, so a seed that fails can be
// run again with the same choices.
struct Play {
  std::mt19937 Random;
  std::vector<Ref<Actor>> Actors;
  std::vector<TaskHandle> Tasks;
  // Changes that callbacks may still make.
  int ChangesLeft = 0;
  int Depth = 0;

  // The count must not be zero, so callers deal with an empty list first.
  int Pick(size_t count) { return static_cast<int>(Random() % count); }
  // Drops the references that have ended before choosing, so the size of the list is the number of
  // living actors afterwards. Gives null when none is left.
  Actor* PickActor() {
    std::erase_if(Actors, [](const Ref<Actor>& actor) { return !actor; });
    return Actors.empty() ? nullptr : Actors[static_cast<size_t>(Pick(Actors.size()))].Get();
  }
  // Finished tasks stay in the list, so the handle may belong to one that ended long ago. An empty
  // handle is possible too.
  TaskHandle PickTask() {
    return Tasks.empty() ? TaskHandle() : Tasks[static_cast<size_t>(Pick(Tasks.size()))];
  }
  // The first four kinds come up once in six each, and the next frame takes the remaining third.
  Wait PickWait() {
    switch (Pick(6)) {
      case 0:
        return Seconds(0.03f);
      case 1:
        return EndOfFrame();
      case 2:
        return NextPhysicsStep();
      case 3:
        return {Wait::Kind::Task, 0, PickTask(), {}};
      default:
        return NextFrame();
    }
  }
  void Change();
};
// Actors reach the state through this, even in their constructor, so it must be set before the
// first one is made.
PerWorld<std::shared_ptr<Play>> s_Play;

// Keeps its own record of the callbacks it has had and compares it with what the engine reports.
// The record is always updated before MayChange, because a change can lead to further callbacks on
// this same actor, and those check it.
class Actor : public Component {
 public:
  static void Declare(ClassBuilder&) {}
  Actor() { (*s_Play)->Actors.emplace_back(this); }

  void OnCreate() override {
    EXPECT_FALSE(m_IsCreated);
    EXPECT_TRUE(GetSceneObject().IsActive());
    m_IsCreated = true;
    MayChange();
  }
  void OnEnable() override {
    EXPECT_TRUE(m_IsCreated && !m_IsOn);
    m_IsOn = true;
    MayChange();
  }
  void OnDisable() override {
    EXPECT_TRUE(m_IsOn);
    m_IsOn = false;
    MayChange();
  }
  void OnStart() override {
    EXPECT_TRUE(m_IsOn && !m_IsStarted);
    m_IsStarted = true;
    (*s_Play)->Tasks.push_back(StartTask(Work(this)));
  }
  void OnFrame() override { Called(); }
  void OnLateFrame() override { Called(); }
  void OnFixedStep() override { Called(); }
  void OnDestroy() override {
    // An actor that was on must be disabled first, and one that was never created may not hear of
    // its end.
    EXPECT_TRUE(m_IsCreated && !m_IsOn && !m_IsGone);
    m_IsGone = true;
    MayChange();
  }

  // Runs on any actor, and ends with either of the two.
  FrameTask Work(Ref<Actor> host) {
    for (;;) {
      Wait wait = (*s_Play)->PickWait();
      co_await wait;
      // The task belongs to its host, which need not be this actor. It may go on only while the
      // host is there and active, and must not outlive this actor either.
      EXPECT_TRUE(host && host->GetSceneObject().IsActive());
      EXPECT_FALSE(m_IsGone);
      MayChange();
      if ((*s_Play)->Pick(20) == 0) co_return;
    }
  }

  // Runs between the changes, when no callback is under way. An actor that is marked for
  // destruction is left out. A disabled one must still have been created if its object is active.
  void Check() const {
    if (IsBeingDestroyed()) return;
    EXPECT_EQ(m_IsOn, IsActiveAndEnabled()) << GetSceneObject().GetPath();
    EXPECT_TRUE(m_IsCreated || !GetSceneObject().IsActive()) << GetSceneObject().GetPath();
  }

 private:
  void Called() {
    EXPECT_TRUE(m_IsStarted && m_IsOn);
    MayChange();
  }
  void MayChange() {
    if ((*s_Play)->Pick(6) == 0) (*s_Play)->Change();
  }
  bool m_IsCreated = false, m_IsOn = false, m_IsStarted = false, m_IsGone = false;
};

// May call itself through the callbacks it sets off. The budget is lowered before anything
// happens, so this nesting comes to an end.
void Play::Change() {
  if (ChangesLeft <= 0) return;
  --ChangesLeft;
  Actor* actor = PickActor();
  // Keeps at least a few trees to work on: with fewer than ten actors it only adds another root.
  if (!actor || Actors.size() < 10) {
    SceneObject::Create("New").AddComponent<Actor>();
    return;
  }
  SceneObject& object = actor->GetSceneObject();
  // Cannot be null, since an actor was found just above and nothing has changed since. It may well
  // be the same one.
  Actor* host = PickActor();
  SceneObject& other = host->GetSceneObject();
  switch (Pick(12)) {
    case 0:
    case 1:
      return object.SetActive(!object.IsActiveSelf());
    case 2:
      return actor->SetEnabled(!actor->IsEnabled());
    case 3:
    case 4:
      // Leaves out moves that would put an object below its own descendant. One move in four makes
      // it a root.
      if (!other.IsBelow(object)) object.SetParent(Pick(4) == 0 ? nullptr : &other);
      return;
    case 5:
      if (Actors.size() < 200) SceneObject::Create("Child", &object).AddComponent<Actor>();
      return;
    case 6:
      if (Actors.size() < 200) object.AddComponent<Actor>();
      return;
    case 7:
      // The limit is checked before copying, so a copied tree may carry the number somewhat beyond
      // 200.
      if (Actors.size() < 200 && !object.IsBeingDestroyed()) Clone(object, Pick(2) == 0 ? nullptr : &other);
      return;
    case 8:
      // The cast gives both choices the same type, so that either a single component or its whole
      // object can be destroyed.
      return Destroy(Pick(2) == 0 ? static_cast<Object*>(actor) : &object);
    case 9:
      return World::Current().GetDestroyQueue().Run(World::Current());
    case 10:
      return actor->StopTask(PickTask());
    case 11:
      // Starts the work of one actor on another, so that a task has two owners that can go at
      // different times.
      Tasks.push_back(host->StartTask(actor->Work(host)));
      return;
  }
}

// Most of what the actors try is refused at some time.
struct SilentLog : ILogHandler {
  void OnLog(LogType, const Object*, std::string_view, std::span<const FormatArgument>) override {}
  // Messages are dropped, but an exception out of a callback or task fails the test.
  void OnException(const std::exception& exception, const Object*) override {
    ADD_FAILURE() << exception.what();
  }
};

TEST(RandomTreeTest, EveryComponentGetsTheCallbacksOfItsPlace) {
  Log::SetHandler(std::make_shared<SilentLog>());
  // Stops at the first failing seed, which the trace below names.
  for (uint32_t seed = 1; seed <= 300 && !testing::Test::HasFailure(); ++seed) {
    SCOPED_TRACE(seed);
    World world;
    auto play = std::make_shared<Play>();
    play->Random.seed(seed);
    s_Play = play;
    for (int round = 0; round < 100 && !testing::Test::HasFailure(); ++round) {
      play->ChangesLeft = 8;
      // Four rounds change something directly, and each fifth runs a frame, in which callbacks and
      // tasks make the changes.
      if (round % 5 == 4)
        world.RunFrame(1.0 / 60);
      else
        play->Change();
      for (const Ref<Actor>& actor : play->Actors)
        if (actor) actor->Check();
    }
    // The world ends with this scope. A full budget lets the callbacks that still run then go on
    // changing things.
    play->ChangesLeft = 8;
  }
  Log::SetHandler(nullptr);
}

}  // namespace
