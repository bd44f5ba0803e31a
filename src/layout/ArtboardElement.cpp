/*
 * Finds the artboard above an element and measures the element's rectangle for the classes that
 * place or size it. If the rectangle comes from renderers and is still empty at creation, OnCreate
 * remembers that and OnStart repeats the creation step. Both hooks end in the base class, whose
 * flags decide whether Apply really runs.
 */
#include "layout/ArtboardElement.h"

#include <stdexcept>

#include "engine/core/Fields.h"
#include "engine/core/Format.h"
#include "engine/scene/Transform.h"
#include "layout/Artboard.h"
#include "utils/components/RendererExtensions.h"

using namespace Engine;

namespace KippoLayout {

void ArtboardElement::Declare(ClassBuilder& c) {
  LayoutComponent::Declare(c);
  c.Field("Center", &ArtboardElement::m_Center);
  c.Field("Extents", &ArtboardElement::m_Extents);
  c.Field("UseRendererBounds", &ArtboardElement::m_UseRendererBounds);
}

// Objects are activated from top to bottom, and many a picture is made by a component that comes after this
// one. Then the layout at creation has to wait for it.
void ArtboardElement::OnCreate() {
  // The qualified call passes over overrides of GetBounds, so this looks at the renderers alone.
  // It must come before the base call, whose Apply may already change the object.
  m_WasEmpty = m_UseRendererBounds && ArtboardElement::GetBounds().Extents == Vector3();
  LayoutComponent::OnCreate();
}

void ArtboardElement::OnStart() {
  if (m_WasEmpty) LayoutComponent::OnCreate();
  LayoutComponent::OnStart();
}

Artboard& ArtboardElement::GetArtboard() const {
  // The search begins at the parent, so an artboard on the element's own object does not count.
  SceneObject* parent = GetSceneObject().GetParent();
  Artboard* artboard = parent ? parent->GetComponentInParents<Artboard>() : nullptr;
  if (!artboard) {
    std::string self = Format("{0} ({1})", GetName(), GetClass()->GetFullName());
    throw std::logic_error(Format("{0} must be a child of Artboard component", self));
  }
  return *artboard;
}

float ArtboardElement::GetArtboardHeight() const { return GetArtboard().GetBounds().Size().Y; }

Bounds ArtboardElement::GetBounds() const {
  if (m_UseRendererBounds) return KippoUtils::RendererExtensions::GetFlatBounds(GetSceneObject());
  Vector3 center = GetTransform().PointToScene(m_Center);
  // Center and corner are both transformed as points, and their difference is the extents. That
  // brings in the scale: without rotation, an extent of 2 under a scale of 3 becomes 6.
  return {center, GetTransform().PointToScene(m_Center + m_Extents) - center};
}

Bounds ArtboardElement::GetLocalBounds() const {
  Bounds bounds = GetBounds();
  Vector3 center = GetTransform().PointFromScene(bounds.Center);
  return {center, GetTransform().PointFromScene(bounds.Max()) - center};
}

}  // namespace KippoLayout
