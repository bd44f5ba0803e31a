#pragma once

#include "playset/core/motion/Moveable.h"
#include "playset/core/rotation/Rotatable.h"
#include "playset/scene/vehicles/VehicleMover.h"

namespace Glimmet::Spots::HauntedHouse {

// Rolls the Moveable of its object along a track that loops: past one end it comes back at the other. It
// keeps a least speed while it is ridden, and near the ends, where it would be out of sight.
class LoopVehicleMover final : public Engine::Component,
                               public virtual KippoPlayset::Spots::Vehicles::IVehicleMover {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // With whether it has left on the right.
  Engine::Event<bool> OnDidLoop;

  Engine::Vector2 GetPosition() const override { return m_Moveable->GetPosition(); }
  Engine::Vector2 GetVelocity() const { return m_Moveable->GetVelocity(); }
  void SetVelocity(Engine::Vector2 velocity) override;
  void ApplyForce(Engine::Vector2 force) { SetVelocity(GetVelocity() + force / m_Mass); }
  // One step. A finger may hold it still.
  void UpdateMover(bool isActive, bool isGrabbed);

 private:
  bool ShouldAvoidBounds() const;

  float m_MinSpeedMagnitude = 0;
  float m_Mass = 1;
  // The share of the speed that goes in each step.
  float m_Friction = 0;
  std::vector<Engine::Ref<KippoPlayset::Core::Rotatable>> m_Wheels;
  // Of its local x.
  float m_LeftBound = 0, m_RightBound = 0, m_DistanceToRepelBound = 0;
  Engine::OnSelf<KippoPlayset::Core::Moveable> m_Moveable{this};
  bool m_KeepMoving = false;
};

}  // namespace Glimmet::Spots::HauntedHouse
