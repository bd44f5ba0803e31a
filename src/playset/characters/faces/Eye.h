#pragma once

#include "playset/characters/faces/FacePart.h"

namespace KippoPlayset::Rigs {

// Moves a pupil within the bounds of the eye's shape. Both must have the same origin.
class Eye final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // One step towards a direction of the scene. At length 1 the pupil touches the edge.
  void ApplyLookVector(Engine::Vector2 lookVector);
  // Until the face shows its next expression.
  void SetShapeMesh(Engine::Mesh* mesh) {
    if (m_Shape) m_Shape->SetMesh(mesh);
  }

 private:
  Engine::Vector2 CalculateTargetPupilOffset(Engine::Vector2 lookVector) const;

  Engine::Ref<FacePart> m_Shape, m_Pupil;
  // The share of the way that a step goes.
  float m_PupilResponse = 0.25f;
};

}  // namespace KippoPlayset::Rigs
