#pragma once

#include "playset/core/grabbing/Grabbable.h"
#include "playset/scene/common/SpinnerDriver.h"

namespace Glimmet::Spots::Pinwheel {

// A wheel that runs down twice as fast once it is let go, and that a tap flicks on the way it spins.
class PinwheelHandleDriver final : public KippoPlayset::Spots::Common::SpindleDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnCreate() override {}
  void OnStart() override { KippoPlayset::Spots::Common::SpindleDriver::OnCreate(); }
  void OnEnable() override;

 private:
  float GetFriction() const override;
  void OnRelease(KippoPlayset::Core::Grabbable&, KippoTouch::Touch& touch);

  // In radians per step.
  float m_TapForce = 0;
};

}  // namespace Glimmet::Spots::Pinwheel
