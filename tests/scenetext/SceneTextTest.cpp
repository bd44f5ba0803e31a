#include "engine/drawing/MeshRenderer.h"
#include "tests/support/SceneFixture.h"

namespace {

using SceneTextTest = Engine::Testing::SceneFixture;

TEST_F(SceneTextTest, UsesTemplatesAndTheAssetsOfPlaysets) {
  Build(R"(
    Children:
      - {Name: Camera, Template: templates/demo/camera.yaml}
      - {Name: Fence, Components: {Engine.MeshRenderer: {Mesh: pictures/glimmet/fence.svg}}})");
  RunFrames();
  EXPECT_EQ(At("Camera").GetTag(), "MainCamera");
  EXPECT_TRUE(Get<Engine::MeshRenderer>("Fence").GetMesh());
}

}  // namespace
