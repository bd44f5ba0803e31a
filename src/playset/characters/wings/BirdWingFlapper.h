#pragma once

#include "engine/scene/Lookup.h"
#include "playset/core/rotation/Rotatable.h"

namespace KippoPlayset::Rigs::Bird {

// Flaps the rotatable on its object or above, between 0 and twice its range. The strength eases to a target.
class BirdWingFlapper final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // From 0, at rest, to 1.
  void SetTargetAmount(float amount) { m_TargetAmount = Engine::Clamp01(amount); }
  // One step.
  void UpdateFlapper();

 private:
  Engine::InParents<Core::Rotatable> m_Rotatable{this};
  float m_Amount = 0;
  float m_TargetAmount = 0;
  // For the wing on the other side.
  bool m_IsInverted = false;
  // The share of the gap to the target that a step closes.
  float m_AmountResponse = 0.1f;
  // In degrees.
  float m_Range = 30;
  // Steps for one flap.
  int m_Period = 12;
  int m_FrameCount = 0;
};

}  // namespace KippoPlayset::Rigs::Bird
