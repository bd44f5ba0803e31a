#pragma once

#include "engine/physics/Collider.h"
#include "engine/scene/Lookup.h"
#include "mesh/MeshAnimator.h"

namespace Kestrow::Terrain {

// A cushion to land on. The wheels meet its child "Box", which is sprung; all animators below it are squashed
// as far as the box is pressed down.
class StuntRampAirbag final : public Engine::Component {
 public:
  void OnStart() override;
  void OnFrame() override;

 private:
  Engine::AllInChildren<KippoMesh::MeshAnimator> m_Animators{this};
  Engine::Ref<Engine::BoxCollider> m_BoxCollider;
  Engine::Bounds m_InitialBox;
};

}  // namespace Kestrow::Terrain
