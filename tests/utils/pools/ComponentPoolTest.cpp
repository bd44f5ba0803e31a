/*
 * Checks a pool that hands out components from its children and copies one when it needs more. A
 * handed-out element moves out to the pool's parent and knows its pool until it is given back. The
 * pool's count follows elements that are destroyed as well, once a frame has run.
 */
#include <gtest/gtest.h>

#include "engine/frame/World.h"
#include "engine/scene/Transform.h"
#include "tests/engine/SetFields.h"
#include "utils/pools/AbstractComponentPool.h"
#include "utils/pools/AbstractComponentPoolElement.h"

using namespace Engine;
using Engine::Testing::SetFields;
using namespace KippoUtils;

namespace {

// Declared ahead because the element names its pool and the pool names its element.
class BoltPool;
struct Bolt : AbstractComponentPoolElement<BoltPool> {};
class BoltPool : public AbstractComponentPool<Bolt> {};
// Names the same pool but is no Bolt, so the pool's cast must refuse it.
struct Nut : AbstractComponentPoolElement<BoltPool> {};

struct ComponentPoolTest : testing::Test {
  World world;
  SceneObject& ride = SceneObject::Create("Ride");

  BoltPool& Make(int elements, int maximum) {
    SceneObject& object = SceneObject::Create("Pool", &ride);
    // The children are made before the pool component is added, so it finds them in place.
    for (int i = 0; i < elements; ++i) SceneObject::Create("Bolt", &object).AddComponent<Bolt>();
    BoltPool& pool = object.AddComponent<BoltPool>();
    SetFields(pool, Json::Members{{"Maximum", maximum}});
    return pool;
  }
};

TEST_F(ComponentPoolTest, HandsOutItsChildrenThenCopiesUpToOneMoreThanTheMaximum) {
  BoltPool& pool = Make(5, 4);
  pool.GetTransform().SetPosition({7, 8, 9});
  Bolt* last = nullptr;
  for (int i = 0; i < 5; ++i) {
    last = pool.Depool();
    ASSERT_TRUE(last);
    EXPECT_EQ(last->GetPool(), &pool);
    EXPECT_EQ(last->GetSceneObject().GetPath(), "Ride/Bolt");
    EXPECT_EQ(last->GetTransform().GetPosition(), Vector3(7, 8, 9));
  }
  EXPECT_EQ(pool.GetCount(), 5);
  EXPECT_EQ(pool.Depool(), nullptr);
  // Five bolts went out and one child is still here, kept to copy from, so the last one out was a
  // copy.
  EXPECT_EQ(pool.GetSceneObject().GetChildCount(), 1u);

  pool.Repool(last);
  // Giving one back makes room for exactly one more.
  EXPECT_EQ(last->GetPool(), nullptr);
  EXPECT_TRUE(pool.Depool());
  EXPECT_EQ(pool.Depool(), nullptr);
}

TEST_F(ComponentPoolTest, DestroyedElementsMakeRoom) {
  BoltPool& pool = Make(2, 1);
  Bolt* first = pool.Depool();
  Bolt* second = pool.Depool();
  EXPECT_EQ(pool.GetCount(), 2);
  Destroy(&first->GetSceneObject());
  Destroy(&second->GetSceneObject());
  world.RunFrame(0.01);
  EXPECT_EQ(pool.GetCount(), 0);
  // Both bolts handed out are gone, yet the pool still has one to copy from.
  EXPECT_TRUE(pool.Depool());
}

TEST_F(ComponentPoolTest, AnEmptyPoolAnswersNullAndStrangersAreRefused) {
  BoltPool& pool = Make(0, 0);
  EXPECT_EQ(pool.Depool(), nullptr);
  IComponentPool& any = pool;
  // Null is accepted and ignored, unlike an element of the wrong type.
  any.Repool(nullptr);
  EXPECT_THROW(any.Repool(&ride.AddComponent<Nut>()), std::bad_cast);
}

}  // namespace
