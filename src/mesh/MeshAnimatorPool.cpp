/*
 * Draws animators at random from a bag of unused ones, which is filled from the full list whenever
 * it is found empty.
 */
#include "mesh/MeshAnimatorPool.h"

#include "engine/core/Random.h"

using namespace Engine;

namespace KippoMesh {

void MeshAnimatorPool::Declare(ClassBuilder& c) {
  c.Field("AllAnimators", &MeshAnimatorPool::m_AllAnimators);
}

void MeshAnimatorPool::SetAllAnimators(Animators animators) {
  m_AllAnimators = std::move(animators);
  // The empty bag makes the next request start from the new list; otherwise old animators would
  // still be drawn.
  m_UnusedAnimators.clear();
}

const MeshAnimatorPool::Animators& MeshAnimatorPool::GetUnusedAnimators() {
  if (m_UnusedAnimators.empty()) m_UnusedAnimators = m_AllAnimators;
  return m_UnusedAnimators;
}

MeshAnimator* MeshAnimatorPool::GetNextAnimator() {
  GetUnusedAnimators();
  // Still empty after the refill means that the full list has none.
  if (m_UnusedAnimators.empty()) return nullptr;
  auto next = m_UnusedAnimators.begin() + Random::Range(0, static_cast<int>(m_UnusedAnimators.size()));
  // Copied before the erase, which makes the iterator invalid.
  Ref<MeshAnimator> animator = *next;
  m_UnusedAnimators.erase(next);
  if (m_UnusedAnimators.empty()) {
    // The last one must not be the first of the next round.
    m_UnusedAnimators = m_AllAnimators;
    std::erase(m_UnusedAnimators, animator);
  }
  return animator.Get();
}

}  // namespace KippoMesh

ENGINE_CLASS(KippoMesh::MeshAnimatorPool)
