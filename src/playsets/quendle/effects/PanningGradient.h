#pragma once

#include "playset/core/bounds/PanBounds.h"
#include "playset/scene/panning/PanDragger.h"
#include "playsets/quendle/effects/Gradient.h"

namespace Quendle {

// Leads a gradient from its first pair at the left end of the land to its last at the right end.
class PanningGradient final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnFrame() override;

 private:
  Engine::InParents<KippoPlayset::Panning::PanDragger> m_PanDragger{this};
  Engine::InParents<KippoPlayset::Panning::PanBounds> m_PanBounds{this};
  Engine::OnSelf<Gradient> m_Gradient{this};
};

}  // namespace Quendle
