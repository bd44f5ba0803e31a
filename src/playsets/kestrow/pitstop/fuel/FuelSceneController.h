#pragma once

#include "playsets/kestrow/pitstop/scene/PitStopSceneController.h"

namespace Kestrow::PitStop::Fuel {

// The controller of the fuel station. The nozzle leaves the scene once it has rested at the pump: for
// FullTankAutoExitTime after a full tank, for AutoExitTime after at least AutoExitFuelMinimum. A time of 0 is
// never.
class FuelSceneController final : public PitStopSceneController {
 public:
  static void Declare(Engine::ClassBuilder& c);
  int GetAutoExitFuelMinimum() const { return m_AutoExitFuelMinimum; }
  float GetFullTankAutoExitTime() const { return m_FullTankAutoExitTime; }

 private:
  int m_AutoExitFuelMinimum = 0;
  float m_FullTankAutoExitTime = 0;
};

}  // namespace Kestrow::PitStop::Fuel
