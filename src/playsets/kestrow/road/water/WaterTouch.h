#pragma once

#include "playsets/kestrow/road/creatures/Touchable.h"
#include "playsets/kestrow/road/water/Water.h"

namespace Kestrow::Terrain {

// Lets a finger splash in the water on its object. The finger drives on.
class WaterTouch final : public Driving::Interactive::Touchable {
 public:
  void OnStart() override { GetTouchArea(); }

 private:
  void OnTouchDown() override;

  Engine::OnSelf<Water> m_Water{this};
};

}  // namespace Kestrow::Terrain
