#pragma once

#include <vector>

#include "engine/scene/Lookup.h"
#include "playset/core/motion/Moveable.h"
#include "playset/core/rotation/Rotatable.h"

namespace KippoPlayset::Spots::Vehicles {

// What a vehicle's dragger moves, in the scene.
class IVehicleMover {
 public:
  virtual ~IVehicleMover() = default;
  virtual Engine::Vector2 GetPosition() const = 0;
  virtual void SetVelocity(Engine::Vector2 velocity) = 0;
};

// Turns wheels by one step of a vehicle at that speed. The length of each is its radius.
void RollWheels(const std::vector<Engine::Ref<Core::Rotatable>>& wheels, float speed);

// Limits a sideways speed at x to a fifth of the way that is left to the bound ahead.
inline float BoundSpeed(float speed, float x, float left, float right) {
  return std::clamp(speed, -0.2f * std::max(0.0f, x - left), 0.2f * std::max(0.0f, right - x));
}

// Rolls the Moveable of its object sideways between two bounds, and turns its wheels. A step takes at most a
// fifth of the way that is left, so it slows into each end.
class VehicleMover final : public Engine::Component, public virtual IVehicleMover {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Vector2 GetPosition() const override { return m_Moveable->GetPosition(); }
  Engine::Vector2 GetVelocity() const { return m_Moveable->GetVelocity(); }
  void SetVelocity(Engine::Vector2 velocity) override { m_Moveable->SetVelocity(BoundVelocity(velocity)); }
  void ApplyForce(Engine::Vector2 force) { SetVelocity(GetVelocity() + force / m_Mass); }
  // One step.
  void UpdateMover();

 private:
  Engine::Vector2 BoundVelocity(Engine::Vector2 velocity) const;

  float m_Mass = 20;
  // The share of the speed that goes in each step.
  float m_Friction = 0.04f;
  std::vector<Engine::Ref<Core::Rotatable>> m_Wheels;
  // Of its local x.
  float m_LeftBound = 0, m_RightBound = 0;
  Engine::OnSelf<Core::Moveable> m_Moveable{this};
};

}  // namespace KippoPlayset::Spots::Vehicles
