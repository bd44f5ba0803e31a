#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "playset/characters/behaviours/IRigBehaviour.h"

namespace KippoPlayset::Rigs::Behaviours {

// A composite: several behaviours as one, called in their order. When one of them ends the state, those
// behind it are not called any more.
class CompoundBehaviour final : public Engine::Component, public virtual IRigBehaviour {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void Activate() override { Call(&IRigBehaviour::Activate); }
  void Deactivate() override;
  void UpdateBehaviour() override { Call(&IRigBehaviour::UpdateBehaviour); }

 private:
  void Call(void (IRigBehaviour::*operation)());

  std::vector<Engine::Ref<IRigBehaviour>> m_Behaviours;
  uint32_t m_DeactivationCount = 0;
};

}  // namespace KippoPlayset::Rigs::Behaviours
