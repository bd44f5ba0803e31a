/*
 * Waits for the first animator of the multiplexer to stop, and then asks for the looped clip.
 * OnStart gives each animator an observer, and OnStop is the handler they all share.
 */
#include "playsets/glimmet/GlimmetTitleController.h"

using namespace Engine;
using namespace KippoMesh;

void GlimmetTitleController::Declare(ClassBuilder& c) {
  c.Field("IntroClip", &GlimmetTitleController::m_IntroClip);
  c.Field("LoopedClip", &GlimmetTitleController::m_LoopedClip);
  c.Field("Mux", &GlimmetTitleController::m_Mux);
}

void GlimmetTitleController::OnStart() {
  if (!m_Mux) return;
  for (const Ref<MeshAnimator>& animator : m_Mux->GetAnimators()) {
    if (!animator) continue;
    auto& observer = animator->GetSceneObject().AddComponent<MeshAnimatorObserver>();
    observer.StopDelegate.Add<&GlimmetTitleController::OnStop>(*this);
    // Kept so that OnStop can clear the delegates of all observers, not just of the one that
    // reported.
    m_Observers.push_back(&observer);
  }
}

void GlimmetTitleController::OnStop(MeshAnimator&) {
  // Only the first stop counts.
  for (const Ref<MeshAnimatorObserver>& observer : m_Observers)
    if (observer) observer->StopDelegate.Clear();
  PlayUnlessPlaying(m_LoopedClip.Get());
}

void GlimmetTitleController::PlayUnlessPlaying(MeshAnimator* clip) {
  if (!m_Mux) return;
  const MeshAnimator* current = m_Mux->GetAnimator();
  // A running clip is never interrupted. Having no current animator counts as not playing.
  if (!current || !current->IsPlaying()) m_Mux->Play(clip);
}

ENGINE_CLASS(GlimmetTitleController)
