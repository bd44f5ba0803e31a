/*
 * Checks overlap queries and raycasts against shapes of known geometry. Add puts one collider on a
 * new object, and Overlapping joins the names found into a sorted string, so a case just lists the
 * letters it expects and the order of the query does not matter. No frame is run, so the queries
 * have to notice changes to the scene by themselves.
 */
#include <gmock/gmock.h>

#include "engine/frame/World.h"
#include "engine/physics/Collider.h"
#include "engine/physics/PhysicsRules.h"
#include "engine/physics/Queries.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace {

struct QueriesTest : testing::Test {
  template <class T>
  T& Add(const char* name, Vector2 position, int layer = 0) {
    SceneObject& object = SceneObject::Create(name);
    object.SetLayer(layer);
    object.GetTransform().SetPosition(position);
    return object.AddComponent<T>();
  }
  static std::string Overlapping(Rect box, LayerMask layers = LayerMask::All()) {
    std::string names;
    for (Collider* collider : Physics::FindOverlapping(box, layers)) names += collider->GetName();
    std::ranges::sort(names);
    return names;
  }
  World world;
};

TEST_F(QueriesTest, ABoxFindsTheShapesThatItOverlapsAndNotOnlyTheirBounds) {
  Add<CircleCollider>("c", {0, 0}).SetRadius(1);
  Add<BoxCollider>("b", {10, 0}, 3).GetTransform().SetAngle(45);
  Add<PolygonCollider>("p", {20, 0}).SetPoints({{0, 0}, {2, 0}, {2, 1}, {1, 1}, {1, 2}, {0, 2}});
  Add<EdgeCollider>("e", {30, 0}).SetPoints({{0, 0}, {2, 2}});
  // A box reads x, y, width and height. The corner (0.8, 0.8) lies within the circle's bounds but
  // 1.13 from its centre. The square turned by 45 degrees reaches to x = 10.71, and (10.4, 0.4) is
  // past its slanted side, as 0.4 + 0.4 exceeds 0.71.
  const std::pair<Rect, const char*> cases[] = {
      {{0.6f, 0.6f, 1, 1}, "c"},  {{0.8f, 0.8f, 1, 1}, ""},   {{10.6f, -1, 1, 2}, "b"},
      {{10.4f, 0.4f, 1, 1}, ""},  {{20.5f, 0.5f, 0, 0}, "p"}, {{21.2f, 1.2f, 1, 1}, ""},
      {{30.5f, 0.5f, 1, 1}, "e"}, {{31.2f, 0, 1, 1}, ""},     {{-50, -50, 100, 100}, "bcep"}};
  for (const auto& [box, names] : cases) EXPECT_EQ(Overlapping(box), names) << box.X;
  EXPECT_EQ(Overlapping({-50, -50, 100, 100}, LayerMask::Of(3)), "b");
}

TEST_F(QueriesTest, TheySeeTheSceneAsItIsNow) {
  const Rect box{-1, -1, 2, 2};
  Add<BoxCollider>("a", {}).SetEnabled(false);
  Add<BoxCollider>("b", {}).GetSceneObject().SetActive(false);
  Add<BoxCollider>("c", {}).GetTransform().SetLocalScale(Vector3());
  Destroy(&Add<BoxCollider>("d", {}).GetSceneObject());
  Add<BoxCollider>("t", {}).SetTrigger(true);
  BoxCollider& moved = Add<BoxCollider>("m", {9, 0});
  EXPECT_EQ(Overlapping(box), "t");
  moved.GetTransform().SetPosition({});
  Physics::GetRules2D().QueriesHitTriggers = false;
  EXPECT_EQ(Overlapping(box), "m");
}

TEST_F(QueriesTest, ARayTellsItsNearestHit) {
  Add<EdgeCollider>("slope", {0, 0}).SetPoints({{0, 0}, {3, 0}, {7, 3}});
  Add<EdgeCollider>("next", {7.0001f, 3}).SetPoints({{0, 0}, {4, 3}});
  Add<CircleCollider>("ball", {1, 5});
  Add<BoxCollider>("crate", {2, 3}, 1);
  const Vector2 down{0, -2}, up{0, 1};
  // At x = 5 the slope is halfway between (3, 0) and (7, 3), so y is 1.5, and a ray from below
  // gets the opposite normal. A ray that starts inside the crate hits at its origin, with the
  // normal against its direction.
  const struct {
    Vector2 Origin, Direction;
    const char* Name;
    Vector2 Point, Normal;
  } cases[] = {{{5, 1000}, down, "slope", {5, 1.5f}, {-0.6f, 0.8f}},
               {{5, -200}, up, "slope", {5, 1.5f}, {0.6f, -0.8f}},
               {{1.3f, 9}, down, "ball", {1.3f, 5.4f}, {0.6f, 0.8f}},
               {{1, 4}, down, "slope", {1, 0}, up},
               {{-9, 3}, {1, 0}, "crate", {1.5f, 3}, {-1, 0}},
               {{2, 3}, down, "crate", {2, 3}, up}};
  for (const auto& c : cases) {
    RayHit hit = Physics::Raycast(c.Origin, c.Direction, LayerMask::All());
    ASSERT_TRUE(hit) << c.Origin.X;
    EXPECT_EQ(hit.Target->GetName(), c.Name);
    EXPECT_LT(Vector2::Distance(hit.Point, c.Point) + Vector2::Distance(hit.Normal, c.Normal), 1e-3)
        << c.Name;
  }
  // The ray falls between the end of one edge at 7 and the start of the next at 7.0001, and must
  // not slip through.
  EXPECT_TRUE(Physics::Raycast({7.00005f, 9}, down, LayerMask::All())) << "the seam";
  EXPECT_FALSE(Physics::Raycast({5, 9}, up, LayerMask::All()));
  // The slope is 7.5 below, beyond the 7 allowed. That length is in units, not in multiples of the
  // direction, which is 2 long.
  EXPECT_FALSE(Physics::Raycast({5, 9}, down, LayerMask::All(), 7));
  EXPECT_EQ(Physics::Raycast({2, 9}, down, LayerMask::Of(0)).Target->GetName(), "slope");
  Physics::GetRules2D().QueriesStartInColliders = false;
  EXPECT_EQ(Physics::Raycast({2, 3}, down, LayerMask::All()).Target->GetName(), "slope");
}

}  // namespace
