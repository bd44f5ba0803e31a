#pragma once

#include "engine/animation/KeyframeAnimator.h"
#include "engine/scene/Lookup.h"
#include "playset/core/motion/IForceable.h"

namespace Glimmet::Effects {

// A sink that sets the parameter "Play" of an animator: as a trigger, or as a bool that an upward force
// switches on and any other off.
class AnimateOnForce final : public Engine::Component, public virtual KippoPlayset::Core::IForceable {
 public:
  enum class TriggerType { Bool, Trigger };

  static void Declare(Engine::ClassBuilder& c);
  void ApplyForce(Engine::Vector2 force) override;

 private:
  TriggerType m_TriggerType = TriggerType::Bool;
  Engine::OnSelf<Engine::KeyframeAnimator> m_Animator{this};
};

}  // namespace Glimmet::Effects
