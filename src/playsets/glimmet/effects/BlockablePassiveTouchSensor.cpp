/*
 * Cuts a box out of the area of a touch sensor: a point counts if it lies outside the blocker and
 * inside the sensor's own area. Without a blocker, the sensor's own test decides alone.
 */
#include "playsets/glimmet/effects/BlockablePassiveTouchSensor.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Glimmet::Effects {

void BlockablePassiveTouchSensor::Declare(ClassBuilder& c) {
  TouchSensor::Declare(c);
  c.Field("Blocker", &BlockablePassiveTouchSensor::m_Blocker);
}

bool BlockablePassiveTouchSensor::Contains(Vector2 point) const {
  return !(m_Blocker && m_Blocker->Contains(point)) && TouchSensor::Contains(point);
}

}  // namespace Glimmet::Effects

ENGINE_CLASS(Glimmet::Effects::BlockablePassiveTouchSensor)
