/*
 * Sorts sockets in the space of the map's object, and joins the hits of several maps in one list.
 */
#include "playset/core/proximity/SocketProximityMap.h"

#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoPlayset::Sockets {

Vector2 SocketProximityMap::GetMapPosition(Vector2 position) const {
  return GetTransform().PointFromScene(position).XY();
}

std::vector<SocketProximityPoint*> SocketProximityUtil::GetPoints(
    Vector2 min, Vector2 max, std::span<const Ref<SocketProximityMap>> maps) {
  // Pointers are copied out because a map's view ends at its next query. Order from left to right
  // holds only within each map.
  std::vector<SocketProximityPoint*> points;
  for (const Ref<SocketProximityMap>& map : maps)
    if (map)
      for (const Ref<SocketProximityPoint>& point : map->GetPoints(min, max)) points.push_back(point.Get());
  return points;
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::SocketProximityMap)
