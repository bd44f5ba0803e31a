/*
 * Builds a small scene from YAML text and checks that the camera template brings its tag along and
 * that the path of a playset's picture yields a mesh.
 */
#include "engine/drawing/MeshRenderer.h"
#include "tests/support/SceneFixture.h"

namespace {

using SceneTextTest = Engine::Testing::SceneFixture;

TEST_F(SceneTextTest, UsesTemplatesAndTheAssetsOfPlaysets) {
  Build(R"(
    Children:
      - {Name: Camera, Template: templates/demo/camera.yaml}
      - {Name: Bench, Components: {Engine.MeshRenderer: {Mesh: pictures/glimmet/props/bench.svg}}})");
  RunFrames();
  EXPECT_EQ(At("Camera").GetTag(), "MainCamera");
  EXPECT_TRUE(Get<Engine::MeshRenderer>("Bench").GetMesh());
}

}  // namespace
