#pragma once

#include "playset/core/motion/Moveable.h"
#include "playset/core/rotation/RotationSpring.h"

namespace Vimmel::Vehicles {

// Two damped springs on which an aircraft's body bobs and tilts about where it starts. Sideways forces only
// tilt it.
class AircraftSuspension final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  float GetMass() const { return std::max(m_Mass, KippoPlayset::Core::Rotatable::MIN_MASS); }
  // The weight of each unit of a load's mass.
  Engine::Vector2 GetGravity() const { return {0, -m_Gravity}; }
  void ApplyForce(Engine::Vector2 force) { ApplyForceAt(force, m_Moveable->GetPosition()); }
  void ApplyForceAt(Engine::Vector2 force, Engine::Vector2 point);
  // One step.
  void UpdateSuspension();

  void OnStart() override { m_LocalRestPoint = m_Moveable->GetLocalPosition(); }

 private:
  void ClampDisplacement();
  void ClampRotation();

  // Both of the body.
  Engine::Ref<KippoPlayset::Core::Moveable> m_Moveable;
  Engine::Ref<KippoPlayset::Core::RotationSpring> m_RotationSpring;
  // Of any one force, and of the tilt in degrees; 0 means no limit.
  float m_MaxForce = 0, m_MaxRotation = 0;
  float m_MaxDisplacement = 0;
  float m_Mass = 1, m_Stiffness = 0;
  // The share of the speed that goes in each step.
  float m_Damping = 0;
  float m_Gravity = 0;
  // From the moment of a force to the torque.
  float m_TorqueScale = 0;
  Engine::Vector2 m_LocalRestPoint;
};

}  // namespace Vimmel::Vehicles
