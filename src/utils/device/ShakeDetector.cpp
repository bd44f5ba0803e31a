/*
 * Raises ShakeDetected on each fixed step in which the acceleration strays far enough from its
 * smoothed course.
 */
#include "utils/device/ShakeDetector.h"

#include "engine/core/Fields.h"
#include "engine/input/Input.h"

using namespace Engine;

namespace KippoUtils {

void ShakeDetector::Declare(ClassBuilder& c) { c.Field("ShakeAllowance", &ShakeDetector::m_ShakeAllowance); }

// Starting from the present reading keeps gravity from counting as a shake at first.
void ShakeDetector::OnStart() { m_LowPassValue = Input::GetAcceleration(); }

void ShakeDetector::OnFixedStep() {
  Vector3 acceleration = Input::GetAcceleration();
  m_LowPassValue = Vector3::Lerp(m_LowPassValue, acceleration, LowPassFilterFactor);
  // The allowance is compared with a square: 4 means a difference of 2.
  if ((acceleration - m_LowPassValue).LengthSquared() >= m_ShakeAllowance) ShakeDetected.Raise(*this);
}

}  // namespace KippoUtils

ENGINE_CLASS(KippoUtils::ShakeDetector)
