#include "playset/scene/common/SpringRideDragger.h"

#include "engine/core/Fields.h"
#include "playset/scene/common/SinglePartDriver.h"

using namespace Engine;

namespace KippoPlayset::Spots::Common {

void SpringRideDragger::Declare(ClassBuilder& c) {
  c.Field("Rotatable", &SpringRideDragger::m_Rotatable);
  c.Field("Stretchable", &SpringRideDragger::m_Stretchable);
  c.Field("Grabbable", &SpringRideDragger::m_Grabbable);
  c.Field("Strength", &SpringRideDragger::m_Strength);
  c.Field("Damping", &SpringRideDragger::m_Damping);
  c.Field("Limit", &SpringRideDragger::m_Limit);
}

void SpringRideDragger::OnEnable() {
  Subscribe<&Core::Grabbable::OnGrab, &SpringRideDragger::OnGrab>(m_Grabbable);
}

void SpringRideDragger::UpdateDragger() {
  if (!IsGrabbed()) return;
  Vector2 target = m_GrabOrigin + (m_Grabbable->GetTouchPosition() - m_GrabOrigin).ClampedToLength(m_Limit);
  Vector2 force = m_Strength * (target - m_Grabbable->GetPosition() - m_Grabbable->GetGrabOffset());
  if (m_Stretchable) {
    m_Stretchable->ApplyForce(force);
    m_Stretchable->SetDistanceVelocity(m_Stretchable->GetDistanceVelocity() * (1 - m_Damping));
  }
  if (m_Rotatable) {
    m_Rotatable->ApplyForce(force);
    m_Rotatable->SetAngularVelocity(m_Rotatable->GetAngularVelocity() * (1 - m_Damping));
  }
}

// Steps the first SpringRideDragger on its object or below.
class SpringRideDriver final : public SinglePartDriver<SpringRideDragger> {
  void Step(SpringRideDragger& dragger) override { dragger.UpdateDragger(); }
};

}  // namespace KippoPlayset::Spots::Common

ENGINE_CLASS(KippoPlayset::Spots::Common::SpringRideDragger)
ENGINE_CLASS(KippoPlayset::Spots::Common::SpringRideDriver)
