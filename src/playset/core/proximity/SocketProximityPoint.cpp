/*
 * Keeps a socket listed in the nearest map above it. A plain move only marks the point as dirty in
 * its map, while a move in the hierarchy looks for the map again. All changes of map go through
 * SetProximityMap, which leaves the old one before it joins the new.
 */
#include "playset/core/proximity/SocketProximityPoint.h"

#include "engine/scene/Transform.h"
#include "playset/core/proximity/SocketProximityMap.h"

using namespace Engine;

namespace KippoPlayset::Sockets {

Vector2 SocketProximityPoint::GetPosition() const {
  return GetSocket() ? GetSocket()->GetPosition() : GetTransform().GetPosition().XY();
}

void SocketProximityPoint::OnEnable() {
  if (!GetSocket()) return;
  auto* moveable = GetSocket()->GetComponent<Core::Moveable>();
  Subscribe<&Core::Moveable::OnDidMove, &SocketProximityPoint::UpdatePoint>(moveable);
  Subscribe<&Core::Moveable::OnDidMoveInHierarchy, &SocketProximityPoint::RefreshProximityMap>(moveable);
  RefreshProximityMap();
}

void SocketProximityPoint::UpdatePoint() {
  if (m_ProximityMap) m_ProximityMap->UpdatePoint(*this);
}

void SocketProximityPoint::RefreshProximityMap() {
  // An inactive point gets null, so a change in the hierarchy cannot list it again.
  SetProximityMap(IsActiveAndEnabled() ? GetComponentInParents<SocketProximityMap>() : nullptr);
}

void SocketProximityPoint::SetProximityMap(SocketProximityMap* map) {
  if (m_ProximityMap == map) return;
  if (m_ProximityMap) m_ProximityMap->RemovePoint(*this);
  m_ProximityMap = map;
  if (map) map->AddPoint(*this);
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::SocketProximityPoint)
