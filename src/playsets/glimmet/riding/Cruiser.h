#pragma once

#include "playset/core/grabbing/Grabbable.h"
#include "playset/core/motion/Moveable.h"

namespace Glimmet::Spots {

// Base of what moves to and fro by itself while somebody rides, and follows a finger at any time. Speeds are
// local units per step.
class Cruiser : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

 protected:
  // Friction works both ways: a running ride that is too slow gains the share that one too fast loses. So it
  // never leaves a standstill without the starting speed.
  void ApplyFriction(KippoPlayset::Core::Moveable& moveable, bool isRunning) const;
  // The velocity in the scene that takes a held thing towards its finger.
  Engine::Vector2 GetDrag(const KippoPlayset::Core::Grabbable& handle,
                          const KippoPlayset::Core::Moveable& held) const;
  // A speed of 0 leaves the direction as it was.
  void NoteDirection(float speed);
  // In the direction of the last motion.
  float GetStartingVelocity() const { return m_StartingSpeed * m_Direction; }

  float m_TopSpeed = 0.5f, m_StartingSpeed = 0.005f;
  // 1 or -1.
  float m_Direction = 1;

 private:
  float m_Friction = 0, m_DragStiffness = 0;
};

// The speed of a ride's music, from 0 to 1: it winds up while the ride is in use, and runs down afterwards.
inline float WindAudioSpeed(float speed, bool isBusy, float increase, float damping) {
  return Engine::Clamp01(isBusy ? speed + increase : speed * (1 - damping));
}

}  // namespace Glimmet::Spots
