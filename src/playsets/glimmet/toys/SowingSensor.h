#pragma once

#include "app/toys/Sower.h"
#include "playset/core/grabbing/PassiveTouchSensor.h"
#include "playset/scene/time/TimeStateManager.h"

namespace Glimmet::Toys {

// Gives the Sower on its object the taps that nobody else answers.
class SowingSensor final : public KippoPlayset::Core::TouchSensor {
 public:
  static void Declare(Engine::ClassBuilder& c);
  bool Contains(Engine::Vector2 point) const override;

 private:
  void OnHit(KippoTouch::Touch& touch, Engine::Vector2 point) override { StartTask(SowAtTap(&touch, point)); }
  bool IsFree(Engine::Vector2 point) const;
  Engine::FrameTask SowAtTap(KippoTouch::TouchRef touch, Engine::Vector2 point);

  Engine::OnSelf<KippoApp::Toys::Sower> m_Sower{this};
  // Only then, if it is set.
  std::optional<KippoPlayset::Time::TimeState> m_TimeState;
};

}  // namespace Glimmet::Toys
