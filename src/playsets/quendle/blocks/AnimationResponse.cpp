/*
 * Starts the animation only if it is not playing, while switching off stops it regardless.
 */
#include "playsets/quendle/blocks/AnimationResponse.h"

using namespace Engine;

namespace Quendle::Blocks {

void AnimationResponse::SetOn(bool isOn) {
  if (!isOn)
    m_Animator->Stop(0);
  else if (!IsOn())
    m_Animator->Play(0);
}

}  // namespace Quendle::Blocks

ENGINE_CLASS(Quendle::Blocks::AnimationResponse)
