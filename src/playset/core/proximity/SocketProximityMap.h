#pragma once

#include "playset/core/proximity/ProximityPointMap.h"
#include "playset/core/proximity/SocketProximityPoint.h"

namespace KippoPlayset::Sockets {

// The sockets below its object that pieces can snap into. It sorts them in its own space, so panning changes
// nothing; each parallax depth needs a map of its own, and so does what fingers hold and what falls.
class SocketProximityMap final : public Proximity::ProximityPointMap<SocketProximityPoint> {
 private:
  Engine::Vector2 GetMapPosition(Engine::Vector2 position) const override;
};

namespace SocketProximityUtil {

// The points of one map after the other.
std::vector<SocketProximityPoint*> GetPoints(Engine::Vector2 min, Engine::Vector2 max,
                                             std::span<const Engine::Ref<SocketProximityMap>> maps);

}  // namespace SocketProximityUtil

}  // namespace KippoPlayset::Sockets
