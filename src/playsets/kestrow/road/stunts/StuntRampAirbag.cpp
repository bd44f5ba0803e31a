/*
 * Squashes the meshes by comparing the box's present top with its bounds at the start. OnFrame
 * does nothing without a box collider or if its initial height is zero.
 */
#include "playsets/kestrow/road/stunts/StuntRampAirbag.h"

#include "engine/scene/Transform.h"

using namespace Engine;

namespace Kestrow::Terrain {

void StuntRampAirbag::OnStart() {
  if (SceneObject* box = GetSceneObject().FindChild("Box")) m_BoxCollider = box->GetComponent<BoxCollider>();
  if (m_BoxCollider) m_InitialBox = m_BoxCollider->GetBounds();
}

void StuntRampAirbag::OnFrame() {
  constexpr float Flattest = 0.05f;
  if (!m_BoxCollider || m_InitialBox.Extents.Y <= 0) return;
  float pressed = m_BoxCollider->GetBounds().Max().Y - m_InitialBox.Min().Y;
  // The lower limit keeps the division below finite. Pressed to half its height, the cushion
  // becomes (2 + 1) / 2 = 1.5 times as wide.
  float height = std::max(pressed / m_InitialBox.Size().Y, Flattest);
  // Half of the width that would keep the area.
  for (KippoMesh::MeshAnimator& animator : m_Animators)
    animator.GetTransform().SetLocalScale(Vector3((1 / height + 1) / 2, height, 1));
}

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::StuntRampAirbag)
