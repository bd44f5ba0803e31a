/*
 * Turns the state of the kart into animator parameters on each step and then steps the kart. The
 * scenery therefore goes by the velocity that the kart had before this step.
 */
#include "playsets/glimmet/hauntedhouse/HauntedHouseDriver.h"

#include "engine/core/Fields.h"
#include "playset/core/spots/SpotManager.h"

using namespace Engine;

namespace Glimmet::Spots::HauntedHouse {

void HauntedHouseDriver::Declare(ClassBuilder& c) {
  c.Field("KartSocket", &HauntedHouseDriver::m_KartSocket);
  c.Field("Animators", &HauntedHouseDriver::m_Animators);
  c.Field("KartSpeedRange", &HauntedHouseDriver::m_KartSpeedRange);
  c.Field("AnimatorSpeedRange", &HauntedHouseDriver::m_AnimatorSpeedRange);
}

void HauntedHouseDriver::OnEnable() { RegisterWith(KippoPlayset::Spots::SpotManager::GetInstance()); }

void HauntedHouseDriver::UpdateDriver() {
  bool isRideActive = !m_KartSocket->IsEmpty();
  // With kart speeds from 0.1 to 0.3 and multipliers from 1 to 2, a velocity of 0.2 gives 1.5.
  float pace = InverseLerp(m_KartSpeedRange.X, m_KartSpeedRange.Y, m_LoopVehicleDriver->GetVelocity());
  float multiplier = isRideActive ? Lerp(m_AnimatorSpeedRange.X, m_AnimatorSpeedRange.Y, pace) : 1;
  for (const Ref<KeyframeAnimator>& animator : m_Animators) {
    if (!animator) continue;
    animator->SetFloat("SpeedMultiplier", multiplier);
    animator->SetBool("Active", isRideActive);
  }
  // Also called without a rider, so that an empty kart can still be dragged and roll out.
  m_LoopVehicleDriver->UpdateDriver(isRideActive);
}

}  // namespace Glimmet::Spots::HauntedHouse

ENGINE_CLASS(Glimmet::Spots::HauntedHouse::HauntedHouseDriver)
