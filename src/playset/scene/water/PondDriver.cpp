/*
 * Turns the bounds and water height of a pond, which are offsets from its own position, into scene
 * coordinates at each query, so the water moves with its object. A step moves the sockets first
 * and then, through the base, the waves.
 */
#include "playset/scene/water/PondDriver.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoPlayset::Spots::Water {

void PondDriverBase::Declare(ClassBuilder& c) {
  c.Field("LeftBound", &PondDriverBase::m_LeftBound);
  c.Field("RightBound", &PondDriverBase::m_RightBound);
  c.Field("WaterHeight", &PondDriverBase::m_WaterHeight);
}

bool PondDriverBase::HasWaterAt(float x) const {
  const float own = GetTransform().GetPosition().X;
  // Both edges count as water: at x 2 with bounds of -1 and 3, that is 1 to 5.
  return own + m_LeftBound <= x && x <= own + m_RightBound;
}

float PondDriverBase::GetWaterLine() const { return GetTransform().GetPosition().Y + m_WaterHeight; }

bool PondDriverBase::IsInWater(const Core::Moveable& moveable) const {
  return HasWaterAt(moveable.GetPosition().X) && moveable.GetPosition().Y <= GetWaterLine();
}

void PondDriverBase::UpdateDriver() {
  if (m_SocketDriver) m_SocketDriver->UpdateSockets();
  WaterDriver::UpdateDriver();
}

}  // namespace KippoPlayset::Spots::Water

ENGINE_CLASS(KippoPlayset::Spots::Water::PondDriver)
