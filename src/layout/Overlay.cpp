/*
 * Compares the chosen type with that of the overlay elements below and activates or deactivates
 * each. This happens at creation, and again whenever OnOverlayTypeChanged is called.
 */
#include "layout/Overlay.h"

#include "engine/scene/SceneObject.h"

namespace KippoLayout {

void Overlay::Declare(Engine::ClassBuilder& c) { c.Field("ActiveOverlay", &Overlay::m_ActiveOverlay); }

void Overlay::OnOverlayTypeChanged() {
  for (IOverlayElement* element : GetComponentsInChildren<IOverlayElement>(true))
    element->GetOverlayType() == m_ActiveOverlay ? element->Activate() : element->Deactivate();
}

}  // namespace KippoLayout

ENGINE_CLASS(KippoLayout::Overlay)
