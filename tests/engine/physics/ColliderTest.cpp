/*
 * Checks that circle, box and polygon colliders answer Contains and GetBounds from the present
 * transform of their object and its parent. No frame is run in between, so a result kept from an
 * earlier place would show as a failure. The expected values are the shapes' local geometry, taken
 * by hand through offset, scale, turn and parent.
 */
#include <gtest/gtest.h>

#include "engine/drawing/MeshRenderer.h"
#include "engine/frame/World.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace {

struct ColliderTest : testing::Test {
  World world;
  SceneObject& parent = SceneObject::Create("Parent");
  SceneObject& object = SceneObject::Create("Object", &parent);
};

TEST_F(ColliderTest, ContainsPointsAtTheObjectsPresentPlace) {
  auto& circle = object.AddComponent<CircleCollider>();
  circle.SetRadius(1);
  circle.SetOffset({1, 0});
  auto& box = object.AddComponent<BoxCollider>();
  box.SetSize({4, 2});
  box.SetOffset({1, 0});
  // An L that fills (0..2, 0..1) and (0..1, 1..2).
  auto& polygon = object.AddComponent<PolygonCollider>();
  polygon.SetPoints({{0, 0}, {2, 0}, {2, 1}, {1, 1}, {1, 2}, {0, 2}});
  // They answer while they are off as well.
  object.SetActive(false);

  struct Case {
    Vector3 ParentScale, Angles, Scale;
    Vector2 Point;
    bool IsInCircle, IsInBox, IsInPolygon;
  };
  // In the object's own units the circle spans x from 0 to 2, and the box x from -1 to 3 and y
  // from -1 to 1. In the case with the stretched parent a local (x, y) lands at (-y, 5x), so
  // (-0.5, 9) is local (1.8, 0.5), inside box and polygon, while the circle has its centre at (0,
  // 5) and a radius of 5.
  const Case cases[] = {
      {{1, 1, 1}, {}, {1, 1, 1}, {1.9f, 0.2f}, true, true, true},
      {{1, 1, 1}, {}, {1, 1, 1}, {-0.9f, 0.9f}, false, true, false},
      {{1, 1, 1}, {}, {1, 1, 1}, {1.5f, 1.5f}, false, false, false},
      {{1, 1, 1}, {}, {1, 1, 1}, {0.5f, 1.5f}, false, false, true},
      // A quarter turn: x goes up, y to the left.
      {{1, 1, 1}, {0, 0, 90}, {1, 1, 1}, {-0.2f, 1.9f}, true, true, true},
      {{1, 1, 1}, {0, 0, 90}, {1, 1, 1}, {1.9f, 0.2f}, false, false, false},
      // Mirrored, by its scale or by half a turn about y.
      {{1, 1, 1}, {}, {-1, 1, 1}, {-1.9f, 0.2f}, true, true, true},
      {{1, 1, 1}, {0, 180, 0}, {1, 1, 1}, {-1.9f, 0.2f}, true, true, true},
      // Uneven: the circle's centre moves to x = 3, its radius grows to 3.
      {{1, 1, 1}, {}, {3, 1, 1}, {3, 2.9f}, true, false, false},
      {{1, 1, 1}, {}, {3, 1, 1}, {-1.4f, 0}, false, true, false},
      // The parent stretches what is turned inside it.
      {{1, 5, 1}, {0, 0, 90}, {1, 1, 1}, {-0.5f, 9}, true, true, true},
      // Squeezed to a line.
      {{1, 1, 1}, {}, {0, 1, 1}, {0, 0}, false, false, false},
  };
  const Vector2 position(100, 50);
  parent.GetTransform().SetPosition(position);
  for (const Case& c : cases) {
    parent.GetTransform().SetLocalScale(c.ParentScale);
    object.GetTransform().SetLocalAngles(c.Angles);
    object.GetTransform().SetLocalScale(c.Scale);
    SCOPED_TRACE(&c - cases);
    EXPECT_EQ(circle.Contains(position + c.Point), c.IsInCircle);
    EXPECT_EQ(box.Contains(position + c.Point), c.IsInBox);
    EXPECT_EQ(polygon.Contains(position + c.Point), c.IsInPolygon);
  }
}

TEST_F(ColliderTest, BoundsSurroundTheTurnedShape) {
  auto& circle = object.AddComponent<CircleCollider>();
  auto& box = object.AddComponent<BoxCollider>();
  auto& polygon = object.AddComponent<PolygonCollider>();
  box.SetSize({4, 2});
  polygon.SetPoints({{0, 0}, {3, 0}, {0, 1}});
  for (Collider* collider :
       {static_cast<Collider*>(&circle), static_cast<Collider*>(&box), static_cast<Collider*>(&polygon)})
    collider->SetOffset({1, 0});
  object.GetTransform().SetPosition({10, 20, 5});
  object.GetTransform().SetLocalAngles({0, 0, 90});
  // Turn and mirrored scale together take a local (x, y) to (10 + y, 20 + 2x). The box, with x
  // from -1 to 3 after its offset, so reaches from 18 to 26 in y. The circle takes the larger
  // scale, 2, for a radius of 1.
  object.GetTransform().SetLocalScale({2, -1, 1});

  // The shapes are flat, so both corners lie at the object's depth, 5.
  auto expect = [](const Bounds& bounds, Vector2 min, Vector2 max) {
    EXPECT_LT((bounds.Min() - Vector3(min, 5)).Length(), 1e-4f) << bounds.Min().X << ' ' << bounds.Min().Y;
    EXPECT_LT((bounds.Max() - Vector3(max, 5)).Length(), 1e-4f) << bounds.Max().X << ' ' << bounds.Max().Y;
  };
  expect(circle.GetBounds(), {9, 21}, {11, 23});
  expect(box.GetBounds(), {9, 18}, {11, 26});
  expect(polygon.GetBounds(), {10, 22}, {11, 28});
}

TEST_F(ColliderTest, ABoxFitsItselfToTheMeshIfThereIsOne) {
  auto& box = object.AddComponent<BoxCollider>();
  box.FitToMesh();
  EXPECT_EQ(box.GetSize(), Vector2(1, 1));
  object.GetTransform().SetLocalScale({2, 2, 2});
  auto& renderer = object.AddComponent<MeshRenderer>();
  renderer.GetOwnMesh().SetPositions({{1, 0}, {4, 0}, {4, 2}});
  // The mesh is 3 by 2 in the object's units. If the fit took the scaled size, 6 by 4, the scale
  // of 2 would count twice.
  box.FitToMesh();
  EXPECT_EQ(box.GetBounds(), renderer.GetBounds());
}

}  // namespace
