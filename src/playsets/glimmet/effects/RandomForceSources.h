#pragma once

#include "playset/core/sockets/Socket.h"
#include "playsets/glimmet/effects/BlockablePassiveTouchSensor.h"
#include "playsets/glimmet/effects/ForceUtil.h"

namespace Glimmet::Effects {

// Base of the sources that answer an event with a force of random strength: one draw for all targets.
class RandomForceSource : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void ApplyTapForce();

 private:
  // The least and the greatest.
  Engine::Vector2 m_ForceMagnitude{0.25f, 2};
  ForceUtil::Targets m_Targets;
  ForceUtil::ForceDirection m_Direction = ForceUtil::ForceDirection::Up;
};

// When a touch begins on a sensor.
template <class Sensor>
class SensorForceSource : public RandomForceSource {
 public:
  static void Declare(Engine::ClassBuilder& c) {
    RandomForceSource::Declare(c);
    c.Field("PassiveTouchSensor", &SensorForceSource::m_PassiveTouchSensor);
  }
  void OnEnable() override {
    Subscribe<&KippoPlayset::Core::TouchSensor::OnTrigger, &RandomForceSource::ApplyTapForce>(
        m_PassiveTouchSensor);
  }

 private:
  Engine::OnSelf<Sensor> m_PassiveTouchSensor{this};
};

class ForceOnTouch final : public SensorForceSource<KippoPlayset::Core::PassiveTouchSensor> {};
class ForceOnBlockableTouch final : public SensorForceSource<BlockablePassiveTouchSensor> {};

// When a piece arrives in a socket, or on the stack in it.
class ForceOnAttach final : public RandomForceSource {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;

 private:
  Engine::Ref<KippoPlayset::Sockets::Socket> m_Socket;
};

// When an event of an animation calls TriggerForce.
class ForceOnAnimationEvent final : public RandomForceSource {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void TriggerForce() { ApplyTapForce(); }
};

}  // namespace Glimmet::Effects
