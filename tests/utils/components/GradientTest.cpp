/*
 * Runs a small world frame by frame and reads the mesh that a gradient gives its renderer: its
 * bounds, its corner colours, its version and how long it lives. Changes to the gradient are
 * checked after the next frame. A last test covers the bounds of a renderer that was given no
 * mesh.
 */
#include "utils/components/Gradient.h"

#include <gmock/gmock.h>

#include "engine/assets/AssetStore.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/frame/World.h"
#include "engine/scene/Transform.h"
#include "utils/components/RendererExtensions.h"

using namespace Engine;
using namespace KippoUtils;
using testing::ElementsAre;

namespace {

TEST(GradientTest, ColoursTheCornersOfItsSquare) {
  World world;
  SceneObject& object = SceneObject::Create("Sky");
  Gradient& gradient = object.AddComponent<Gradient>();
  world.RunFrame(0.01);
  Color32 black(0, 0, 0), white, red(255, 0, 0);
  const MeshRenderer& renderer = *object.GetComponent<MeshRenderer>();
  EXPECT_EQ(renderer.GetBounds(), (Bounds{{}, {0.5f, 0.5f, 0}}));
  // Whichever diagonal splits the square, these four points touch both triangles, so a missing or
  // back-to-front one would be noticed.
  for (Vector3 side : {Vector3(0, 0.4f), {0.4f, 0}, {0, -0.4f}, {-0.4f, 0}})
    EXPECT_GE(renderer.GetMesh()->Raycast({}, {side, {0, 0, 1}}), 0) << side.X << " " << side.Y;
  EXPECT_THAT(renderer.GetMesh()->GetColors(), ElementsAre(black, black, white, white));
  uint32_t version = renderer.GetMesh()->GetVersion();
  // A frame without changes must leave the mesh alone, so its version stays the same.
  world.RunFrame(0.01);
  EXPECT_EQ(renderer.GetMesh()->GetVersion(), version);

  gradient.SetOrientation(GradientOrientation::Horizontal);
  gradient.SetTo(red);
  world.RunFrame(0.01);
  EXPECT_THAT(renderer.GetMesh()->GetColors(), ElementsAre(black, red, red, black));

  // Each copy has colours of its own, and takes its mesh with it.
  Gradient& copy = Clone(gradient);
  copy.SetTo(white);
  world.RunFrame(0.01);
  EXPECT_THAT(renderer.GetMesh()->GetColors(), ElementsAre(black, red, red, black));
  // Counted while the copy still lives, so exactly one less means that its mesh went and the
  // original's stayed.
  size_t count = AssetStore::Get().GetCount();
  Destroy(&copy.GetSceneObject());
  world.RunFrame(0.01);
  EXPECT_EQ(AssetStore::Get().GetCount(), count - 1);
}

TEST(RendererExtensionsTest, NothingToSeeIsAPointAtTheObject) {
  World world;
  SceneObject& object = SceneObject::Create("Empty");
  object.GetTransform().SetPosition({3, 4, 5});
  EXPECT_EQ(RendererExtensions::GetBounds(object.AddComponent<MeshRenderer>()), (Bounds{{3, 4, 5}, {}}));
}

}  // namespace
