#pragma once

#include "engine/scene/Component.h"
#include "playset/core/motion/IForceable.h"
#include "playset/core/motion/IMass.h"

namespace KippoPlayset::Core {

// Base of Scaleable and Stretchable: a local y scale with a velocity. The object has a size at scale 1, so
// each scale is also a distance in scene units by which it has grown; with a size of 0, distances and forces
// are ignored. Forces count along its axis. Nothing steps by itself.
class Resizable : public Engine::Component, public virtual IForceable, public virtual IMass {
 public:
  static constexpr float MIN_MASS = 0.1f;

  static void Declare(Engine::ClassBuilder& c);

  Engine::Vector2 GetPosition() const;
  // Per step: of the scale, and of the distance.
  float GetScaleVelocity() const { return m_ScaleVelocity; }
  void SetScaleVelocity(float velocity) { m_ScaleVelocity = velocity; }
  float GetDistanceVelocity() const { return m_Size * m_ScaleVelocity; }
  void SetDistanceVelocity(float velocity);

  float GetMass() const override { return m_Mass; }
  void SetMass(float mass) { m_Mass = std::max(mass, MIN_MASS); }

  // One step.
  void ApplyVelocity() { SetFactor(GetFactor() + m_ScaleVelocity); }
  void ApplyForce(Engine::Vector2 force) override;

 protected:
  float GetFactor() const;
  // 0 is ignored.
  void SetFactor(float factor);
  float GetDistance() const { return m_Size * (GetFactor() - 1); }
  void SetDistance(float distance);
  // A force in this direction of the scene makes it grow.
  virtual Engine::Vector2 GetAxis() const;
  // Sets the transform's scale and tells the listeners.
  virtual void Show(float factor) = 0;

  float m_Size = 1;

 private:
  friend class SizeSpring;

  float m_ScaleVelocity = 0;
  float m_Mass = 1;
};

}  // namespace KippoPlayset::Core
