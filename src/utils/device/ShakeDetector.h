#pragma once

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/scene/Component.h"

namespace KippoUtils {

// Notices when the child shakes the device.
class ShakeDetector final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // At every physics step for as long as the device is being shaken.
  Engine::Event<ShakeDetector&> ShakeDetected;

  void OnStart() override;
  void OnFixedStep() override;

 private:
  // The square of the change, in units of gravity, that counts as shaking.
  float m_ShakeAllowance = 5;
  // How quickly the usual acceleration follows the present one.
  static constexpr float LowPassFilterFactor = 1.0f / 60;
  Engine::Vector3 m_LowPassValue;
};

}  // namespace KippoUtils
