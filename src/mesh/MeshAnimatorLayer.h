#pragma once

#include "engine/drawing/MeshRenderer.h"
#include "engine/scene/Lookup.h"
#include "mesh/AbstractMeshAnimatorLayer.h"

namespace KippoMesh {

// A layer that is drawn by the mesh renderer on its object, which gets one when it has none.
class MeshAnimatorLayer final : public AbstractMeshAnimatorLayer {
 public:
  // At the place of the parent, and on its object layer.
  static MeshAnimatorLayer& CreateLayer(Engine::SceneObject& parent, int layerIndex);

  bool IsVisible() const override;
  Engine::Bounds GetBounds() const override;
  void ApplyMesh(Engine::Mesh* mesh) override;
  Engine::MeshRenderer& GetRenderer() const;

 private:
  Engine::OnSelfOrAdded<Engine::MeshRenderer> m_Renderer{this};
};

}  // namespace KippoMesh
