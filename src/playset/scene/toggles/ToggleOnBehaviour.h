#pragma once

#include "engine/scene/Lookup.h"
#include "playset/characters/behaviours/IRigBehaviour.h"
#include "playset/scene/toggles/Toggle.h"

namespace KippoPlayset::Rigs::Behaviours {

// Advances the toggle on its object at each activation.
class ToggleOnBehaviour final : public Engine::Component, public virtual IRigBehaviour {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void Activate() override;

 private:
  Engine::OnSelf<Toggles::Toggle> m_Toggle{this};
};

}  // namespace KippoPlayset::Rigs::Behaviours
