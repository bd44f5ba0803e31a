/*
 * Answers a touch by playing "Hit" and, if ReturnsToIdle is set, plays "Idle" when that has
 * stopped.
 */
#include "demo/figures/Figure.h"

#include "mesh/MeshAnimatorObserver.h"

using namespace Engine;
using namespace KippoMesh;

namespace Demo {

void Figure::Declare(ClassBuilder& c) { c.Field("ReturnsToIdle", &Figure::m_ReturnsToIdle); }

void Figure::OnStart() {
  if (!m_ReturnsToIdle) return;
  const Ref<MeshAnimator> hit = m_Pictures->GetAnimator("Hit");
  // The observer goes on the object of the hit animator, not on this one, because it is that
  // animator's stop that counts.
  hit->GetSceneObject().AddComponent<MeshAnimatorObserver>().StopDelegate.Add<&Figure::OnHitStopped>(*this);
}

void Figure::OnTouchDown(KippoTouch::TouchArea&, KippoTouch::Touch&) { Play("Hit"); }

void Figure::Play(std::string_view key) { m_Pictures->Play(m_Pictures->GetAnimator(key), 0); }

}  // namespace Demo

ENGINE_CLASS(Demo::Figure)
