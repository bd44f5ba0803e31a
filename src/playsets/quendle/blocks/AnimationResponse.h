#pragma once

#include "mesh/MeshAnimator.h"
#include "playsets/quendle/blocks/MessageResponder.h"

namespace Quendle::Blocks {

// Plays the animation on its object, or stops it at its first frame. One that is playing is not cut short, so
// that a child who taps and taps gets to see its end.
class AnimationResponse final : public MessageResponder {
 private:
  bool IsOn() const override { return m_Animator->IsPlaying(); }
  void SetOn(bool isOn) override;

  Engine::OnSelf<KippoMesh::MeshAnimator> m_Animator{this};
};

}  // namespace Quendle::Blocks
