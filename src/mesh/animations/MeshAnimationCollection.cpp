/*
 * Keeps a list of animations and a map by name that is built from it when first asked for.
 * SetAnimations filters the list and drops the map, and Normalize sends the present list through
 * the same filter. The map's keys are the names at the time of building.
 */
#include "mesh/animations/MeshAnimationCollection.h"

#include "engine/core/Fields.h"
#include "mesh/ArrayUtil.h"

using namespace Engine;

namespace KippoMesh {

void MeshAnimationCollection::Declare(ClassBuilder& c) {
  c.Field("Animations", &MeshAnimationCollection::m_Animations);
}

void MeshAnimationCollection::SetAnimations(Animations animations) {
  animations = Internal::ArrayUtil::UniqueAndNotNull(std::move(animations));
  // An unchanged list keeps the map that was built from it.
  if (animations == m_Animations) return;
  m_Animations = std::move(animations);
  m_Dictionary.reset();
}

MeshAnimationCollection::Dictionary MeshAnimationCollection::GetDictionary() {
  if (!m_Dictionary) {
    m_Dictionary.emplace();
    for (const AssetHandle<MeshAnimation>& animation : m_Animations)
      if (animation) m_Dictionary->emplace(animation->GetName(), animation);
  }
  return *m_Dictionary;
}

bool MeshAnimationCollection::Contains(const MeshAnimation* animation) const {
  return animation &&
         std::ranges::any_of(m_Animations, [&](const auto& own) { return own.Get() == animation; });
}

}  // namespace KippoMesh

ENGINE_CLASS(KippoMesh::MeshAnimationCollection)
