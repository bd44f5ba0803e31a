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

bool PondDriverBase::IsInWater(const Core::Moveable& moveable) const {
  Vector2 place = moveable.GetPosition(), own = GetTransform().GetPosition().XY();
  return own.X + m_LeftBound <= place.X && place.X <= own.X + m_RightBound &&
         place.Y <= own.Y + m_WaterHeight;
}

void PondDriverBase::UpdateDriver() {
  if (m_SocketDriver) m_SocketDriver->UpdateSockets();
  WaterDriver::UpdateDriver();
}

}  // namespace KippoPlayset::Spots::Water

ENGINE_CLASS(KippoPlayset::Spots::Water::PondDriver)
