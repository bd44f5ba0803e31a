#include "engine/ui/LayoutGroup.h"

#include <algorithm>
#include <limits>

#include "engine/ui/RectTransform.h"

namespace Engine {
namespace {

float Along(LayoutAxis axis, Vector2 vector) { return axis == LayoutAxis::Horizontal ? vector.X : vector.Y; }

template <class Visit>
void VisitItems(const SceneObject& group, const Visit& visit) {
  for (size_t i = 0; i < group.GetChildCount(); ++i) {
    SceneObject& child = group.GetChild(i);
    if (!child.IsActiveSelf() || child.IsBeingDestroyed()) continue;
    if (auto* item = child.GetComponent<RectTransform>()) visit(*item);
  }
}

// What the item asks for, with all values given.
LayoutSize Measure(const RectTransform& item, LayoutAxis axis) {
  constexpr int None = std::numeric_limits<int>::min();
  struct Vote {
    float Value = -1;
    int Priority = None;
    void Add(float value, int priority) {
      if (value >= 0 && std::pair(priority, value) > std::pair(Priority, Value)) *this = {value, priority};
    }
  } min, preferred, flexible;
  for (const auto& component : item.GetSceneObject().GetComponentList()) {
    const auto* element = Cast<ILayoutElement>(component.get());
    if (!element || !component->IsEnabled() || component->IsBeingDestroyed()) continue;
    LayoutSize size = element->GetLayoutSize(axis);
    int priority = element->GetLayoutPriority();
    min.Add(size.Min, priority);
    preferred.Add(size.Preferred, priority);
    flexible.Add(size.Flexible, priority);
  }
  if (min.Priority == None && preferred.Priority == None && flexible.Priority == None) {
    float own = Along(axis, item.GetRect().Size());
    return {own, own, 0};
  }
  float least = std::max(min.Value, 0.0f);
  return {least, std::max(preferred.Value, least), std::max(flexible.Value, 0.0f)};
}

}  // namespace

void LayoutGroup::Declare(ClassBuilder& c) {
  c.Field("Axis", &LayoutGroup::m_Axis);
  c.Field("Spacing", &LayoutGroup::m_Spacing);
  c.Field("Padding", &LayoutGroup::m_Padding);
  c.Field("Alignment", &LayoutGroup::m_Alignment);
}

void LayoutGroup::OnPresenceChanged(bool isPresent) {
  if (isPresent) RectTransform::Of(GetSceneObject());
}

LayoutSize LayoutGroup::GetLayoutSize(LayoutAxis axis) const {
  LayoutSize all{0, 0, 0};
  float gap = 0;
  VisitItems(GetSceneObject(), [&](const RectTransform& item) {
    LayoutSize size = Measure(item, axis);
    if (axis == m_Axis)
      all = {all.Min + gap + size.Min, all.Preferred + gap + size.Preferred, all.Flexible + size.Flexible};
    else
      all = {std::max(all.Min, size.Min), std::max(all.Preferred, size.Preferred),
             std::max(all.Flexible, size.Flexible)};
    gap = m_Spacing;
  });
  float padding = 2 * Along(axis, m_Padding);
  return {all.Min + padding, all.Preferred + padding, all.Flexible};
}

void LayoutGroup::PlaceItems(const Rect& rect) const {
  bool isRow = m_Axis == LayoutAxis::Horizontal;
  LayoutAxis across = isRow ? LayoutAxis::Vertical : LayoutAxis::Horizontal;
  LayoutSize all = GetLayoutSize(m_Axis);
  float room = Along(m_Axis, rect.Size()), breadth = Along(across, rect.Size() - m_Padding * 2);
  // How far the items get from their least size to the one that they prefer, and what comes on top of that.
  float growth = all.Preferred > all.Min ? Clamp01((room - all.Min) / (all.Preferred - all.Min)) : 0;
  float spare = room - Lerp(all.Min, all.Preferred, growth);
  bool isShared = spare > 0 && all.Flexible > 0;
  float share = isShared ? spare / all.Flexible : 0;

  // From the left edge, or down from the top.
  float way = Along(m_Axis, m_Padding) + (isShared ? 0 : spare * (isRow ? m_Alignment.X : 1 - m_Alignment.Y));
  VisitItems(GetSceneObject(), [&](RectTransform& item) {
    LayoutSize asked = Measure(item, m_Axis), askedAcross = Measure(item, across);
    float length = Lerp(asked.Min, asked.Preferred, growth) + asked.Flexible * share;
    float width = std::max(askedAcross.Min,
                           askedAcross.Flexible > 0 ? breadth : std::min(breadth, askedAcross.Preferred));
    float side = Along(across, m_Padding) + (breadth - width) * Along(across, m_Alignment);
    item.Cover(isRow ? Rect{rect.X + way, rect.Y + side, length, width}
                     : Rect{rect.X + side, rect.Top() - way - length, width, length});
    way += length + m_Spacing;
  });
}

}  // namespace Engine

ENGINE_CLASS(Engine::LayoutGroup)
