/*
 * Activate and Deactivate switch the whole scene object, not just this component, so whatever else
 * it carries goes along.
 */
#include "layout/OverlayElement.h"

#include "engine/scene/SceneObject.h"

namespace KippoLayout {

void OverlayElement::Declare(Engine::ClassBuilder& c) {
  c.Field("OverlayType", &OverlayElement::m_OverlayType);
}

void OverlayElement::Activate() { GetSceneObject().SetActive(true); }
void OverlayElement::Deactivate() { GetSceneObject().SetActive(false); }

}  // namespace KippoLayout

ENGINE_CLASS(KippoLayout::OverlayElement)
