/*
 * Makes the child object that shows one layer inside a canvas, and reads the bounds back from the
 * mesh its graphic holds.
 */
#include "mesh/MeshAnimatorCanvasLayer.h"

#include "engine/ui/RectTransform.h"

using namespace Engine;
using KippoUI::MeshGraphic;

namespace KippoMesh {

MeshAnimatorCanvasLayer& MeshAnimatorCanvasLayer::CreateLayer(SceneObject& parent, int layerIndex,
                                                              bool raycastTarget) {
  SceneObject& object = SceneObject::Create(IndexToName(layerIndex), &parent);
  object.SetLayer(parent.GetLayer());
  auto& layer = object.AddComponent<MeshAnimatorCanvasLayer>();
  MeshGraphic& graphic = *layer.m_Renderer;
  graphic.SetAlignMode(KippoUI::MeshGraphicAlignMode::None);
  graphic.SetScaleMode(KippoUI::MeshGraphicScaleMode::None);
  graphic.SetColorMode(KippoUI::MeshGraphicColorMode::VertexColor);
  graphic.SetPixelsPerUnit(100);
  graphic.SetTouchTarget(raycastTarget);
  // Anchors in the parent's corners with no size of its own on top make the rectangle follow the
  // parent when that is resized.
  graphic.GetRectTransform().SetAnchors({0, 0}, {1, 1});
  graphic.GetRectTransform().SetSizeDelta({});
  return layer;
}

Bounds MeshAnimatorCanvasLayer::GetBounds() const {
  const Mesh* mesh = m_Renderer->GetMesh();
  // Before a mesh is applied, or after null was, the answer is a default Bounds.
  return mesh ? mesh->GetBounds() : Bounds();
}

}  // namespace KippoMesh

ENGINE_CLASS(KippoMesh::MeshAnimatorCanvasLayer)
