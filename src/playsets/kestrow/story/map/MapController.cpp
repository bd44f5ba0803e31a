/*
 * Listens to the scroll's animation from a different object and starts the map's own key frames at
 * the right moment. Without a scroll in the scenes it does nothing.
 */
#include "playsets/kestrow/story/map/MapController.h"

#include "engine/animation/KeyframeAnimator.h"
#include "mesh/MeshAnimator.h"
#include "mesh/MeshAnimatorObserver.h"

namespace Kestrow::Map {

void MapController::OnStart() {
  if (!m_ScrollController) return;
  m_ScrollObserver = &m_ScrollController->GetSceneObject().AddComponent<KippoMesh::MeshAnimatorObserver>();
  m_ScrollObserver->JumpDelegate.Add<&MapController::OnScrollAnimatorJump>(*this);
}

void MapController::OnDestroy() {
  // The observer sits on the scroll's object and calls back into this one, so it must not outlive
  // it. The reference is empty if there was no scroll.
  if (m_ScrollObserver) Engine::Destroy(m_ScrollObserver.Get());
}

void MapController::OnScrollAnimatorJump(KippoMesh::MeshAnimator& animator) {
  if (animator.GetCurrentIndex() != 7) return;
  if (auto* keyframes = GetComponent<Engine::KeyframeAnimator>()) keyframes->Play("Appear");
}

}  // namespace Kestrow::Map

ENGINE_CLASS(Kestrow::Map::ScrollController)
ENGINE_CLASS(Kestrow::Map::MapController)
