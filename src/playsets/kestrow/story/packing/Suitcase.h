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
  // What is let go there is packed.
  bool IsInHotspot(Engine::Vector2 point) const;
  // So is a near miss, which hops in: small children aim at the front, or just pull a thing down.
  bool IsInCatchArea(Engine::Vector2 point) const;
  // The middle of the rim.
  Engine::Vector2 GetTopOfSuitcase() const;
  // The top and the bottom edge of the top item at rest; the rim while it is empty.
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

  // In its own space. Its lower edge is the rim.
  Engine::Rect m_HotSpot{0, 1, 1, 1};
  // In its own space, too.
  Engine::Rect m_CatchArea;
  float m_MaxItemWidth = 2;
  Engine::InChildren<SuitcaseLid> m_SuitcaseLid{this};
  Items m_ObjectsInOpening, m_PackedStack;
};

}  // namespace Kestrow::Packing
