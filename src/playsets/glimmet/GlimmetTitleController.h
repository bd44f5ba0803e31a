/*
 * Enabling asks for the intro clip, and the first stop reported to OnStop asks for the looped one.
 * Both requests pass through PlayUnlessPlaying, so neither cuts off a clip that is still running.
 */
#pragma once

#include "engine/scene/Lookup.h"
#include "mesh/MeshAnimatorMultiplexer.h"
#include "mesh/MeshAnimatorObserver.h"

// Plays one clip of a multiplexer once, and from then on another one, which loops.
class GlimmetTitleController final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Only stores the clips. An intro set after OnEnable is not started until the next enabling.
  void SetClips(KippoMesh::MeshAnimator* intro, KippoMesh::MeshAnimator* looped) {
    m_IntroClip = intro;
    m_LoopedClip = looped;
  }

  void OnEnable() override { PlayUnlessPlaying(m_IntroClip.Get()); }
  void OnStart() override;

 private:
  void PlayUnlessPlaying(KippoMesh::MeshAnimator* clip);
  void OnStop(KippoMesh::MeshAnimator&);

  Engine::Ref<KippoMesh::MeshAnimator> m_IntroClip, m_LoopedClip;
  Engine::InChildren<KippoMesh::MeshAnimatorMultiplexer> m_Mux{this};
  std::vector<Engine::Ref<KippoMesh::MeshAnimatorObserver>> m_Observers;
};
