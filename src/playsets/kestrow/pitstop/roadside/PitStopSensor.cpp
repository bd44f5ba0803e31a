/*
 * Leads a vehicle from the road into another scene. While it overlaps the trigger, OnOverlapLasts
 * brakes it if it is left alone, and once it is slow enough switches on the touch area and the
 * pulse. A finger that goes down and lifts again inside the area calls GoToNextScene, which asks
 * the navigator, saves the trip, starts the fades and turns the driving scene to the stop. Two
 * flags guard the way: m_DisabledUntilExit for a vehicle that began inside, and
 * m_IsGoingToNextScene against leaving twice.
 */
#include "playsets/kestrow/pitstop/roadside/PitStopSensor.h"

#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/drawing/Camera.h"
#include "engine/frame/Clock.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Transform.h"
#include "engine/sound/AudioSource.h"
#include "navigation/FadeTransition.h"
#include "navigation/SceneNavigator.h"
#include "playsets/kestrow/driving/scene/DrivingController.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"
#include "playsets/kestrow/road/trip/TripBuilder.h"
#include "touch/TouchArea.h"
#include "touch/TouchAreaObserver.h"
#include "utils/motion/PulseScaleBehaviour.h"

using namespace Engine;
using KippoNavigation::FadeTransition;
using KippoTouch::Touch;
using KippoTouch::TouchArea;
using KippoUtils::PulseScaleBehaviour;

namespace Kestrow::PitStop {
namespace {

// A vehicle that is inside so soon was put there.
constexpr float SpawnSeconds = 0.25f;
// Long enough for the camera's zoom.
constexpr float FadeOutSeconds = 1.3f;

// The share of its speed that a vehicle loses in a second inside, once the child lets go.
constexpr float CatchRate = 1;

// Both must hold, or the brake would work against a motor or a finger that is moving the vehicle.
bool IsLeftAlone(const Driving::VehicleController& vehicle) {
  return vehicle.GetMotor().GetState() == Driving::VehicleMotorState::Neutral &&
         !vehicle.GetRigidbodyDrag().IsDragging();
}

}  // namespace

void PitStopSensor::Declare(ClassBuilder& c) {
  c.Field("NextScene", &PitStopSensor::m_NextScene);
  c.Field("MaxActivationSpeed", &PitStopSensor::m_MaxActivationSpeed);
  c.Field("AlwaysTouchable", &PitStopSensor::m_AlwaysTouchable);
  c.Field("ZoomInOffset", &PitStopSensor::m_ZoomInOffset);
  c.Field("ExitOffset", &PitStopSensor::m_ExitOffset);
  c.Field("ScaleRoot", &PitStopSensor::m_ScaleRoot);
}

TouchArea& PitStopSensor::GetTouchArea() {
  // Just before the motor, which takes all that is left.
  if (!m_TouchArea) GetSceneObject().AddComponent<TouchArea>().SetPriority(-1);
  // A newly added area needs no assignment, as m_TouchArea looks for it on this object.
  return *m_TouchArea;
}

PulseScaleBehaviour& PitStopSensor::GetBounce() {
  if (m_Bounce) return *m_Bounce;
  // A pulse found below keeps its own amplitude and period; only one added here gets the values
  // that follow.
  m_Bounce = GetComponentInChildren<PulseScaleBehaviour>();
  if (!m_Bounce) {
    m_Bounce = &(m_ScaleRoot ? *m_ScaleRoot : GetSceneObject()).AddComponent<PulseScaleBehaviour>();
    m_Bounce->SetAmplitudeInPercent(10);
    m_Bounce->SetPeriodInFrames(90);
  }
  // Else its scale at rest would be zero when it is first switched off.
  m_Bounce->Init();
  return *m_Bounce;
}

void PitStopSensor::BounceEnabled(bool isEnabled) {
  PulseScaleBehaviour& bounce = GetBounce();
  // While a vehicle rests inside, OnOverlapLasts asks for the pulse again and again. Without this
  // line each of those calls would trigger it anew.
  if (bounce.IsEnabled() == isEnabled) return;
  if (isEnabled) return bounce.Trigger();
  // Switched off in mid-pulse, the picture would keep its swollen size.
  bounce.GetTransform().SetLocalScale(bounce.GetInitialScale());
  bounce.SetEnabled(false);
}

void PitStopSensor::BecomeIdle() {
  GetTouchArea().SetEnabled(m_AlwaysTouchable);
  BounceEnabled(false);
}

void PitStopSensor::OnEnable() {
  using Delegate = KippoTouch::TouchAreaObserver::Delegate;
  BounceEnabled(false);
  m_TouchAreaObserver->SetTouchDownDelegate(Delegate::Method<&PitStopSensor::OnTouchDown>(*this));
  m_TouchAreaObserver->SetTouchUpDelegate(Delegate::Method<&PitStopSensor::OnTouchUp>(*this));
  m_TouchAreaObserver->SetTouchCancelledDelegate(Delegate::Method<&PitStopSensor::OnTouchCancelled>(*this));
  StartTask(InitTouchAreaAsync());
  // Each enabling starts the time for spawning afresh.
  m_SpawnTime = Time::GetPhysicsTime();
}

void PitStopSensor::OnDisable() {
  m_Touch = nullptr;
  // Not through m_TouchAreaObserver, which would add an observer if there were none, just to clear
  // it.
  auto* observer = GetComponent<KippoTouch::TouchAreaObserver>();
  if (!observer) return;
  observer->SetTouchDownDelegate({});
  observer->SetTouchUpDelegate({});
  observer->SetTouchCancelledDelegate({});
}

FrameTask PitStopSensor::InitTouchAreaAsync() {
  // The area stays off until it has its camera, a frame later. If no camera is found, this task
  // does not switch it on.
  GetTouchArea().SetEnabled(false);
  co_await NextFrame();
  auto* camera = GetSceneObject().GetRoot().GetComponentInChildren<Driving::CameraController>();
  if (!camera) {
    Log::Error(this, "Couldn't find camera: {0}", GetName());
    co_return;
  }
  GetTouchArea().SetCamera(camera->GetComponent<Camera>());
  GetTouchArea().SetEnabled(m_AlwaysTouchable);
}

// ---- The vehicle ----

void PitStopSensor::OnOverlapLasts(Collider& other) {
  const auto* body = other.GetComponent<Driving::VehicleBody>();
  if (m_DisabledUntilExit || m_IsGoingToNextScene || !body) return;
  // Enabled at 3.0, the sensor goes dormant for a vehicle that it meets at 3.1, but takes one
  // first met at 3.25 as driven in.
  if (Time::GetPhysicsTime() - m_SpawnTime < SpawnSeconds) {
    m_DisabledUntilExit = true;
    return BecomeIdle();
  }
  const Driving::VehicleController* vehicle = body->GetVehicle();
  if (!vehicle || !IsLeftAlone(*vehicle)) return;
  // The force contains the mass, so heavy and light vehicles slow down alike. With nothing else
  // acting, a speed of 6 falls at first by 6 a second, and reaches 2 after about 1.1 seconds.
  RigidBody& rigidbody = vehicle->GetRigidbody();
  // Else a fast one would roll to and fro in the hollow for half a minute.
  rigidbody.ApplyForce(rigidbody.GetVelocity() * (-CatchRate * rigidbody.GetMass()));
  if (rigidbody.GetVelocity().Length() >= m_MaxActivationSpeed) return;
  GetTouchArea().SetEnabled(true);
  BounceEnabled(true);
}

void PitStopSensor::OnOverlapEnded(Collider& other) {
  if (!other.GetComponent<Driving::VehicleBody>()) return;
  // From here on the same vehicle can come back in and be caught like any other.
  m_DisabledUntilExit = false;
  BecomeIdle();
}

// ---- The tap ----

void PitStopSensor::OnTouchDown(TouchArea&, Touch& touch) {
  // The first finger counts until it lifts or is cancelled; others that come down meanwhile are
  // ignored.
  if (!m_Touch.IsDown()) m_Touch = &touch;
}

void PitStopSensor::OnTouchCancelled(TouchArea&, Touch& touch) {
  if (m_Touch == &touch) m_Touch = nullptr;
}

void PitStopSensor::OnTouchUp(TouchArea& area, Touch& touch) {
  if (m_Touch != &touch) return;
  m_Touch = nullptr;
  auto* vehicle = Driving::VehicleController::GetCurrent();
  // The vehicle is tested again, since it may have been seized after the area came on, and with
  // AlwaysTouchable the area is on without one at rest.
  if (!area.HitTest(touch) || !vehicle || !IsLeftAlone(*vehicle)) return;
  if (!GoToNextScene(GetReturnPosition(*vehicle))) return;
  if (auto* sound = GetComponent<AudioSource>()) sound->Play();
}

Vector3 PitStopSensor::GetZoomInPosition() const { return GetTransform().PointToScene(m_ZoomInOffset); }

Vector2 PitStopSensor::GetReturnPosition(Driving::VehicleController& vehicle) const {
  // The bottom is measured from the vehicle's origin, so one below it has a negative Y and raises
  // the result. A sensor at (10, 2), an offset of (1, 0) and a bottom of -0.5 give (11, 2.5).
  return GetTransform().GetPosition().XY() + m_ExitOffset - Vector2(0, vehicle.GetSquish().LocalBottom.Y);
}

bool PitStopSensor::GoToNextScene(Vector2 returnPosition) {
  // Already being on the way counts as success, and nothing is saved or started a second time.
  if (m_IsGoingToNextScene) return true;
  if (m_DisabledUntilExit) return false;
  // It asks before it makes the fades: one that is not used would cover the screen for good.
  auto* navigator = KippoNavigation::SceneNavigator::GetInstance();
  if (!navigator || !navigator->CanNavigateToScene(m_NextScene)) {
    // A refusal is not final: if the vehicle still rests inside, the next contact switches the
    // area and the pulse on again.
    BecomeIdle();
    return false;
  }
  // From now on OnOverlapLasts returns early, so it cannot restart the pulse that is switched off
  // below.
  m_IsGoingToNextScene = true;

  // A failed save is only logged; the change of scene goes ahead.
  if (Terrain::TripBuilder::SaveTrip(returnPosition))
    Log::Message(this, "Saved trip seeds");
  else
    Log::Warning(this, "Failed to save trip seeds");

  FadeTransition* fadeOut = FadeTransition::Create();
  if (fadeOut) fadeOut->SetDuration(FadeOutSeconds);
  navigator->NavigateToScene(m_NextScene, fadeOut, FadeTransition::Create(), nullptr, true, true);

  // Without a driving scene above it, the sensor still navigates, but no camera is told to zoom.
  // The camera gets its pit stop before the state changes, so that it is there when the new state
  // begins.
  if (auto* scene = GetComponentInParents<Driving::DrivingController>()) {
    BounceEnabled(false);
    scene->GetCamera().SetPitStop(this);
    scene->SetState(Driving::DrivingState::StoppingAtPitstop);
  }
  return true;
}

}  // namespace Kestrow::PitStop

ENGINE_CLASS(Kestrow::PitStop::PitStopSensor)
