#include "playsets/kestrow/road/water/WaterTouch.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Kestrow::Terrain {

void WaterTouch::OnTouchDown() {
  // Several, since only one splash in five is shown.
  for (int i = 0; i < 6; ++i) m_Water->AddImpact(GetTouchPoint(), 0.8f, 3);
}

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::WaterTouch)
