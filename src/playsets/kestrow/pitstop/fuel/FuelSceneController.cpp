/*
 * Declares the two limits that decide when the fuel station may be left, and first the fields of
 * the base controller, which this Declare hides.
 */
#include "playsets/kestrow/pitstop/fuel/FuelSceneController.h"

#include "engine/core/Fields.h"

namespace Kestrow::PitStop::Fuel {

void FuelSceneController::Declare(Engine::ClassBuilder& c) {
  PitStopSceneController::Declare(c);
  c.Field("AutoExitFuelMinimum", &FuelSceneController::m_AutoExitFuelMinimum);
  c.Field("FullTankAutoExitTime", &FuelSceneController::m_FullTankAutoExitTime);
}

}  // namespace Kestrow::PitStop::Fuel

ENGINE_CLASS(Kestrow::PitStop::Fuel::FuelSceneController)
