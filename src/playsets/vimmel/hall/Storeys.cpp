/*
 * Asks the floors in list order and returns the first hit, so the list must stay sorted; with no
 * hit the point has no floor.
 */
#include "playsets/vimmel/hall/Storeys.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Vimmel::Spots {

void Storeys::Declare(ClassBuilder& c) { c.Field("Floors", &Storeys::m_Floors); }

KippoPlayset::Flooring::FloorPoint Storeys::GetFloorBetween(Vector2 a, Vector2 b) {
  for (const auto& floor : m_Floors)
    if (const auto point = floor->GetFloorBetween(a, b); point.Floor) return point;
  return {};
}

}  // namespace Vimmel::Spots

ENGINE_CLASS(Vimmel::Spots::Storeys)
