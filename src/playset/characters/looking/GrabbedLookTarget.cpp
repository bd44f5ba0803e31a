#include "playset/characters/looking/GrabbedLookTarget.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoPlayset::Looking {

void GrabbedLookTarget::Declare(ClassBuilder& c) {
  c.Field("Grabbable", &GrabbedLookTarget::m_Grabbable);
  c.Field("Map", &GrabbedLookTarget::m_Map);
}

Vector2 GrabbedLookTarget::GetPosition() const { return GetTransform().GetPosition().XY(); }

void GrabbedLookTarget::OnEnable() {
  // Found now: when the grab is heard, the piece may be between two sockets and below no map.
  m_Map.Get();
  Subscribe<&Core::Grabbable::OnGrab, &GrabbedLookTarget::Activate>(m_Grabbable);
  Subscribe<&Core::Grabbable::OnRelease, &GrabbedLookTarget::Deactivate>(m_Grabbable);
}

}  // namespace KippoPlayset::Looking

ENGINE_CLASS(KippoPlayset::Looking::GrabbedLookTarget)
