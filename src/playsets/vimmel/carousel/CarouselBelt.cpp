/*
 * Lays the slots out side by side and shifts them all by one shared scroll position.
 */
#include "playsets/vimmel/carousel/CarouselBelt.h"

#include <algorithm>

using namespace Engine;

namespace Vimmel::Spots {

void CarouselBelt::Initialize(float width) {
  const std::vector<CarouselSlot*> slots = GetComponentsInChildren<CarouselSlot>();
  if (IsInitialized() || slots.empty()) return;
  m_Slots.assign(slots.begin(), slots.end());
  m_SlotWidth = width / static_cast<float>(slots.size());
  UpdateBelt(0);
}

void CarouselBelt::Advance() {
  m_ScrollPosition = 0;
  // The reset and this shift cancel out: with a width of 3, slot 1 at 3 + 3 becomes slot 2 at 6.
  std::rotate(m_Slots.begin(), m_Slots.end() - 1, m_Slots.end());
}

void CarouselBelt::UpdateBelt(float speed) {
  // Ends exactly on the width, which the comparison in IsStopped relies on.
  m_ScrollPosition = std::min(m_ScrollPosition + speed, m_SlotWidth);
  for (size_t i = m_Slots.size(); i-- > 0;)
    m_Slots[i]->GetMoveable().SetLocalPosition({m_SlotWidth * static_cast<float>(i) + m_ScrollPosition, 0});
}

}  // namespace Vimmel::Spots

ENGINE_CLASS(Vimmel::Spots::CarouselBelt)
