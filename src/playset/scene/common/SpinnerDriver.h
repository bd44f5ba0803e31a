#pragma once

#include "playset/core/sockets/Socket.h"
#include "playset/scene/common/SinglePartDriver.h"
#include "playset/scene/common/Spinner.h"

namespace KippoPlayset::Spots::Common {

// Base of the drivers of a wheel: it turns when a finger swipes it round, and when pieces fly or are carried
// across it.
class SpindleDriver : public SinglePartDriver<Spindle, Engine::WithInactive> {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // Warns of a missing camera or socket, which then contributes nothing.
  void OnCreate() override;

 protected:
  void Step(Spindle& spindle) override;
  virtual float GetFriction() const { return m_Friction; }
  void CheckCamera() const;

 private:
  virtual std::string_view GetLogName() const { return "SpinnerDriver"; }

  Engine::Ref<Sockets::Socket> m_AirSocket, m_HandSocket;
  // The share of the speed that goes in each step.
  float m_Friction = 0.01f;
  // In degrees per step.
  float m_MaxAngularVelocity = 15;
};

class SpinnerDriver final : public SpindleDriver {};

class SpinningRotatableDriver final : public SpindleDriver {
  std::string_view GetLogName() const override { return "SpinningRotatableDriver"; }
};

}  // namespace KippoPlayset::Spots::Common
