#pragma once

#include <vector>

#include "engine/core/Math.h"
#include "engine/scene/Lookup.h"

namespace Kestrow::Packing {

class PackableObject;
class SuitcaseLid;

// Keeps the pile of what is packed, a stack, and knows the places that things fly to. Its front wall lies at
// its own depth; what is packed lies 0.5 behind that, and what is held 0.5 before it.
class Suitcase final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  SuitcaseLid& GetSuitcaseLid() const;
  float GetMaxItemWidth() const { return m_MaxItemWidth; }
  // What is let go with its origin there is packed.
  bool IsInHotspot(Engine::Vector2 point) const;
  // The middle of the hot spot's lower edge.
  Engine::Vector2 GetTopOfSuitcase() const;
  // The top and the bottom edge of the top item at rest; while it is empty, the same place.
  Engine::Vector2 GetTopOfContents() const { return GetEdgeOfTopItem(1); }
  Engine::Vector2 GetSecondPosition() const { return GetEdgeOfTopItem(-1); }

  int GetCount() const { return static_cast<int>(m_PackedStack.size()); }
  // Pushes the one that was on top down. Does nothing for one that is in the pile.
  void Add(PackableObject& item);
  // Takes the top one off, and the one below comes up. Null when it is empty.
  PackableObject* Remove();

  // An item is in the opening from the start of its flight until it rests, is taken out or is gone.
  void InOpening(PackableObject& item);
  void ClearOfOpening(PackableObject& item);
  bool IsOpeningInUse() const;
  // The one that came last ends on top.
  void InstantPackAllInOpening();

 private:
  using Items = std::vector<Engine::Ref<PackableObject>>;

  Engine::Vector2 GetEdgeOfTopItem(float side) const;

  // In its own space. At its lower edge things rest.
  Engine::Rect m_HotSpot{0, 1, 1, 1};
  float m_MaxItemWidth = 2;
  Engine::InChildren<SuitcaseLid> m_SuitcaseLid{this};
  Items m_ObjectsInOpening, m_PackedStack;
};

}  // namespace Kestrow::Packing
