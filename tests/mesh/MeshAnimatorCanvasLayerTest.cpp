/*
 * Checks how an animator with a rectangle is drawn inside a canvas. The fixture puts one below a
 * canvas, and the tests look at the graphics, the nested canvas and the raycaster that its
 * settings bring about, and at whether a point on the screen counts as UI.
 */
#include "mesh/MeshAnimatorCanvasLayer.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/GraphicRaycaster.h"
#include "engine/ui/RectTransform.h"
#include "tests/engine/SetFields.h"
#include "tests/mesh/AnimatorFixture.h"

using namespace Engine;
using namespace KippoMesh;
using KippoUI::MeshGraphic;

namespace {

struct MeshAnimatorCanvasLayerTest : KippoMesh::Testing::AnimatorFixture {
  SceneObject& canvas = SceneObject::Create("Canvas").AddComponent<Canvas>().GetSceneObject();
  MeshAnimation& animation = MakeAnimation(3, 10, 2);
  MeshAnimator& animator = MakeAnimator("Frog", nullptr, &canvas);

  MeshAnimatorCanvasLayerTest() {
    RectTransform::Of(animator.GetSceneObject()).SetSize({400, 400});
    // Set only after the rectangle is there, so that the layers are made for an animator that
    // already has one.
    animator.GetComponent<MeshAnimationSource>()->SetAnimation(&animation);
  }
};

TEST_F(MeshAnimatorCanvasLayerTest, AnAnimatorWithARectangleIsSeenInItsCanvas) {
  animation.GetMesh(2, 1)->SetColors({{255, 0, 0}});
  animator.Jump(2);
  world.RunFrame(0);
  ASSERT_EQ(animator.GetLayers().size(), 2u);
  const MeshGraphic* graphic = animator.GetLayers()[1]->GetComponent<MeshGraphic>();
  ASSERT_TRUE(graphic);
  EXPECT_EQ(graphic->GetMesh(), animation.GetMesh(2, 1));
  // Layer 1 is a square of 2 by 2 and takes up 200 by 200 here, so one unit of the mesh becomes
  // 100 in the canvas.
  EXPECT_EQ(graphic->GetBounds(), Bounds::FromMinMax({960, 600}, {1160, 800}));
  EXPECT_EQ(graphic->GetDrawnMesh()->GetColors().at(0), Color32(255, 0, 0));
  EXPECT_EQ(animator.GetBounds().Size(), Vector3(2, 2)) << "those of the meshes";
  EXPECT_TRUE(animator.IsVisible());
  // Visibility depends on the layers: with each of them switched off, the animator itself is still
  // active but not visible.
  for (const auto& layer : animator.GetLayers()) layer->GetSceneObject().SetActive(false);
  EXPECT_FALSE(animator.IsVisible());
}

TEST_F(MeshAnimatorCanvasLayerTest, ItsSettingsDecideOnLayersCanvasAndPresses) {
  struct Case {
    const char* Fields;
    bool HasGraphics, HasCanvas, HasRaycaster, TakesPresses;
  };
  // Each changes what the one before has set.
  const Case cases[] = {
      {R"({"RaycastTarget": true})", true, false, false, true},
      {R"({"EnableCanvasOptimization": true})", true, true, true, true},
      {R"({"RaycastTarget": false})", true, true, false, false},
      {R"({"RaycastTarget": true, "RenderMode": "Canvas"})", true, true, true, true},
      {R"({"RenderMode": "Default"})", false, false, false, false},
  };
  // The settings add up from row to row. The second row has a raycaster because RaycastTarget is
  // still true from the first; the third loses it but keeps its canvas. In the last row the render
  // mode outweighs the other two settings, which are both still on.
  for (const Case& c : cases) {
    SCOPED_TRACE(c.Fields);
    Engine::Testing::SetFields(animator, Json::Parse(c.Fields));
    // The fields are written directly, so the animator is made to act on them here.
    animator.Pull(true);
    world.RunFrame(0);
    EXPECT_EQ(animator.GetComponentsInChildren<MeshGraphic>().size(), c.HasGraphics ? 2u : 0u);
    EXPECT_EQ(animator.GetSceneObject().GetComponents<Canvas>().size(), c.HasCanvas ? 1u : 0u);
    EXPECT_EQ(animator.GetComponent<GraphicRaycaster>() != nullptr, c.HasRaycaster);
    // The point lies within layer 1, which reaches from 960 to 1160, but beyond layer 0, which is
    // half as wide.
    EXPECT_EQ(EventSystem::Get().IsOverUI({1150, 600}), c.TakesPresses);
  }
}

}  // namespace
