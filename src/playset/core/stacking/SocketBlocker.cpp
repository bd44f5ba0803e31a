/*
 * Tests points against the colliders it has switched off, and registers with the map above it.
 */
#include "playset/core/stacking/SocketBlocker.h"

#include "engine/core/Fields.h"
#include "playset/core/stacking/SocketBlockerMap.h"

using namespace Engine;

namespace KippoPlayset::Sockets {

void SocketBlocker::Declare(ClassBuilder& c) {
  c.Field("AllowsEating", &SocketBlocker::m_AllowsEating);
  c.Field("Colliders", &SocketBlocker::m_Colliders);
}

void SocketBlocker::OnEnable() {
  for (Collider& collider : m_Colliders) collider.SetEnabled(false);
  RegisterWith(m_Map);
}

bool SocketBlocker::IsBlocking(Vector2 point, int rank) const {
  // A higher rank is nearer: a blocker at rank 5 can hide a point at rank 4, but none at 5 or 6.
  if (rank >= m_Layer->GetRank()) return false;
  // The object's active state counts here, because OnEnable has disabled the colliders themselves.
  for (const Collider& collider : m_Colliders)
    if (collider.GetSceneObject().IsActive() && collider.Contains(point)) return true;
  return false;
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::SocketBlocker)
