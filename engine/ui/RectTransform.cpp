#include "engine/ui/RectTransform.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"
#include "engine/ui/LayoutGroup.h"

namespace Engine {

void RectTransform::Declare(ClassBuilder& c) {
  c.Field("AnchorMin", &RectTransform::m_AnchorMin);
  c.Field("AnchorMax", &RectTransform::m_AnchorMax);
  c.Field("Pivot", &RectTransform::m_Pivot);
  c.Field("SizeDelta", &RectTransform::m_SizeDelta);
  c.Field("AnchorOffset", &RectTransform::m_AnchorOffset);
}

RectTransform& RectTransform::Of(SceneObject& object) {
  RectTransform* rectangle = object.GetComponent<RectTransform>();
  return rectangle ? *rectangle : object.AddComponent<RectTransform>();
}

const RectTransform* RectTransform::GetAbove() const {
  const SceneObject* parent = GetSceneObject().GetParent();
  return parent ? parent->GetComponent<RectTransform>() : nullptr;
}

Vector2 RectTransform::GetSize() const {
  const RectTransform* above = GetAbove();
  return above ? m_SizeDelta + (m_AnchorMax - m_AnchorMin) * above->GetSize() : m_SizeDelta;
}

Rect RectTransform::GetRect() const {
  Vector2 size = GetSize();
  return {-m_Pivot.X * size.X, -m_Pivot.Y * size.Y, size.X, size.Y};
}

Vector2 RectTransform::GetAnchorPoint(const RectTransform& above) const {
  Vector2 anchor = m_AnchorMin + (m_AnchorMax - m_AnchorMin) * m_Pivot;
  return (anchor - above.m_Pivot) * above.GetSize();
}

bool RectTransform::WasMoved() const { return GetTransform().GetLocalPosition().XY() != m_PlacedAt; }

Vector2 RectTransform::GetAnchorOffset() const {
  Vector2 position = GetTransform().GetLocalPosition().XY();
  const RectTransform* above = GetAbove();
  if (!above) return position;
  if (!WasMoved()) return m_AnchorOffset;
  // What a scene file says of a new rectangle goes before its transform.
  if (!m_IsPlaced && m_AnchorOffset != Vector2()) return m_AnchorOffset;
  return position - (m_PlacedBelow == above ? m_PlacedFrom : GetAnchorPoint(*above));
}

void RectTransform::Place() {
  RectTransform* above = const_cast<RectTransform*>(GetAbove());
  if (!above) return;
  m_AnchorOffset = GetAnchorOffset();
  m_IsPlaced = true;
  m_PlacedBelow = above;
  m_PlacedFrom = GetAnchorPoint(*above);
  m_PlacedAt = m_PlacedFrom + m_AnchorOffset;
  GetTransform().SetLocalPosition({m_PlacedAt, GetTransform().GetLocalPosition().Z});
}

void RectTransform::Cover(const Rect& rect) {
  const RectTransform& above = *GetAbove();
  m_SizeDelta = rect.Size() - (m_AnchorMax - m_AnchorMin) * above.GetSize();
  SetAnchorOffset(Vector2(rect.X, rect.Y) + m_Pivot * rect.Size() - GetAnchorPoint(above));
}

void RectTransform::Arrange() {
  Place();
  if (auto* group = GetComponent<LayoutGroup>(); group && group->IsEnabled()) group->PlaceItems(GetRect());
  const SceneObject& object = GetSceneObject();
  for (size_t i = 0; i < object.GetChildCount(); ++i)
    if (RectTransform* below = object.GetChild(i).GetComponent<RectTransform>()) below->Arrange();
}

// Parts of the engine come before the first callback, those above before those below.
void RectTransform::OnPresenceChanged(bool isPresent) {
  if (isPresent) Place();
}

void RectTransform::SetAnchors(Vector2 min, Vector2 max) {
  Place();
  m_AnchorMin = min;
  m_AnchorMax = max;
  Arrange();
}
void RectTransform::SetPivot(Vector2 pivot) {
  Place();
  m_Pivot = pivot;
  Arrange();
}
void RectTransform::SetSizeDelta(Vector2 delta) {
  if (m_SizeDelta == delta) return;
  m_SizeDelta = delta;
  Arrange();
}
void RectTransform::SetSize(Vector2 size) { SetSizeDelta(m_SizeDelta + size - GetSize()); }

void RectTransform::SetAnchorOffset(Vector2 position) {
  if (!GetAbove()) return GetTransform().SetLocalPosition({position, GetTransform().GetLocalPosition().Z});
  m_AnchorOffset = position;
  m_PlacedAt = GetTransform().GetLocalPosition().XY();
  Place();
}

}  // namespace Engine

ENGINE_CLASS(Engine::RectTransform)
