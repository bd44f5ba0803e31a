#pragma once

#include "engine/drawing/MeshRenderer.h"
#include "engine/scene/Lookup.h"
#include "playset/characters/faces/FaceExpression.h"

namespace KippoPlayset::Rigs {

// An eye, a pupil or a mouth: the renderer on its object or below shows that mesh of the face's expression.
class FacePart final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void Show(const FaceExpression& expression) { SetMesh(expression.GetMesh(m_Key)); }
  void SetMesh(Engine::Mesh* mesh) {
    if (m_Renderer) m_Renderer->SetMesh(mesh);
  }
  // In the mesh's own space; empty without one.
  Engine::Bounds GetMeshBounds() const;

 private:
  FacePartKey m_Key = FacePartKey::Eye;
  Engine::InChildren<Engine::MeshRenderer> m_Renderer{this};
};

}  // namespace KippoPlayset::Rigs
