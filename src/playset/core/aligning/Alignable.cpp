/*
 * Finds an anchor by its exact class and shifts the moveable by the gap between that anchor and a
 * point.
 */
#include "playset/core/aligning/Alignable.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Core {

void Alignable::Declare(ClassBuilder& c) { c.Field("Moveable", &Alignable::m_Moveable); }

AlignableAnchor* Alignable::GetAnchor(const ClassInfo* kind) const {
  for (AlignableAnchor& anchor : m_Anchors)
    if (anchor.GetClass() == kind && anchor.GetComponentInParents<Alignable>() == this) return &anchor;
  return nullptr;
}

void Alignable::AlignAnchorWithPoint(AlignableAnchor* anchor, Vector2 point) {
  if (!anchor || !m_Moveable) return;
  OnWillAlign.Raise(*this, *anchor, point);
  // Both positions are read after OnWillAlign, so a listener's move counts. With the moveable at
  // 1, the anchor at 3 and the point at 5, it goes to 3.
  m_Moveable->SetPosition(m_Moveable->GetPosition() + (point - anchor->GetPosition()));
  OnDidAlign.Raise(*this, *anchor, point);
}

}  // namespace KippoPlayset::Core

ENGINE_CLASS(KippoPlayset::Core::Alignable)
