#pragma once

#include "engine/scene/Lookup.h"
#include "playset/characters/behaviours/IRigBehaviour.h"
#include "playset/core/motion/ForceRouting.h"

namespace KippoPlayset::Rigs::Behaviours {

// Pushes through each ForceRouting on its object for some seconds after its activation, with a force that
// goes from one to another. Angles are degrees; 90 is up.
class LerpingForce final : public Engine::Component, public virtual IRigBehaviour {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void Activate() override { m_ElapsedTime = 0; }
  void UpdateBehaviour() override;

 private:
  float m_Duration = 0.15f;
  float m_StartMagnitude = 0.0045f, m_EndMagnitude = 0.0045f;
  float m_StartAngle = 90, m_EndAngle = 90;
  Engine::AllOnSelf<Core::ForceRouting> m_Targets{this};
  float m_ElapsedTime = 0;
};

}  // namespace KippoPlayset::Rigs::Behaviours
