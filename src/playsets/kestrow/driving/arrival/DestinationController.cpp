/*
 * Drives the arrival as a chain of states, from a vehicle's body in the trigger to the change of
 * scene. SetState does the work of entering a state, while OnFrame watches the clock or a movement
 * and asks for the next one. Events cut in at fixed points: overlaps begin or rearm the chain, the
 * driver's landing ends JumpOut, a touch ends WaitForExit, and the scene's transition out turns
 * Navigate into Navigating. The postcard is made by a coroutine that runs beside the states, so
 * the photo steps must cope with its absence.
 */
#include "playsets/kestrow/driving/arrival/DestinationController.h"

#include "audio/AudioSet.h"
#include "engine/core/Log.h"
#include "engine/device/Device.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/frame/Clock.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Transform.h"
#include "engine/sound/AudioSource.h"
#include "navigation/FadeTransition.h"
#include "navigation/SceneNavigator.h"
#include "playsets/kestrow/common/audio/DestinationAudio.h"
#include "playsets/kestrow/driving/arrival/ArrivalCharacter.h"
#include "playsets/kestrow/driving/arrival/PhotoFlash.h"
#include "playsets/kestrow/driving/audio/VehicleAudio.h"
#include "playsets/kestrow/driving/passengers/DriverController.h"
#include "playsets/kestrow/driving/scene/DrivingController.h"
#include "playsets/kestrow/driving/vehicle/AutoPilot.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"
#include "touch/TouchDispatcher.h"

using namespace Engine;

namespace Kestrow::Destination {

using Driving::DriverController;
using Driving::DrivingState;
using Driving::VehicleController;

namespace {

constexpr float PhotoSmoothTime = 0.35f;

bool IsVehicleBody(const Collider& collider) { return collider.GetComponent<Driving::VehicleBody>(); }

}  // namespace

void DestinationController::Declare(ClassBuilder& c) {
  c.Field("NextScene", &DestinationController::m_NextScene);
  c.Field("CharactersLocation", &DestinationController::m_CharactersLocation);
  c.Field("CharactersTemplate", &DestinationController::m_CharactersTemplate);
  c.Field("PhotosTemplate", &DestinationController::m_PhotosTemplate);
  c.Field("CurrentState", &DestinationController::m_CurrentState);
}

void DestinationController::OnEnable() {
  RegisterWith(KippoTouch::TouchDispatcher::GetInstance(), 99, true);
  Subscribe<&Core::SceneController::SceneWillTransitionOut, &DestinationController::OnSceneWillTransitionOut>(
      GetComponentInParents<Core::SceneController>());
  SetState(State::Waiting);
}

void DestinationController::OnStart() {
  if (!GetComponentInParents<Core::SceneController>())
    Log::Error(this, "Failed to find controller in {0}", GetSceneObject().GetRoot().GetName());
}

// ---- The states ----

void DestinationController::SetState(State state) {
  // Asking for the current state again changes nothing: its clock is not restarted and its entry
  // work is not repeated.
  if (std::exchange(m_CurrentState, state) == state) return;
  m_CurrentStateStartTime = Time::GetTime();
  // A driver who lands after the time limit must not set the sequence back.
  if (m_Driver)
    m_Driver->OnArrivedAtDestination.Remove<&DestinationController::OnArrivedAtDestination>(*this);
  m_Driver = nullptr;

  const VehicleController* vehicle = VehicleController::GetCurrent();
  switch (state) {
    case State::Waiting:
      return SpawnCharacters();
    case State::Park:
      return Park();
    case State::Parked:
      return m_DrivingSceneController->SetState(DrivingState::StoppedAtDestination);
    case State::Honk:
      if (vehicle && vehicle->GetAudio()) vehicle->GetAudio()->HonkHorn();
      return;
    case State::JumpOut:
      return JumpOut();
    case State::Greeting:
      return Greet();
    case State::Photo:
      m_DrivingSceneController->SetState(DrivingState::Postcard);
      if (m_AudioSet) m_AudioSet->Play("Take Photo");
      StartTask(SpawnPhotos());
      return;
    case State::Navigate:
      return Navigate();
    default:
      return;
  }
}

void DestinationController::OnFrame() {
  float time = Time::GetTime() - m_CurrentStateStartTime;
  switch (m_CurrentState) {
    case State::Park:
      if (!m_AutoPilot || m_AutoPilot->IsDriveToComplete()) SetState(State::Parked);
      return;
    case State::Parked:
      if (time > 0) SetState(State::Honk);
      return;
    case State::Honk:
      if (time > 0.5f) SetState(State::JumpOut);
      return;
    case State::JumpOut:
      // The driver's landing can end this state sooner; the 7 seconds carry the sequence on if
      // there is no driver or no landing is reported.
      if (time > 7) SetState(State::Greeting);
      return;
    case State::Greeting:
      if (time <= 3) return;
      if (m_Fanfare) m_Fanfare->PlayAfter(0.4f);
      return SetState(State::Photo);
    case State::Photo:
      MovePhotoTowards({}, PhotoSmoothTime);
      // The postcard has arrived when its height is within 0.001 of the middle, since smoothing
      // closes in on its target without a clear last step. If there is no postcard, the state ends
      // after 2 seconds.
      if (m_SpawnedPhoto ? std::abs(m_SpawnedPhoto->GetLocalPosition().Y) < 0.001f : time > 2)
        SetState(State::WaitForExit);
      return;
    case State::WaitForExit:
      if (time > 3) SetState(State::Navigate);
      return;
    case State::Navigating:
      return MovePhotoTowards(m_PhotoOffscreenPosition, PhotoSmoothTime);
    default:
      return;
  }
}

// ---- Coming ----

void DestinationController::SpawnCharacters() {
  // Waiting can be entered more than once, after Disabled or when the component is enabled again,
  // and the host must not be cloned twice.
  if (m_SpawnedCharacters || !m_CharactersTemplate || !m_CharactersLocation) return;
  m_SpawnedCharacters = &Clone(*m_CharactersTemplate, m_CharactersLocation.Get());
  m_SpawnedCharacters->GetTransform().SetLocalPosition({});
}

void DestinationController::OnOverlapLasts(Collider& other) {
  // A body found here while the scene's age is under 1 is taken to have been here from the
  // beginning. At age 0.4 the state becomes Disabled, and OnOverlapEnded returns it to Waiting
  // when the body leaves; an overlap at age 30 goes straight to Park.
  if (m_CurrentState == State::Waiting && IsVehicleBody(other))
    SetState(GetSceneObject().GetScene()->GetAge() < 1 ? State::Disabled : State::Park);
}

void DestinationController::OnOverlapEnded(Collider& other) {
  if (m_CurrentState == State::Disabled && IsVehicleBody(other)) SetState(State::Waiting);
}

void DestinationController::Park() {
  m_DrivingSceneController->SetState(DrivingState::StoppingAtDestination);
  const VehicleController* vehicle = VehicleController::GetCurrent();
  m_AutoPilot = vehicle ? vehicle->GetComponent<Driving::AutoPilot>() : nullptr;
  // With the trigger at X 100 the vehicle is sent to 99.25, and JumpOut later sends the driver to
  // 100.5, on the other side of the point.
  if (m_AutoPilot) m_AutoPilot->DriveTo(GetTransform().GetPosition() + Vector3(-0.75f, 0, 0));
  if (m_Audio) m_Audio->StartPlayback();
}

// ---- Meeting ----

void DestinationController::JumpOut() {
  m_DrivingSceneController->SetState(DrivingState::GettingOut);
  const VehicleController* vehicle = VehicleController::GetCurrent();
  m_Driver = vehicle ? vehicle->GetDriver() : nullptr;
  if (!m_Driver) return;
  // Subscribed before the jump is asked for, so that the landing cannot be missed. SetState
  // removes the handler at the next change of state.
  m_Driver->OnArrivedAtDestination.Add<&DestinationController::OnArrivedAtDestination>(*this);
  m_Driver->Arrival(GetTransform().GetPosition() + Vector3(0.5f, 0, 0));
}

void DestinationController::OnArrivedAtDestination() { SetState(State::Greeting); }

void DestinationController::Greet() {
  m_DrivingSceneController->SetState(DrivingState::MeetingFriend);
  if (!m_SpawnedCharacters) return;
  if (auto* host = m_SpawnedCharacters->GetComponentInChildren<ArrivalCharacter>()) host->Greet();
}

// ---- The postcard ----

FrameTask DestinationController::SpawnPhotos() {
  Ref<Camera> camera = Camera::GetMain();
  if (m_SpawnedPhoto || !m_PhotosTemplate || !camera) co_return;
  Ref<Transform> photo = &Clone(*m_PhotosTemplate, &camera->GetSceneObject()).GetTransform();
  // Kept behind the camera, out of sight, until the flash covers the move to its place in front.
  photo->SetLocalPosition({0, 0, -10});

  Ref<PhotoFlash> flash = &PhotoFlash::Create(*camera, FLASH_DISTANCE_Z);
  while (flash && flash->GetState() != KippoPhoto::PhotoFlashState::Fade) co_await NextFrame();

  if (!photo || !photo->GetComponentInChildren<MeshRenderer>()) co_return;
  // Set before FitPhoto, which reads it. No frame passes before the position is set below, so
  // OnFrame does not move the card while it is still behind the camera.
  m_SpawnedPhoto = photo;
  FitPhoto();
  Subscribe<&Device::OnReshape, &DestinationController::FitPhoto>();
  photo->SetLocalPosition({m_PhotoOffscreenPosition, PHOTO_DISTANCE_Z});
}

void DestinationController::FitPhoto() {
  const Camera& camera = Require<Camera, SearchIn::Parents>(*m_SpawnedPhoto);
  Vector3 room = camera.ViewportToScene({0.95f, 0.95f, PHOTO_DISTANCE_Z}) -
                 camera.ViewportToScene({0.5f, 0.5f, PHOTO_DISTANCE_Z});
  // The bounds include the current scale, so it goes back to 1 before measuring; otherwise a
  // second call after a reshape would build on the first.
  m_SpawnedPhoto->SetLocalScale(Vector3::One());
  Vector3 extents = Require<MeshRenderer, SearchIn::Children>(*m_SpawnedPhoto).GetBounds().Extents;
  // Room is measured from the middle of the view to 95 percent, and extents are half sizes, so the
  // card fills at most 90 percent of either side. With room 1.8 by 0.9 and extents 1 by 0.6 the
  // scale is the smaller of 1.8 and 1.5.
  float scale = std::min(room.X / extents.X, room.Y / extents.Y);
  m_SpawnedPhoto->SetLocalScale(Vector3::One() * scale);
  m_PhotoOffscreenPosition = {0, -2 * scale * extents.Y};
}

void DestinationController::MovePhotoTowards(Vector2 target, float smoothTime) {
  if (!m_SpawnedPhoto) return;
  Vector3 position = m_SpawnedPhoto->GetLocalPosition();
  m_SpawnedPhoto->SetLocalPosition(
      {Vector2::SmoothTowards(position.XY(), target, m_PhotoVelocity, smoothTime, Time::GetFrameStep()),
       position.Z});
}

// ---- Leaving ----

bool DestinationController::OnTouchBegan(KippoTouch::Touch&) {
  if (m_CurrentState != State::WaitForExit) return false;
  SetState(State::Navigate);
  return true;
}

void DestinationController::Navigate() {
  auto* navigator = KippoNavigation::SceneNavigator::GetInstance();
  if (!navigator) return;
  // It cannot while the home button's navigation runs; a fade that nobody runs would stay on the screen.
  if (navigator->CanNavigateToScene(m_NextScene)) {
    auto* fade = KippoNavigation::FadeTransition::Create();
    if (fade) fade->SetDuration(1);
    navigator->NavigateToScene(m_NextScene, fade, nullptr, nullptr, true, true);
  }
  if (m_Audio) m_Audio->StopPlayback();
}

void DestinationController::OnSceneWillTransitionOut() {
  // Leaving the scene from a state other than Navigate keeps that state, so the postcard is not
  // sent down.
  if (m_CurrentState == State::Navigate) SetState(State::Navigating);
}

}  // namespace Kestrow::Destination

ENGINE_CLASS(Kestrow::Destination::DestinationController)
