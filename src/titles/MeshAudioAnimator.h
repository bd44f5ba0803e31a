#pragma once

#include <optional>
#include <vector>

#include "audio/AudioAnimation.h"
#include "engine/scene/Component.h"
#include "mesh/IMeshAnimatorObserver.h"
#include "utils/math/RandomArrayIndex.h"

namespace Branding {

// Gives the mesh animator on its object a sound track, another one for each play. The tracks come in shuffled
// order, never the same twice in a row.
class MeshAudioAnimator : public Engine::Component, public virtual KippoMesh::IMeshAnimatorObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // The track of the present play, or null.
  KippoAudio::AudioAnimation* GetAnimation() const { return m_Animation.Get(); }

  void OnMeshAnimatorJump(KippoMesh::MeshAnimator& animator) override;
  void OnMeshAnimatorPlay(KippoMesh::MeshAnimator& animator) override;
  void OnMeshAnimatorStop(KippoMesh::MeshAnimator&) override;

 private:
  KippoAudio::AudioAnimation* GetNextAudioAnimation();
  void PlayElement(const KippoAudio::AudioAnimationElement& element);

  std::vector<Engine::AssetHandle<KippoAudio::AudioAnimation>> m_AudioAnimations;
  bool m_StopAudioWithAnimation = false;
  Engine::AssetHandle<KippoAudio::AudioAnimation> m_Animation;
  // Lazy, since the tracks are read after the component is made.
  std::optional<KippoUtils::RandomArrayIndex> m_RandomIndex;
};

}  // namespace Branding

// Its names in the scenes of the three titles.
namespace Fennow::MeshAudio {
class MeshAudioAnimator final : public Branding::MeshAudioAnimator {};
}  // namespace Fennow::MeshAudio
namespace Tolvane::Branding {
class MeshAudioAnimator final : public ::Branding::MeshAudioAnimator {};
}  // namespace Tolvane::Branding
namespace Branding::Pellish {
class MeshAudioAnimator final : public Branding::MeshAudioAnimator {};
}  // namespace Branding::Pellish
