#pragma once

#include "engine/scene/Lookup.h"
#include "playset/core/rotation/Rotatable.h"
#include "playset/core/springs/ISpring.h"

namespace KippoPlayset::Core {

// A damped spring that turns the rotatable on its object or above back to a rest angle, the shorter way
// round. A push through the spring gives it no more energy than a swing to RotationLimit has; a limit of 0 is
// none.
class RotationSpring final : public Engine::Component,
                             public virtual ISpring,
                             public virtual IForceable,
                             public virtual ITorqueable {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Rotatable* GetRotatable() const { return m_Rotatable.Get(); }
  Engine::Component* GetSprung() const override { return GetRotatable(); }
  float GetStiffness() const { return m_Stiffness; }
  void SetStiffness(float stiffness) { m_Stiffness = stiffness; }
  // The share of the velocity that goes in each step.
  float GetDamping() const { return m_Damping; }
  void SetDamping(float damping) { m_Damping = damping; }
  // Both in degrees.
  float GetRestAngle() const { return m_RestAngle; }
  void SetRestAngle(float degrees) { m_RestAngle = degrees; }
  float GetRotationLimit() const { return m_RotationLimit; }
  void SetRotationLimit(float degrees) { m_RotationLimit = degrees; }
  // The rest angle is one in the scene, and not against the parent.
  bool GetGlobalRestAngle() const { return m_GlobalRestAngle; }
  // That of a swing to the limit.
  float GetEnergyLimit() const;

  // Stops the rotatable, and turns it to the rest angle against its parent.
  void SnapToRest();
  void ApplySpring() override;
  void ApplyForce(Engine::Vector2 force) override;
  void ApplyTorque(float torque) override;

  // Parts of a step, for drivers that combine their own.
  static void ApplyDamping(Rotatable& rotatable, float damping);
  static void ApplySpringForce(Rotatable& rotatable, float stiffness, float restAngle, bool isGlobal);
  // Takes velocity until there is no more energy than the limit; 0 is none.
  static void ApplyEnergyLimit(Rotatable& rotatable, float stiffness, float restAngle, float energyLimit,
                               bool isGlobal);
  // How far a lever's end has swung from its rest the shorter way round, as an arc of that radius.
  static float CalculateDisplacement(float angle, float restAngle, float radius);
  static float CalculateEnergy(float displacement, Engine::Vector2 velocity, float stiffness);

 private:
  static float GetAngle(const Rotatable& rotatable, bool isGlobal);
  void ApplyEnergyLimit();

  Engine::InParents<Rotatable> m_Rotatable{this};
  float m_Stiffness = 0;
  float m_Damping = 0;
  float m_RestAngle = 0;
  float m_RotationLimit = 0;
  bool m_GlobalRestAngle = false;
};

}  // namespace KippoPlayset::Core
