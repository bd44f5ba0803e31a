/*
 * Moves the carousel by one step and, whenever the belt stops, empties its last slot and offers
 * baggage to its first.
 */
#include "playsets/vimmel/carousel/CarouselDriver.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"
#include "playset/core/spots/SpotManager.h"

using namespace Engine;

namespace Vimmel::Spots {

void CarouselDriver::Declare(ClassBuilder& c) {
  c.Field("Speed", &CarouselDriver::m_Speed);
  c.Field("BaggageFrequency", &CarouselDriver::m_BaggageFrequency);
}

void CarouselDriver::OnEnable() { RegisterWith(KippoPlayset::Spots::SpotManager::GetInstance()); }

void CarouselDriver::UpdateDriver() {
  // Tried again in each step until the belt has slots and a width.
  if (!m_Belt->IsInitialized()) {
    m_Belt->Initialize(m_Outlet->GetTransform().GetPosition().X - m_Belt->GetTransform().GetPosition().X);
  } else if (m_Belt->IsStopped()) {
    // Must precede Advance, which makes this slot the first.
    m_Outlet->Add(m_Belt->GetLastSlot().GetSocket().GetFirstContent());
    m_Belt->Advance();
    m_Inlet->AttemptSpawn(m_Belt->GetFirstSlot(), m_BaggageFrequency);
  }
  m_Belt->UpdateBelt(m_Speed);
  // Follows the belt, so the baggage aims at where the slot is now.
  m_Inlet->UpdateInlet();
  m_Outlet->UpdateOutlet();
}

}  // namespace Vimmel::Spots

ENGINE_CLASS(Vimmel::Spots::CarouselDriver)
