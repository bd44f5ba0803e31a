/*
 * Maps the common passenger stages to the suitcase's own states and puts the steps of Passenger in
 * order for each physics step and late frame. Boarding switches dragging off and starts a task
 * that shrinks the suitcase to nothing in 0.75 seconds. A restored trip skips that animation and
 * sets the final scale at once.
 */
#include "playsets/kestrow/driving/passengers/SuitcaseController.h"

#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "navigation/SceneNavigator.h"
#include "playsets/kestrow/driving/passengers/DriverController.h"
#include "playsets/kestrow/driving/scene/DrivingController.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"
#include "utils/math/Easing.h"

using namespace Engine;

namespace Kestrow::Driving {

void SuitcaseController::Declare(ClassBuilder& c) { c.Field("State", &SuitcaseController::m_State); }

void SuitcaseController::OnStart() {
  // On a restored trip it may be aboard already.
  if (m_State == SuitcaseState::Unknown) Enter(Stage::StandIdle);
}

void SuitcaseController::Enter(Stage stage) {
  // In the order of the stages.
  constexpr SuitcaseState States[] = {SuitcaseState::StandDrag, SuitcaseState::StandDrop,
                                      SuitcaseState::StandIdle, SuitcaseState::VehicleDrop,
                                      SuitcaseState::VehicleIdle};
  // Unknown has no stage, so the numbers differ by one: Stage::VehicleDrop is index 3, while
  // SuitcaseState::VehicleDrop is 4.
  SuitcaseState state = States[static_cast<int>(stage)];
  // Entering the stage that it is already in does not start the animation again.
  if (std::exchange(m_State, state) != state) m_Mux->Play(m_Mux->GetAnimator("Idle"), 0);
}

Component* SuitcaseController::GetAnchor(const VehicleController& vehicle) const {
  return vehicle.GetSuitcaseAnchor();
}

void SuitcaseController::OnFixedStep() {
  UpdateDepth(GetVehicle());
  if (IsStanding()) KeepOnScreen();
}

void SuitcaseController::OnLateFrame() {
  const DriverController* driver = m_Scene->GetDriver();
  UpdatePulse(driver && driver->GetVehicle() && IsStanding() && !IsDragged() && IsCollidingWithRoad());
  // Aboard, the scale belongs to Shrink.
  if (!GetVehicle()) UpdateScale();
  // Boarding is checked first, so that a suitcase that gets in during this frame is at its anchor
  // in the same frame.
  CheckBoarding();
  FollowAnchor();
}

void SuitcaseController::OnTouchedRoad() {
  // Physics begins behind the veil, and whatever stands on the road then touches it anew.
  const auto* navigator = KippoNavigation::SceneNavigator::GetInstance();
  if (!navigator || !navigator->IsBusy()) PlaySound("On Ground");
  if (m_State == SuitcaseState::StandDrop) m_Effects.TriggerSquish();
}

// ---- Aboard ----

void SuitcaseController::OnConnected(VehicleController&) {
  m_RigidbodyDrag->SetEnabled(false);
  StopTask(m_Shrinking);
  m_Shrinking = StartTask(Shrink());
}

void SuitcaseController::OnRestoreSavedTrip() {
  Passenger::OnRestoreSavedTrip();
  // Getting aboard starts Shrink by way of OnConnected. Left running, it would overwrite the zero
  // scale below.
  StopTask(m_Shrinking);
  GetScaleTransform().SetLocalScale(Vector3());
}

FrameTask SuitcaseController::Shrink() {
  Vector3 from = GetScaleTransform().GetLocalScale();
  for (float elapsed = 0; elapsed < 0.75f;) {
    // The step is added before the scale is set, so the last one may overshoot: 0.74 + 0.03 gives
    // 0.77, which Clamp01 turns into a share of 1.
    elapsed += Time::GetFrameStep();
    GetScaleTransform().SetLocalScale(
        KippoEasing::Elastic::EaseIn(from, Vector3(), Clamp01(elapsed / 0.75f), 2, 0.7f));
    co_await NextFrame();
  }
  GetScaleTransform().SetLocalScale(Vector3());
}

}  // namespace Kestrow::Driving

ENGINE_CLASS(Kestrow::Driving::SuitcaseController)
