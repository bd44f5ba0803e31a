#pragma once

#include "engine/scene/Component.h"
#include "playset/characters/behaviours/IRigBehaviour.h"

namespace KippoPlayset::Rigs::Behaviours {

// Ends the state that it is part of after some seconds, by a TimeoutMessage.
class TimeoutBehaviour final : public Engine::Component, public virtual IRigBehaviour {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void Activate() override;
  void UpdateBehaviour() override;

 private:
  float m_Duration = 1;
  float m_TimeActivated = 0;
};

}  // namespace KippoPlayset::Rigs::Behaviours
