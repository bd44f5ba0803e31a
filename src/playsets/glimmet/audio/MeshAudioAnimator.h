#pragma once

#include <vector>

#include "audio/AudioAnimation.h"
#include "engine/scene/Component.h"
#include "mesh/IMeshAnimatorObserver.h"
#include "utils/math/RandomArrayIndex.h"

namespace Glimmet::MeshAudio {

// Plays a sound track along with the mesh animator on its object: each time another of several, in shuffled
// order.
class MeshAudioAnimator final : public Engine::Component, public virtual KippoMesh::IMeshAnimatorObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  using Tracks = std::vector<Engine::AssetHandle<KippoAudio::AudioAnimation>>;
  void SetAudioAnimations(Tracks tracks) { m_AudioAnimations = std::move(tracks); }

  void OnMeshAnimatorPlay(KippoMesh::MeshAnimator& animator) override;
  void OnMeshAnimatorJump(KippoMesh::MeshAnimator& animator) override;
  void OnMeshAnimatorStop(KippoMesh::MeshAnimator&) override;

 private:
  Tracks m_AudioAnimations;
  bool m_StopAudioWithAnimation = false;
  Engine::AssetHandle<KippoAudio::AudioAnimation> m_Animation;
  KippoUtils::RandomArrayIndex m_RandomIndex;
};

}  // namespace Glimmet::MeshAudio
