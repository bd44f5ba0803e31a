#pragma once

#include <optional>

#include "engine/scene/Transform.h"

namespace Kestrow::PitStop::Fuel {

// A point mass of the hose. Its velocity is the way that it goes in one physics step.
class FuelHoseJoint final : public Engine::Component {
 public:
  // The hose's two ends are: they take no notice of forces.
  bool IsFixed = false;

  Engine::Vector3 GetPosition() const { return GetTransform().GetPosition(); }
  // Where the springs of a physics step find it. The nozzle carries its end of the hose along in frames.
  Engine::Vector3 GetStepPosition() const;
  float GetMass() const { return m_Mass; }
  void SetMass(float mass) { m_Mass = std::max(mass, 0.01f); }

  void ApplyForce(Engine::Vector3 force);
  // Loses that share of its velocity, and moves.
  void ApplyVelocity(float damping);

  // Interpolation. In each frame it goes to where it is drawn, between its last two physics steps, and before
  // each step back to where the last one left it. One that is fixed only notes how far it has come.
  void Interpolate();
  void Restore();

 private:
  Engine::Vector3 m_Velocity;
  // The way that it went in the last step, and what takes it from there to where it is drawn.
  Engine::Vector3 m_Stride, m_Lag;
  // Of one that is fixed: where it was in the last frame.
  std::optional<Engine::Vector3> m_LastPosition;
  float m_Mass = 1;
};

}  // namespace Kestrow::PitStop::Fuel
