/*
 * Checks a pool that makes its copies of a template beforehand and hands them out again and again.
 * The fixture supplies a running world, a parent object and a template, and its helper turns the
 * active objects into the ends of their names, so that a test can state which copies are out and
 * in which order. Time passes only when a test runs frames.
 */
#include "utils/pools/SceneObjectPool.h"

#include <gmock/gmock.h>

#include "engine/frame/World.h"
#include "engine/scene/Transform.h"
#include "utils/pools/SimplePooledObject.h"

using namespace Engine;
using namespace KippoUtils;
using testing::ElementsAre;

namespace {

struct SceneObjectPoolTest : testing::Test {
  // Members are initialised in this order, so the world exists before the two objects are created
  // in it.
  World world;
  SceneObject& stage = SceneObject::Create("Stage");
  SceneObject& drop = SceneObject::Create("Drop");

  // Create gives null without a template; here there is one, so the result may be dereferenced.
  SceneObjectPool& Make(int size) { return *SceneObjectPool::Create(&drop, size, &stage); }
  // The ends of their names: "002".
  static std::vector<std::string> ActiveNumbers(SceneObjectPool& pool) {
    std::vector<std::string> numbers;
    // Relies on GetActiveAt giving null just past the last active object.
    for (int i = 0; Transform* transform = pool.GetActiveAt(i); ++i)
      numbers.push_back(transform->GetName().substr(transform->GetName().size() - 3));
    return numbers;
  }
  void Frames(int count) {
    for (int i = 0; i < count; ++i) world.RunFrame(0.1);
  }
};

TEST_F(SceneObjectPoolTest, HandsOutTheOldestAgainWhenAllAreOut) {
  SceneObjectPool& pool = Make(3);
  EXPECT_EQ(pool.GetSceneObject().GetPath(), "Stage/Pool - Drop");
  EXPECT_EQ(ActiveNumbers(pool), std::vector<std::string>());
  // The three copies are numbered from 000, and the highest number goes out first.
  SceneObject* first = pool.Spawn({1, 2, 3}, {0, 0, 40});
  EXPECT_EQ(first->GetName(), "Drop (Pooled) #002");
  EXPECT_TRUE(first->IsActive());
  EXPECT_EQ(first->GetTransform().GetPosition(), Vector3(1, 2, 3));
  EXPECT_NEAR(first->GetTransform().GetAngle(), 40, 1e-3);
  pool.Spawn({});
  pool.Spawn({});
  // Now 002, 001 and 000 are out in this order. The fourth call takes back 002, the oldest, which
  // thereby moves to the end.
  EXPECT_EQ(pool.Spawn({4, 5}), first);
  EXPECT_THAT(ActiveNumbers(pool), ElementsAre("001", "000", "002"));
  // The one that was given back last is the next to go out.
  pool.Destroy(pool.GetActiveAt(1)->GetSceneObject());
  EXPECT_THAT(ActiveNumbers(pool), ElementsAre("001", "002"));
  pool.Spawn({});
  EXPECT_THAT(ActiveNumbers(pool), ElementsAre("001", "002", "000"));
}

TEST_F(SceneObjectPoolTest, GrowsOrRefusesWhenToldSo) {
  SceneObjectPool& pool = Make(3);
  // Asking for ten takes out the three there are and adds none, as the size of 4 after a single
  // growth shows.
  pool.SetActiveCount(10);
  pool.SetExhaustionBehaviour(SceneObjectPool::ExhaustBehaviour::Ignore);
  EXPECT_EQ(pool.Spawn({}), nullptr);
  pool.SetExhaustionBehaviour(SceneObjectPool::ExhaustBehaviour::Grow);
  EXPECT_EQ(pool.Spawn({})->GetName(), "Drop (Pooled) #003");
  EXPECT_EQ(pool.GetPoolSize(), 4);
  // A negative count takes all objects back.
  pool.SetActiveCount(-1);
  EXPECT_EQ(pool.GetActiveAt(0), nullptr);
  EXPECT_EQ(pool.GetActiveAt(-1), nullptr);
}

TEST_F(SceneObjectPoolTest, AnEmptyPoolAnswersNull) {
  using enum SceneObjectPool::ExhaustBehaviour;
  SceneObjectPool& pool = Make(0);
  // Even Grow gives null here. The other two calls only have to get through without failing.
  for (auto behaviour : {Ignore, UseOldest, Grow}) {
    pool.SetExhaustionBehaviour(behaviour);
    EXPECT_EQ(pool.Spawn({}, {}), nullptr);
    pool.SetActiveCount(2);
    pool.DestroyAll();
  }
  // Nor does one whose objects were destroyed by others fail.
  SceneObjectPool& robbed = Make(2);
  robbed.SetActiveCount(2);
  // The count drops at once, before a frame has run. Later the pool can offer only the one object
  // left, as the lost one is not replaced.
  Engine::Destroy(&robbed.GetActiveAt(0)->GetSceneObject());
  EXPECT_EQ(robbed.GetActiveCount(), 1);
  Frames(1);
  robbed.SetActiveCount(2);
  EXPECT_EQ(robbed.GetActiveCount(), 1);
}

TEST_F(SceneObjectPoolTest, SeveralTemplatesAreMixed) {
  SceneObject* templates[] = {&drop, &SceneObject::Create("Flake")};
  SceneObjectPool& pool = *SceneObjectPool::Create(templates, 60, &stage);
  EXPECT_EQ(pool.GetName(), "Random Pool - Drop (+1 more)");
  pool.SetActiveCount(60);
  int drops = 0;
  // Each match adds 1. With an even choice between two templates, sixty copies of a single one are
  // as good as impossible.
  for (int i = 0; i < 60; ++i) drops += pool.GetActiveAt(i)->GetName().starts_with("Drop");
  EXPECT_TRUE(drops > 0 && drops < 60) << drops;
}

TEST_F(SceneObjectPoolTest, SizesVaryWithinTheirRange) {
  SceneObjectPool& pool = Make(1);
  // The range alone changes nothing until random scaling is switched on.
  pool.SetScaleRange({2, 3});
  EXPECT_EQ(pool.Spawn({})->GetTransform().GetLocalScale(), Vector3::One());
  pool.SetApplyRandomScaling(true);
  // The pool's single object is used each time, so a scale multiplied onto the previous one would
  // soon leave the range: 2 times 2 is already 4.
  for (int i = 0; i < 20; ++i) {
    Vector3 scale = pool.Spawn({})->GetTransform().GetLocalScale();
    EXPECT_TRUE(scale.X >= 2 && scale.X <= 3 && scale == Vector3::One() * scale.X);
  }
}

TEST_F(SceneObjectPoolTest, NeedsAParentAndATemplate) {
  EXPECT_THROW(SceneObjectPool::Create(nullptr, 3, nullptr), std::invalid_argument);
  // A missing template is no error, but nothing may be left behind under the parent.
  EXPECT_EQ(SceneObjectPool::Create(nullptr, 3, &stage), nullptr);
  EXPECT_EQ(stage.GetChildCount(), 0u);
}

TEST_F(SceneObjectPoolTest, SimpleObjectsComeBackAWhileAfterEachSpawn) {
  // The template needs its component before the pool copies it.
  drop.AddComponent<SimplePooledObject>();
  SceneObjectPool& pool = Make(1);
  pool.Spawn({});
  Frames(6);
  // Taken again before its second is over: the time starts anew.
  pool.Spawn({});
  // Fifteen frames of 0.1 seconds have passed since the first spawn, but only nine since the
  // second. The tenth completes the second.
  Frames(9);
  EXPECT_EQ(pool.GetActiveCount(), 1);
  Frames(1);
  EXPECT_EQ(pool.GetActiveCount(), 0);
  pool.Spawn({});
  Frames(10);
  EXPECT_EQ(pool.GetActiveCount(), 0);
}

}  // namespace
