#include "playsets/vimmel/hall/UpperFloor.h"

#include "engine/core/Fields.h"
#include "playset/core/flooring/IFloorable.h"
#include "playset/core/spots/SpotManager.h"

using namespace Engine;

namespace Vimmel::Spots {

void UpperFloor::Declare(ClassBuilder& c) {
  c.Field("GroundFloor", &UpperFloor::m_GroundFloor);
  c.Field("AirSocket", &UpperFloor::m_AirSocket);
}

void UpperFloor::OnEnable() { RegisterWith(KippoPlayset::Spots::SpotManager::GetInstance()); }

KippoPlayset::Flooring::FloorPoint UpperFloor::GetFloorBetween(Vector2 a, Vector2 b) {
  // From below it is no obstacle.
  if (const auto point = m_Segment->GetFloorBetween(a, b); point.Floor && a.Y >= b.Y) return point;
  return m_GroundFloor->GetFloorBetween(a, b);
}

void UpperFloor::UpdateDriver() {
  m_Segment->GetSocket()->ForEachContent([&](KippoPlayset::Sockets::ISocketable& piece) {
    if (!KippoPlayset::Flooring::FloorableUtil::IsFloored(piece)) m_AirSocket->Attach(&piece);
  });
}

}  // namespace Vimmel::Spots

ENGINE_CLASS(Vimmel::Spots::UpperFloor)
