#pragma once

#include "utils/motion/ScaleBehaviour.h"

namespace KippoUtils {

// Squashes its object on Trigger and lets it spring back to its exact size: how things answer to a tap. It is
// enabled while it bounces. It counts frames, not seconds.
class BounceScaleBehaviour final : public ScaleBehaviour {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // May be called during a bounce, which then goes on from the squashed size.
  void Trigger();

  // How far it is squashed.
  float GetAmplitudeInPercent() const { return m_AmplitudeInPercent; }
  void SetAmplitudeInPercent(float percent) { m_AmplitudeInPercent = percent; }
  // After so many frames it is at rest, wherever the spring was.
  int GetDurationInFrames() const { return m_DurationInFrames; }
  void SetDurationInFrames(int frames) { m_DurationInFrames = frames; }
  // The part of its speed that it loses in a frame.
  float GetDamping() const { return m_Damping; }
  void SetDamping(float damping) { m_Damping = damping; }
  // How hard the spring pulls.
  float GetStrength() const { return m_Strength; }
  void SetStrength(float strength) { m_Strength = strength; }

  void OnFrame() override;

 private:
  float m_AmplitudeInPercent = 30;
  int m_DurationInFrames = 60;
  float m_Damping = 0.15f;
  float m_Strength = 0.15f;
  Engine::Vector3 m_ScaleVelocity;
};

}  // namespace KippoUtils
