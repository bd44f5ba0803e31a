#pragma once

#include "app/toys/Friend.h"
#include "app/toys/Sower.h"
#include "playset/core/grabbing/PassiveTouchSensor.h"

// The app's toys in a scene that pans. They get a sensor in place of a touch area, which would keep the
// finger from the pan.
namespace Glimmet::Toys {

// Lets the Friend on its object answer.
class FriendSensor final : public KippoPlayset::Core::TouchSensor {
  void OnHit(KippoTouch::Touch&, Engine::Vector2) override { m_Friend->Answer(); }

  Engine::OnSelf<KippoApp::Toys::Friend> m_Friend{this};
};

// Gives the Sower on its object the taps that nobody else answers. The night sky belongs to the fireworks.
class SowingSensor final : public KippoPlayset::Core::TouchSensor {
  void OnHit(KippoTouch::Touch& touch, Engine::Vector2 point) override { StartTask(SowAtTap(&touch, point)); }
  bool IsFree(Engine::Vector2 point) const;
  Engine::FrameTask SowAtTap(KippoTouch::TouchRef touch, Engine::Vector2 point);

  Engine::OnSelf<KippoApp::Toys::Sower> m_Sower{this};
};

}  // namespace Glimmet::Toys
