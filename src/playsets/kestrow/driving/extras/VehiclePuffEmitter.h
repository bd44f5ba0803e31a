#pragma once

#include "playsets/kestrow/driving/extras/VehiclePuff.h"

namespace Kestrow::Driving {

class VehicleController;

// An exhaust pipe, which blows along its y axis: every hundred frames at rest, and up to every five at speed.
// The puffs come from a pool below it, and stay behind when the vehicle moves on.
class VehiclePuffEmitter final : public Engine::Component {
 public:
  // Until the next puff at rest.
  void ResetFramesBeforePuff() { m_FramesBeforePuff = 100; }

  void OnFrame() override;

 private:
  Engine::InParents<VehicleController> m_Vehicle{this};
  Engine::InChildren<VehiclePuffPool, Engine::WithInactive> m_PuffPool{this};
  int m_FramesBeforePuff = 0;
};

}  // namespace Kestrow::Driving
