#include "playsets/quendle/utilities/GrabbedPanner.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Quendle {

void GrabbedPanner::Declare(ClassBuilder& c) {
  c.Field("PanDragger", &GrabbedPanner::m_PanDragger);
  c.Field("Grabbable", &GrabbedPanner::m_Grabbable);
  c.Field("Camera", &GrabbedPanner::m_Camera);
}

void GrabbedPanner::UpdateGrabbedPanner(Touch* touch) {
  if (!touch) return;
  // The pan lets go of a touch that has ever been bound.
  touch->SetHasEverBeenBound(false);
  if (m_Grabbable->GetTouch() != touch) m_Grabbable->Grab(m_Camera.Get(), *touch);
  m_PanDragger->ApplyDragForce();
}

}  // namespace Quendle

ENGINE_CLASS(Quendle::GrabbedPanner)
