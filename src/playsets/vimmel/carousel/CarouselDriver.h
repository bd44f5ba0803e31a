#pragma once

#include "playset/core/spots/ISpotDriver.h"
#include "playsets/vimmel/carousel/CarouselBelt.h"
#include "playsets/vimmel/carousel/CarouselInlet.h"
#include "playsets/vimmel/carousel/CarouselOutlet.h"

namespace Vimmel::Spots {

// The step of the baggage carousel, whose belt, inlet and outlet lie below it. The belt reaches from its own
// origin to the outlet on its right.
class CarouselDriver final : public Engine::Component, public virtual KippoPlayset::Spots::ISpotDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;
  void UpdateDriver() override;

 private:
  // In units per step.
  float m_Speed = 0;
  // The share of the empty slots that get baggage.
  float m_BaggageFrequency = 0;
  Engine::InChildren<CarouselBelt> m_Belt{this};
  Engine::InChildren<CarouselInlet> m_Inlet{this};
  Engine::InChildren<CarouselOutlet> m_Outlet{this};
};

}  // namespace Vimmel::Spots
