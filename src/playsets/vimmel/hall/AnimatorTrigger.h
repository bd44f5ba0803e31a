#pragma once

#include <string>
#include "engine/animation/KeyframeAnimator.h"
#include "playset/characters/behaviours/IRigBehaviour.h"

namespace Vimmel::Rigs {

// A behaviour of a character that plays one state of an animator from its start, at each activation.
class AnimatorTrigger final : public Engine::Component,
                              public virtual KippoPlayset::Rigs::Behaviours::IRigBehaviour {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void Activate() override { m_Animator->Play(m_StateName); }

 private:
  Engine::Ref<Engine::KeyframeAnimator> m_Animator;
  std::string m_StateName;
};

}  // namespace Vimmel::Rigs
