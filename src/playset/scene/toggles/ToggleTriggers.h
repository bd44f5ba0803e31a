#pragma once

#include "playset/core/grabbing/PassiveTouchSensor.h"
#include "playset/core/rotation/Rotatable.h"
#include "playset/core/sockets/Socket.h"
#include "playset/scene/toggles/Toggle.h"

namespace KippoPlayset::Toggles {

// Base of the components that advance a Toggle: that of their own object, unless the scene names one.
class ToggleTrigger : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void ToggleNext();

 private:
  Engine::OnSelf<Toggle> m_Toggle{this};
};

// Base of those that listen to a socket. By itself it toggles at each arrival.
class SocketToggleTrigger : public ToggleTrigger {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;

 protected:
  Engine::Ref<Sockets::Socket> m_Socket;
};

class ToggleOnAttach final : public SocketToggleTrigger {};

class ToggleOnAttachAndDetach final : public SocketToggleTrigger {
 public:
  void OnEnable() override;
};

class ToggleOnPassiveTouch final : public ToggleTrigger {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;

 private:
  Engine::OnSelf<Core::PassiveTouchSensor> m_Sensor{this};
};

// Toggles in every frame in which a rotatable is within the first degree past a multiple of the interval. So
// it flickers on a wheel that comes to rest there.
class ToggleWithRotation final : public ToggleTrigger {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnFrame() override;

 private:
  Engine::Ref<Core::Rotatable> m_Rotatable;
  // In degrees; at 0 it never toggles.
  float m_RotationInterval = 0;
};

}  // namespace KippoPlayset::Toggles
