#pragma once

#include "engine/scene/Lookup.h"
#include "mesh/AbstractMeshAnimatorLayer.h"
#include "ui/MeshGraphic.h"

namespace KippoMesh {

// A layer in a canvas, drawn by the mesh graphic on its object, which gets one when it has none.
class MeshAnimatorCanvasLayer final : public AbstractMeshAnimatorLayer {
 public:
  // It fills the parent's rectangle and is on its object layer. The picture's origin lies in the middle; it
  // has its own colours, and a metre of it is 100 units of the canvas, as on a screen of a scene.
  static MeshAnimatorCanvasLayer& CreateLayer(Engine::SceneObject& parent, int layerIndex,
                                              bool raycastTarget);

  // Whether its object is switched on.
  bool IsVisible() const override { return GetSceneObject().IsActiveSelf(); }
  // Those of the mesh itself, wherever it is shown.
  Engine::Bounds GetBounds() const override;
  void ApplyMesh(Engine::Mesh* mesh) override { m_Renderer->SetMesh(mesh); }

 private:
  Engine::OnSelfOrAdded<KippoUI::MeshGraphic> m_Renderer{this};
};

}  // namespace KippoMesh
