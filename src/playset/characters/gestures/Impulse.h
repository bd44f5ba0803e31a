#pragma once

#include "engine/scene/Lookup.h"
#include "playset/characters/behaviours/IRigBehaviour.h"
#include "playset/core/motion/ForceRouting.h"

namespace KippoPlayset::Rigs::Behaviours {

// One push through each ForceRouting on its object, when it is activated.
class Impulse final : public Engine::Component, public virtual IRigBehaviour {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void Activate() override;

 private:
  // In degrees; 90 is up.
  float m_Angle = 0;
  float m_Magnitude = 0;
  Engine::AllOnSelf<Core::ForceRouting> m_Targets{this};
};

}  // namespace KippoPlayset::Rigs::Behaviours
