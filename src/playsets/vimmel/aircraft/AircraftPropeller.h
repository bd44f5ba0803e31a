#pragma once

#include "engine/scene/Lookup.h"
#include "engine/scene/Transform.h"
#include "playset/core/rotation/IRotatable.h"

namespace Vimmel::Vehicles {

// A propeller seen from the side: as the Rotatable on its object or below turns, a flat picture shrinks and
// grows in height. The picture must not lie below that Rotatable.
class AircraftPropeller final : public Engine::Component, public virtual KippoPlayset::Core::IRotatable {
 public:
  static void Declare(Engine::ClassBuilder& c);
  KippoPlayset::Core::Rotatable* GetRotatable() const override { return m_Rotatable.Get(); }
  void OnEnable() override;

 private:
  void OnDidRotate(KippoPlayset::Core::Rotatable& rotatable);

  Engine::InChildren<KippoPlayset::Core::Rotatable> m_Rotatable{this};
  Engine::Ref<Engine::Transform> m_View;
};

}  // namespace Vimmel::Vehicles
