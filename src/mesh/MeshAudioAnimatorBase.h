#pragma once

#include <optional>
#include <vector>

#include "audio/AudioAnimation.h"
#include "engine/scene/Component.h"
#include "mesh/IMeshAnimatorObserver.h"
#include "utils/math/RandomArrayIndex.h"

namespace KippoMesh::Audio {

// Base of the components that give the mesh animator on their object a sound track, another one for each
// play. The tracks come in shuffled order, never the same twice in a row.
class MeshAudioAnimatorBase : public Engine::Component, public virtual IMeshAnimatorObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  using Tracks = std::vector<Engine::AssetHandle<KippoAudio::AudioAnimation>>;
  void SetAudioAnimations(Tracks tracks);
  // The track of the present play, or null.
  KippoAudio::AudioAnimation* GetAnimation() const { return m_Animation.Get(); }

  void OnMeshAnimatorJump(MeshAnimator& animator) override;
  void OnMeshAnimatorPlay(MeshAnimator& animator) override;
  void OnMeshAnimatorStop(MeshAnimator&) override;

 private:
  KippoAudio::AudioAnimation* GetNextAudioAnimation();
  void PlayElement(const KippoAudio::AudioAnimationElement& element);

  Tracks m_AudioAnimations;
  bool m_StopAudioWithAnimation = false;
  Engine::AssetHandle<KippoAudio::AudioAnimation> m_Animation;
  // Lazy, since the tracks are read after the component is made.
  std::optional<KippoUtils::RandomArrayIndex> m_RandomIndex;
};

}  // namespace KippoMesh::Audio
