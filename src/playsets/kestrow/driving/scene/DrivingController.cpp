/*
 * Runs the phases of the drive and passes changes of the story on to the parts of the scene. Two
 * frames after the start it enters GettingIn, unless a restored trip is already driving.
 * CheckPassengers, called each frame and whenever a passenger boards, then leads on to Driving
 * once both are in. SetState is where a change of phase reaches the trunk, the outdoor sound and
 * the music. A separate task watches the child's first attempts at driving and turns the hint off.
 */
#include "playsets/kestrow/driving/scene/DrivingController.h"

#include "engine/frame/Clock.h"
#include "playsets/kestrow/common/audio/SceneAudio.h"
#include "playsets/kestrow/common/helpers/DeviceUtil.h"
#include "playsets/kestrow/common/multiplexers/CharacterMultiplexer.h"
#include "playsets/kestrow/common/multiplexers/LocationMultiplexer.h"
#include "playsets/kestrow/common/multiplexers/VehicleMultiplexer.h"
#include "playsets/kestrow/driving/audio/VehicleMusic.h"
#include "playsets/kestrow/driving/passengers/DriverController.h"
#include "playsets/kestrow/driving/passengers/SuitcaseController.h"
#include "playsets/kestrow/driving/scene/CameraController.h"
#include "playsets/kestrow/driving/scene/HintController.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"
#include "playsets/kestrow/road/trip/TripBuilder.h"

using namespace Engine;

namespace Kestrow::Driving {

void DrivingController::Declare(ClassBuilder& c) {
  c.Field("Outdoors", &DrivingController::m_Outdoors);
  c.Field("State", &DrivingController::m_State);
}

// Slow devices get 30 physics steps a second, others 50.
float DrivingController::GetFixedDeltaTime() const { return DeviceUtil::IsSlowDevice() ? 1.0f / 30 : 0.02f; }

CameraController& DrivingController::GetCamera() const { return *m_Camera; }
DriverController* DrivingController::GetDriver() const { return m_Driver.Get(); }
SuitcaseController* DrivingController::GetSuitcase() const { return m_Suitcase.Get(); }
std::array<Passenger*, 2> DrivingController::GetPassengers() const { return {GetDriver(), GetSuitcase()}; }

VehicleController* DrivingController::GetVehicle() const {
  // A vehicle of any other type counts as none.
  return m_VehicleMultiplexer ? dynamic_cast<VehicleController*>(m_VehicleMultiplexer->GetVehicle())
                              : nullptr;
}

// ---- The phases ----

void DrivingController::OnStart() {
  SceneController::OnStart();
  for (Passenger* passenger : GetPassengers())
    if (passenger) passenger->OnConnectedToVehicle.Add<&DrivingController::CheckPassengers>(*this);
  StartTask(StartAsync());
}

FrameTask DrivingController::StartAsync() {
  // By then the road is built, and a saved trip restored.
  co_await NextFrame();
  co_await NextFrame();
  m_IsReady = true;
  // A restored trip has set Driving by now, and going back to GettingIn would open the trunk
  // again.
  if (m_State == DrivingState::Unknown) SetState(DrivingState::GettingIn);
  StartTask(TurnOffHints());
}

void DrivingController::SetState(DrivingState state) {
  // The new state is stored before anything reacts to it, and setting the same one twice has no
  // effect. A scene without a vehicle still changes its state.
  if (std::exchange(m_State, state) == state) return;
  VehicleController* vehicle = GetVehicle();
  VehicleTrunk* trunk = vehicle ? vehicle->GetTrunk() : nullptr;
  VehicleMusic* music = vehicle ? vehicle->GetMusic() : nullptr;
  switch (state) {
    case DrivingState::GettingIn:
      if (trunk) trunk->Open(true);
      if (m_Outdoors) m_Outdoors->StartPlayback();
      break;
    case DrivingState::PreparingToDrive:
      if (trunk) trunk->Close(true);
      break;
    case DrivingState::Driving:
      // A restored trip comes here without PreparingToDrive, so the trunk has to be closed in this
      // phase as well.
      if (trunk) trunk->Close(false);
      if (m_Outdoors) m_Outdoors->StopPlayback();
      // This can happen more than once in a drive, as the camera returns the scene to Driving when
      // a pit stop has no place to show.
      if (music) music->OnStartDriving();
      break;
    case DrivingState::StoppingAtPitstop:
      if (music) music->OnPitstop();
      break;
    case DrivingState::StoppingAtDestination:
      StopSceneAudio();
      if (music) music->OnArrive();
      break;
    default:
      break;
  }
}

// The order of boarding does not matter. A suitcase that is in first has the trunk closed while
// the driver is awaited; a driver who is in first changes nothing yet.
void DrivingController::CheckPassengers() {
  if (m_State == DrivingState::GettingIn && m_Suitcase->GetVehicle()) {
    if (VehicleTrunk* trunk = m_Suitcase->GetVehicle()->GetTrunk()) trunk->Close(true);
    if (m_Driver->GetVehicle()) SetState(DrivingState::PreparingToDrive);
  }
  // Not an else: the state set just above is picked up in the same call, so the scene passes from
  // GettingIn through PreparingToDrive to Driving without waiting for a frame.
  if (m_State == DrivingState::PreparingToDrive) {
    SetState(DrivingState::Driving);
    m_Hint->TurnOn();
  }
}

FrameTask DrivingController::TurnOffHints() {
  // OnRestoreSavedTrip deactivates the hint and never turns it on, so the wait below might not
  // end.
  if (!m_Hint->GetSceneObject().IsActive()) co_return;
  while (m_Hint->GetState() != HintState::On) co_await NextFrame();
  for (float dragged = 0; m_Hint->GetState() == HintState::On;) {
    if (const VehicleController* vehicle = GetVehicle()) {
      dragged = vehicle->GetRigidbodyDrag().IsDragging() ? dragged + Time::GetFrameStep() : 0;
      // Any input to the motor, three drags, or one unbroken drag of 3 seconds will do. Letting go
      // sets the time back to 0, so two drags of 2 seconds each do not add up to enough.
      if (vehicle->GetMotor().GetInput() != 0 || dragged >= 3 || vehicle->GetDragCount() >= 3)
        m_Hint->TurnOff();
    }
    co_await NextFrame();
  }
}

void DrivingController::OnRestoreSavedTrip(Terrain::TripBuilder&) {
  m_Hint->GetSceneObject().SetActive(false);
  m_Driver->OnRestoreSavedTrip();
  m_Suitcase->OnRestoreSavedTrip();
  // Set directly, since the way through CheckPassengers would turn the hint on.
  SetState(DrivingState::Driving);
  // By the road that is there: a bonus trip may have taken the place of the one on which the trip was saved.
  if (VehicleController* vehicle = GetVehicle()) {
    Vector2 position = Terrain::TripBuilder::GetRestoreVehiclePosition();
    // On a road only the saved x counts. If there is none at that x, the vehicle goes to the saved
    // position as it is.
    if (!vehicle->PutOnRoad(position.X)) vehicle->SetPosition(position);
  }
  // This has to come last: before Driving is set the camera would snap to its fixed opening view,
  // and before the vehicle is moved, to its former place.
  m_Camera->UpdatePosition(false);
}

// ---- The story ----

void DrivingController::OnCharacterDidChange(Core::IStory& story) {
  for (CharacterMultiplexer* hosts : GetComponentsInChildren<CharacterMultiplexer>())
    hosts->Activate(story.GetCharacter());
}

void DrivingController::OnLocationDidChange(Core::IStory& story) {
  for (LocationMultiplexer* multiplexer : GetComponentsInChildren<LocationMultiplexer>())
    multiplexer->Activate(story.GetLocation());
}

void DrivingController::OnVehicleDidChange(Core::IStory& story) {
  // Has to be read before Activate, after which GetVehicle gives the new one. The passengers need
  // both to change over.
  VehicleController* old = GetVehicle();
  m_VehicleMultiplexer->Activate(story.GetVehicle());
  VehicleController* vehicle = GetVehicle();
  m_Camera->OnVehicleDidChange(vehicle);
  for (Passenger* passenger : GetPassengers())
    if (passenger) passenger->OnVehicleDidChange(old, vehicle);
  if (vehicle && vehicle->GetTrunk())
    vehicle->GetTrunk()->OnVehicleDidChange(old ? old->GetTrunk() : nullptr);
}

}  // namespace Kestrow::Driving

ENGINE_CLASS(Kestrow::Driving::DrivingController)
