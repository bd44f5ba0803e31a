/*
 * Checks that a controller keeps a base position and scale of its own and writes them to the
 * transform combined with its effects: offsets are added, scale factors multiplied.
 */
#include "app/views/TransformController.h"

#include <gtest/gtest.h>

#include "engine/frame/World.h"
#include "engine/scene/Transform.h"

using namespace Engine;
using namespace KippoApp;

namespace {

struct Effect : Component, ITransformEffect {
  Vector3 GetLocalPositionOffset() const override { return {1, 2, 0}; }
  Vector3 GetLocalScaleFactor() const override { return Factor; }
  Vector3 Factor{0.5f, 1, 1};
};

TEST(TransformControllerTest, ComposesItsBaseWithTheEffectsThatItKnows) {
  World world;
  SceneObject& object = SceneObject::Create("Thing");
  Transform& transform = object.GetTransform();
  auto& controller = object.AddComponent<TransformController>();
  Effect& first = object.AddComponent<Effect>();
  object.AddComponent<Effect>().Factor = {1, 3, 1};
  controller.SetLocalScale({2, 2, 1});
  controller.SetLocalPosition({10, 0, 5});
  // X is 2 * 0.5 * 1 and Y is 2 * 1 * 3; the position gains the offset (1, 2, 0) twice.
  EXPECT_EQ(transform.GetLocalScale(), Vector3(1, 6, 1));
  EXPECT_EQ(transform.GetLocalPosition(), Vector3(12, 4, 5));

  transform.SetLocalScale({7, 7, 7});
  // Only 0.000005 from the base, so it counts as unchanged and the transform is not written.
  controller.SetLocalScale({2.000005f, 2, 1});
  EXPECT_EQ(transform.GetLocalScale(), Vector3(7, 7, 7)) << "it is the base that it has";

  Destroy(&first);
  object.AddComponent<Effect>().Factor = {4, 1, 1};
  world.RunFrame(0);
  controller.ApplyEffects();
  EXPECT_EQ(transform.GetLocalScale(), Vector3(2, 6, 1)) << "one has gone, the new one is not known yet";
  controller.RefreshEffects();
  controller.ApplyEffects();
  // The new factor joins in: 2 * 1 * 4 = 8.
  EXPECT_EQ(transform.GetLocalScale(), Vector3(8, 6, 1));
}

}  // namespace
