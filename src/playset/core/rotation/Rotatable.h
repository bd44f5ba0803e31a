#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "playset/core/motion/IForceable.h"
#include "playset/core/motion/IMass.h"
#include "playset/core/rotation/ITorqueable.h"

namespace KippoPlayset::Core {

// The turn of an object about its pivot, with an angular velocity. Forces act on its end point, as on the tip
// of a lever: only what is across the lever counts. Nothing steps by itself.
class Rotatable final : public Engine::Component,
                        public virtual IForceable,
                        public virtual ITorqueable,
                        public virtual IMass {
 public:
  static constexpr float MIN_MASS = 0.1f;

  static void Declare(Engine::ClassBuilder& c);

  // An angle was set, or a step made.
  Engine::Event<Rotatable&> OnDidRotate;

  // Above -180 up to 180: against its parent, and in the scene.
  float GetDegrees() const;
  void SetDegrees(float degrees);
  float GetGlobalDegrees() const;
  void SetGlobalDegrees(float degrees);
  float GetRadians() const { return GetDegrees() * Engine::DegreesToRadians; }
  void SetRadians(float radians) { SetDegrees(radians * Engine::RadiansToDegrees); }

  // Of the pivot.
  Engine::Vector2 GetPosition() const;
  // From the pivot to the end point, in the scene.
  Engine::Vector2 GetRadialVector() const;
  float GetLength() const { return GetRadialVector().Length(); }
  Engine::Vector2 GetLocalEndPoint() const { return m_LocalEndPoint; }
  void SetLocalEndPoint(Engine::Vector2 point);
  float GetLocalLength() const { return m_LocalEndPoint.Length(); }
  // Keeps the direction, also through a length of 0.
  void SetLocalLength(float length);

  // Radians per step, wrapped to half a turn either way.
  float GetAngularVelocity() const { return m_AngularVelocity; }
  void SetAngularVelocity(float radians);
  // Of the end point. Setting it stops a lever of no length.
  Engine::Vector2 GetLinearVelocity() const;
  void SetLinearVelocity(Engine::Vector2 velocity);

  float GetMass() const override { return m_Mass; }
  void SetMass(float mass) { m_Mass = std::max(mass, MIN_MASS); }

  // One step.
  void ApplyVelocity() { SetRadians(GetRadians() + m_AngularVelocity); }
  void ApplyForce(Engine::Vector2 force) override { SetLinearVelocity(GetLinearVelocity() + force / m_Mass); }
  void ApplyTorque(float torque) override { SetAngularVelocity(m_AngularVelocity + torque / m_Mass); }

 private:
  float m_Mass = 1;
  Engine::Vector2 m_LocalEndPoint{0, 1};
  float m_AngularVelocity = 0;
  // Lazy: the direction of the end point, or zero.
  Engine::Vector2 m_LocalRadialAxis;
};

}  // namespace KippoPlayset::Core
