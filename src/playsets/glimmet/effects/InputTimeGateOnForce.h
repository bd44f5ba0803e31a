#pragma once

#include "engine/scene/Component.h"
#include "playsets/glimmet/effects/ForceUtil.h"

namespace Glimmet::Effects {

// A throttle between a source and its sinks: it clamps a force, and drops those that follow too soon.
class InputTimeGateOnForce final : public Engine::Component, public virtual KippoPlayset::Core::IForceable {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void ApplyForce(Engine::Vector2 force) override;

 private:
  float m_ForceClamp = 1;
  // In seconds.
  float m_InputCoolDown = 0;
  ForceUtil::Targets m_Targets;
  float m_TimePlayed = 0;
};

}  // namespace Glimmet::Effects
