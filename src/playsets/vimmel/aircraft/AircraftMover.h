#pragma once

#include "playset/scene/vehicles/VehicleMover.h"

namespace Vimmel::Vehicles {

// Moves an aircraft, the Moveable of its object, between two bounds that it slows into, and turns its wheels.
class AircraftMover final : public Engine::Component,
                            public virtual KippoPlayset::Spots::Vehicles::IVehicleMover {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Vector2 GetPosition() const override { return m_Moveable->GetPosition(); }
  Engine::Vector2 GetVelocity() const { return m_Moveable->GetVelocity(); }
  void SetVelocity(Engine::Vector2 velocity) override;
  // One step. In the air nothing brakes the aircraft, and its wheels run down.
  void UpdateMover(bool isFloored);

 private:
  // The length of each is its radius.
  std::vector<Engine::Ref<KippoPlayset::Core::Rotatable>> m_Wheels;
  // The share of the speed that goes in each step.
  float m_Friction = 0;
  // Of its local x, in either order.
  float m_LeftBound = 0, m_RightBound = 0;
  Engine::OnSelf<KippoPlayset::Core::Moveable> m_Moveable{this};
};

}  // namespace Vimmel::Vehicles
