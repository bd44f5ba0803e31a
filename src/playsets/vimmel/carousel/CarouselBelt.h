#pragma once

#include <vector>
#include "playsets/vimmel/carousel/CarouselSlot.h"

namespace Vimmel::Spots {

// The ring of the slots below its object. They creep to the right from its origin, one slot's width at a
// time; then the last one becomes the first.
class CarouselBelt final : public Engine::Component {
 public:
  // Not while it has no slots or no width.
  bool IsInitialized() const { return m_SlotWidth != 0; }
  void Initialize(float width);

  // Only once it is initialized.
  CarouselSlot& GetFirstSlot() const { return *m_Slots.front(); }
  CarouselSlot& GetLastSlot() const { return *m_Slots.back(); }
  // The last slot has reached the end, and the belt waits for Advance.
  bool IsStopped() const { return m_ScrollPosition == m_SlotWidth; }
  void Advance();
  // One step.
  void UpdateBelt(float speed);

 private:
  std::vector<Engine::Ref<CarouselSlot>> m_Slots;
  float m_SlotWidth = 0, m_ScrollPosition = 0;
};

}  // namespace Vimmel::Spots
