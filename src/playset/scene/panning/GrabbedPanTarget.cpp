/*
 * Registers its Moveable with the tracker on a grab and takes it out again on release or when
 * disabled.
 */
#include "playset/scene/panning/GrabbedPanTarget.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Panning {

void GrabbedPanTarget::Declare(ClassBuilder& c) {
  c.Field("Grabbable", &GrabbedPanTarget::m_Grabbable);
  c.Field("Moveable", &GrabbedPanTarget::m_Moveable);
  c.Field("Tracker", &GrabbedPanTarget::m_Tracker);
}

void GrabbedPanTarget::OnEnable() {
  Subscribe<&Core::Grabbable::OnGrab, &GrabbedPanTarget::OnGrab>(m_Grabbable);
  Subscribe<&Core::Grabbable::OnRelease, &GrabbedPanTarget::OnRelease>(m_Grabbable);
}

void GrabbedPanTarget::OnGrab() {
  // Without a tracker above, grabbing has no effect on the pan.
  if (m_Tracker) m_Tracker->Add(m_Moveable.Get());
}

// OnDisable calls this too, so it also runs when nothing is held.
void GrabbedPanTarget::OnRelease() {
  if (m_Tracker) m_Tracker->Remove(m_Moveable.Get());
}

}  // namespace KippoPlayset::Panning

ENGINE_CLASS(KippoPlayset::Panning::GrabbedPanTarget)
