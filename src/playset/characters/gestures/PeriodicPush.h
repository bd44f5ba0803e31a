#pragma once

#include "engine/scene/Lookup.h"
#include "playset/characters/behaviours/IRigBehaviour.h"
#include "playset/core/motion/ForceRouting.h"
#include "playset/core/rotation/TorqueRouting.h"

namespace KippoPlayset::Rigs::Behaviours {

// Base of the behaviours that wag something: in each cycle a push, a pause until the half, a push back and a
// pause. The phase goes on from one activation to the next.
class PeriodicPush : public Engine::Component, public virtual IRigBehaviour {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void UpdateBehaviour() override;
  void OnEnable() override;

 private:
  virtual void ApplyMotion(float amount) = 0;

  float m_Amp = 0;
  // Cycles a second.
  float m_Freq = 1;
  // How long each push lasts, in cycles: up to 0.5.
  float m_DutyCycle = 0.5f;
  float m_StartPhase = 0;
  // It starts anywhere up to the start phase.
  bool m_RandomizePhase = false;
  float m_Phase = 0;
};

// Along an axis, through each ForceRouting on its object and below.
class PeriodicForce final : public PeriodicPush {
 public:
  static void Declare(Engine::ClassBuilder& c);

 private:
  void ApplyMotion(float amount) override;

  // The angle, in degrees, counts while the axis is zero.
  Engine::Vector2 m_Axis;
  float m_AxisAngle = 0;
  Engine::AllInChildren<Core::ForceRouting> m_Targets{this};
};

// Through each TorqueRouting on its object and below.
class PeriodicTorque final : public PeriodicPush {
 public:
  static void Declare(Engine::ClassBuilder& c);

 private:
  void ApplyMotion(float amount) override;

  Engine::AllInChildren<Core::TorqueRouting> m_Targets{this};
};

}  // namespace KippoPlayset::Rigs::Behaviours
