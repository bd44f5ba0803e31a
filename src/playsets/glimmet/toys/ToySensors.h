#pragma once

#include "app/toys/Sower.h"
#include "playset/core/grabbing/PassiveTouchSensor.h"
#include "playset/scene/time/TimeStateManager.h"

namespace Glimmet::Toys {

// Gives the Sower on its object the taps that nobody else answers. The night sky belongs to the fireworks.
class SowingSensor final : public KippoPlayset::Core::TouchSensor {
  void OnHit(KippoTouch::Touch& touch, Engine::Vector2 point) override { StartTask(SowAtTap(&touch, point)); }
  bool IsFree(Engine::Vector2 point) const;
  Engine::FrameTask SowAtTap(KippoTouch::TouchRef touch, Engine::Vector2 point);

  Engine::OnSelf<KippoApp::Toys::Sower> m_Sower{this};
  Engine::InScenes<KippoPlayset::Time::TimeStateManager> m_Time{this};
};

}  // namespace Glimmet::Toys
