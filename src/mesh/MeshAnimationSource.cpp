/*
 * Holds the animation for the animator on the same object and tells that animator when it is
 * replaced.
 */
#include "mesh/MeshAnimationSource.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoMesh {

void MeshAnimationSource::Declare(ClassBuilder& c) {
  c.Field("Animation", &MeshAnimationSource::m_Animation);
}

void MeshAnimationSource::SetAnimation(AssetHandle<MeshAnimation> animation) {
  if (animation == m_Animation) return;
  // Stored before the notice, because the animator reads it back through GetAnimation.
  m_Animation = std::move(animation);
  if (auto* animator = GetComponent<IMeshAnimatorSourceObserver>()) animator->OnMeshAnimatorSourceChanged();
}

}  // namespace KippoMesh

ENGINE_CLASS(KippoMesh::MeshAnimationSource)
