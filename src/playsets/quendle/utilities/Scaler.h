#pragma once

#include "playsets/quendle/Basics.h"

namespace Quendle::Utilities {

// Shows and hides its object, or takes it to any other size, with a spring on the scale, which runs only
// until it has come to rest.
class Scaler final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // It rests at full size, or at none.
  Engine::Event<Scaler&> OnShown, OnHidden;
  // The spring starts, if it is not running already.
  Engine::Event<> ScaleAction;

  void Show() { SetTargetScale({1, 1}); }
  void Hide() { SetTargetScale({}); }
  void SetTargetScale(Engine::Vector2 scale);
  // Back to the target, after others have changed the scale.
  void Trigger() { ScaleAction.Raise(); }
  // Shows it as well.
  void AddImpulse(Engine::Vector2 force);

  void OnCreate() override { ScaleAction.Add<&Scaler::BeginScale>(*this); }

 private:
  void BeginScale();
  Engine::FrameTask Spring();

  float m_Response = 0.2f, m_Damping = 0.2f;
  Engine::Vector2 m_Velocity, m_TargetScale;
  Engine::TaskHandle m_Task;
};

}  // namespace Quendle::Utilities
