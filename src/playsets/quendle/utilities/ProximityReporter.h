#pragma once

#include <cmath>

#include "engine/core/Event.h"
#include "engine/scene/Transform.h"

namespace Quendle {

// Tells by turns that its target has come close and has gone far; between the two distances nothing happens
// (hysteresis). After it is enabled, either may come first. Without a target it counts as close.
class ProximityReporter final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Event<ProximityReporter&> OnBecomeClose, OnBecomeFar;

  void SetTarget(Engine::Transform* target) { m_Target = target; }
  void SetCloseDistance(float distance) { m_CloseDistance = distance; }
  void SetFarDistance(float distance) { m_FarDistance = distance; }
  // In x and y.
  float GetDistance() const { return std::sqrt(GetDistanceSquared()); }
  float GetDistanceSquared() const;
  bool IsClose() const { return GetDistanceSquared() <= m_CloseDistance * m_CloseDistance; }
  bool IsFar() const { return GetDistanceSquared() >= m_FarDistance * m_FarDistance; }

  void OnEnable() override { m_Reported = Report::None; }
  void OnFrame() override;

 private:
  enum class Report { None, Close, Far };

  Engine::Ref<Engine::Transform> m_Target;
  float m_CloseDistance = 0, m_FarDistance = 0;
  Report m_Reported = Report::None;
};

}  // namespace Quendle
