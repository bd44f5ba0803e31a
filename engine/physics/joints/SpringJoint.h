#pragma once

#include "engine/physics/joints/Joint.h"

namespace Engine {

// A spring between two anchors. Each time it is switched on, it takes what was not set of its connected
// anchor and its length anew from where the bodies are at the next step.
class SpringJoint final : public Joint {
 public:
  static void Declare(ClassBuilder& c);

  // Swings a second, with the two bodies alone on it.
  void SetFrequency(float frequency) { m_Frequency = frequency; }

 private:
  void OnPresenceChanged(bool isPresent) override;
  void Join(const End& own, const End& connected) override;
  void Tune() override { TuneSpring(*m_Spring, m_Frequency, m_Damping); }
  void Forget() override;

  float m_Frequency = 1;
  // At 0 it swings on; at 1 it just does not overshoot.
  float m_Damping = 0;
  // At rest, in scene units.
  std::optional<float> m_Length, m_FoundLength;
  b2DistanceJoint* m_Spring = nullptr;
};

}  // namespace Engine
