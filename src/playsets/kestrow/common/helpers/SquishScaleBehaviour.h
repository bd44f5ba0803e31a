#pragma once

#include "utils/motion/ScaleBehaviour.h"

namespace Kestrow {

// Squash and stretch: Trigger makes its object lower and wider, and a spring brings it back. Its area stays
// the same, and its bottom stays where it is. It is enabled while it moves, and counts frames, not seconds.
class SquishScaleBehaviour final : public KippoUtils::ScaleBehaviour {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // How far the height is squashed.
  float AmplitudeInPercent = 30;
  // The part of its speed that it loses in a frame, and how hard the spring pulls.
  float Damping = 0.15f, Strength = 0.15f;
  // After so many frames it is at rest, wherever the spring was.
  int DurationInFrames = 30;
  // The point of its own space that stays put; only y counts.
  Engine::Vector3 LocalBottom;

  // May be called while it moves.
  void Trigger();
  // Back to rest at once.
  void Stop();

  void OnFrame() override;

 private:
  void ApplyHeight(float height);
  void ApplyLocalScale(Engine::Vector3 scale);

  float m_HeightVelocity = 0;
};

}  // namespace Kestrow
