#pragma once

#include "playsets/quendle/Basics.h"

namespace Quendle::Utilities {

// Ways to move a moveable by one step.
class Mover final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void MoveTowards(Moveable& moveable, Engine::Vector2 target) const;
  void SpringTowards(Moveable& moveable, Engine::Vector2 target) const;
  void Freefall(Moveable& moveable) const;
  // By its velocity, without the frozen axes.
  void Move(Moveable& moveable) const;
  // Throws it in an arc, and answers with the whole steps of the flight.
  int SetTrajectory(Moveable& moveable, Engine::Vector2 target) const;

 private:
  float m_Response = 0.2f, m_Damping = 0.2f, m_Gravity = 1;
  bool m_FreezeX = false, m_FreezeY = false;
};

}  // namespace Quendle::Utilities
