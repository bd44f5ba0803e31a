#pragma once

#include "playsets/quendle/Basics.h"

namespace Quendle::Utilities {

// Shows and hides its object with a spring on the scale, which runs only until it has come to rest.
class Scaler final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // It rests at full size, or at none.
  Engine::Event<Scaler&> OnShown, OnHidden;

  void Show() { SpringTo(1); }
  void Hide() { SpringTo(0); }
  // Shows it as well.
  void AddImpulse(Engine::Vector2 force);

 private:
  void SpringTo(float scale);
  Engine::FrameTask Spring();

  float m_Response = 0.2f, m_Damping = 0.2f;
  Engine::Vector2 m_Velocity, m_TargetScale;
  Engine::TaskHandle m_Task;
};

}  // namespace Quendle::Utilities
