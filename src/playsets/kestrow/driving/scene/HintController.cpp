/*
 * Runs the hint as a small state machine. TurnOn and TurnOff only ask for a change; SetState makes
 * it and starts Fade, which moves the ratio and then calls SetState again for the resting state.
 */
#include "playsets/kestrow/driving/scene/HintController.h"

#include "engine/frame/Clock.h"
#include "playsets/kestrow/driving/scene/DrivingController.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"

using namespace Engine;

namespace Kestrow::Driving {

void HintController::Declare(ClassBuilder& c) { c.Field("State", &HintController::m_State); }

void HintController::TurnOn() {
  if (m_State == HintState::Off || m_State == HintState::Disappear) SetState(HintState::Appear);
}

void HintController::TurnOff() {
  if (m_State == HintState::Appear || m_State == HintState::On) SetState(HintState::Disappear);
}

void HintController::SetState(HintState state) {
  if (std::exchange(m_State, state) == state) return;
  // A fade under way must end before the next begins, or both would write m_Ratio.
  StopAllTasks();
  if (state == HintState::Appear)
    StartTask(Fade(1, HintState::On));
  else if (state == HintState::Disappear)
    StartTask(Fade(0, HintState::Off));
  else
    m_Ratio = state == HintState::On ? 1 : 0;
}

FrameTask HintController::Fade(float target, HintState endState) {
  for (float elapsed = 0; elapsed < 1; elapsed += Time::GetFrameStep()) {
    const VehicleController* vehicle = m_Scene ? m_Scene->GetVehicle() : nullptr;
    if (m_State == HintState::Appear && vehicle && vehicle->GetMotor().GetInput() != 0) {
      SetState(HintState::Off);
      co_return;
    }
    co_await NextFrame();
  }
  // Starts from the ratio as it stands, so a hint called back at 0.4 is at 0.7 after half a
  // second, without a jump.
  for (float from = m_Ratio, elapsed = 0; elapsed < 1;) {
    elapsed += Time::GetFrameStep();
    m_Ratio = Lerp(from, target, elapsed);
    co_await NextFrame();
  }
  SetState(endState);
}

}  // namespace Kestrow::Driving

ENGINE_CLASS(Kestrow::Driving::HintController)
