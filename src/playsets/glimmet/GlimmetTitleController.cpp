#include "playsets/glimmet/GlimmetTitleController.h"

using namespace Engine;
using namespace KippoMesh;

void GlimmetTitleController::Declare(ClassBuilder& c) {
  c.Field("IntroClip", &GlimmetTitleController::m_IntroClip);
  c.Field("LoopedClip", &GlimmetTitleController::m_LoopedClip);
  c.Field("Mux", &GlimmetTitleController::m_Mux);
}

MeshAnimatorMultiplexer* GlimmetTitleController::GetMux() {
  if (!m_Mux) m_Mux = GetComponentInChildren<MeshAnimatorMultiplexer>();
  return m_Mux.Get();
}

void GlimmetTitleController::OnStart() {
  MeshAnimatorMultiplexer* mux = GetMux();
  if (!mux) return;
  for (const Ref<MeshAnimator>& animator : mux->GetAnimators()) {
    if (!animator) continue;
    auto& observer = animator->GetSceneObject().AddComponent<MeshAnimatorObserver>();
    observer.StopDelegate.Add<&GlimmetTitleController::OnStop>(*this);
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
  MeshAnimatorMultiplexer* mux = GetMux();
  if (!mux) return;
  const MeshAnimator* current = mux->GetAnimator();
  if (!current || !current->IsPlaying()) mux->Play(clip);
}

ENGINE_CLASS(GlimmetTitleController)
