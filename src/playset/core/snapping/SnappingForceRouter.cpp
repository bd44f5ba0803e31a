/*
 * Listens to a SnappingForce while passing each force, without its place, to the target that
 * PreferSpring picks. The spring's ApplyForce can then limit the energy of the push.
 */
#include "playset/core/snapping/SnappingForceRouter.h"

#include "engine/core/Fields.h"
#include "playset/core/springs/ISpring.h"

using namespace Engine;

namespace KippoPlayset::Sockets {

void SnappingForceRouter::Declare(ClassBuilder& c) {
  c.Field("SnappingForce", &SnappingForceRouter::m_SnappingForce);
  c.Field("Target", &SnappingForceRouter::m_Target);
}

void SnappingForceRouter::OnEnable() {
  Subscribe<&SnappingForce::OnForceAt, &SnappingForceRouter::OnForceAt>(m_SnappingForce);
}

void SnappingForceRouter::OnForceAt(Vector2 force, Vector2) {
  // When PreferSpring gives null, the force is dropped.
  if (Core::IForceable* target = Core::PreferSpring(m_Target.Get())) target->ApplyForce(force);
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::SnappingForceRouter)
