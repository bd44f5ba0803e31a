/*
 * Keeps two lists: the items on their way through the opening, and the pile at rest, whose last
 * entry is the top. Adding and removing touch only the one neighbour that gets covered or
 * uncovered, so a MoveDown is answered by a MoveUp. The lid empties the first list in one go while
 * it leans over the opening.
 */
#include "playsets/kestrow/story/packing/Suitcase.h"

#include "engine/scene/Transform.h"
#include "playsets/kestrow/story/packing/PackableObject.h"
#include "playsets/kestrow/story/packing/SuitcaseLid.h"

using namespace Engine;

namespace Kestrow::Packing {

void Suitcase::Declare(ClassBuilder& c) {
  c.Field("HotSpot", &Suitcase::m_HotSpot);
  c.Field("MaxItemWidth", &Suitcase::m_MaxItemWidth);
}

SuitcaseLid& Suitcase::GetSuitcaseLid() const { return *m_SuitcaseLid; }

bool Suitcase::IsInHotspot(Vector2 point) const {
  Vector3 corner = GetTransform().PointToScene({m_HotSpot.X, m_HotSpot.Y});
  return Rect{corner.X, corner.Y, m_HotSpot.Width, m_HotSpot.Height}.Contains(point);
}

Vector2 Suitcase::GetTopOfSuitcase() const {
  return GetTransform().PointToScene({m_HotSpot.Center().X, m_HotSpot.Y}).XY();
}

Vector2 Suitcase::GetEdgeOfTopItem(float side) const {
  if (m_PackedStack.empty()) return GetTopOfSuitcase();
  const PackableObject& top = *m_PackedStack.back();
  // With a half height of 0.4, a side of 1 gives the point 0.4 above the item's place, and -1 the
  // one 0.4 below.
  return top.GetTopOfSuitcase() + Vector2(0, side * top.GetHalfHeight());
}

void Suitcase::Add(PackableObject& item) {
  if (std::count(m_PackedStack.begin(), m_PackedStack.end(), &item) > 0) return;
  if (!m_PackedStack.empty()) m_PackedStack.back()->MoveDown();
  m_PackedStack.push_back(&item);
}

PackableObject* Suitcase::Remove() {
  if (m_PackedStack.empty()) return nullptr;
  PackableObject* top = m_PackedStack.back().Get();
  m_PackedStack.pop_back();
  if (!m_PackedStack.empty()) m_PackedStack.back()->MoveUp();
  return top;
}

void Suitcase::InOpening(PackableObject& item) {
  // Taking it out first keeps an item from being listed twice, and makes it the last that came.
  ClearOfOpening(item);
  m_ObjectsInOpening.push_back(&item);
}

void Suitcase::ClearOfOpening(PackableObject& item) { std::erase(m_ObjectsInOpening, &item); }

bool Suitcase::IsOpeningInUse() const {
  // Entries can be null, so the length of the list does not tell.
  return std::ranges::any_of(m_ObjectsInOpening, [](const auto& item) { return item != nullptr; });
}

void Suitcase::InstantPackAllInOpening() {
  // The list is emptied before any item is called, so that one that calls ClearOfOpening meanwhile
  // cannot change the list being walked.
  Items items = std::exchange(m_ObjectsInOpening, {});
  std::erase(items, nullptr);
  for (const auto& item : items) item->InstantPack();
  for (auto item = items.rbegin(); item != items.rend(); ++item) (*item)->InstantMoveDown();
}

}  // namespace Kestrow::Packing

ENGINE_CLASS(Kestrow::Packing::Suitcase)
