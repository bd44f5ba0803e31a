/*
 * Steers the driver through standing, riding and arrival, each as a state that picks the animation
 * to show. Requests come from the base class through Enter, from wheel landings, and from
 * DoCupcake and Arrival; SetState drops those that change nothing, and ShowState plays the
 * animation for the rest. A finished animation reports to OnMeshAnimatorStop, which plays the next
 * phase or returns to a resting state. OnFixedStep averages the velocity, OnLateFrame turns that
 * into a lean, and the lean decides between accelerating, braking and idling.
 */
#include "playsets/kestrow/driving/passengers/DriverController.h"

#include <numeric>

#include "engine/device/Device.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "engine/sound/AudioSource.h"
#include "mesh/MeshAnimatorObserver.h"
#include "playsets/kestrow/common/core/StoryManager.h"
#include "playsets/kestrow/common/physics/Throw.h"
#include "playsets/kestrow/driving/passengers/AnimationFamily.h"
#include "playsets/kestrow/driving/passengers/SuitcaseController.h"
#include "playsets/kestrow/driving/scene/DrivingController.h"
#include "playsets/kestrow/driving/vehicle/DrivingUtil.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"

using namespace Engine;
using KippoMesh::MeshAnimator;

namespace Kestrow::Driving {

void DriverController::Declare(ClassBuilder& c) { c.Field("State", &DriverController::m_State); }

// The timers start from zero, which also clears the minus infinity that UpdateJump leaves in
// m_JumpElapsed after a jump.
void DriverController::OnEnable() {
  Passenger::OnEnable();
  m_StandElapsed = m_JumpElapsed = m_VehicleElapsed = m_WarpElapsed = 0;
}

void DriverController::OnStart() {
  // The state machine depends on hearing when an animator stops, so each one gets an observer
  // before StandIdle is shown below.
  for (const Ref<MeshAnimator>& animator : m_Mux->GetAnimators()) {
    auto& observer = animator->GetSceneObject().AddComponent<KippoMesh::MeshAnimatorObserver>();
    observer.JumpDelegate.Add<&DriverController::OnMeshAnimatorJump>(*this);
    observer.StopDelegate.Add<&DriverController::OnMeshAnimatorStop>(*this);
  }
  // A state entered before the start, such as VehicleIdle by ConnectToVehicle, is kept.
  if (m_State == DriverState::Unknown) SetState(DriverState::StandIdle);
}

void DriverController::OnPause(bool isPaused) {
  if (isPaused) m_RigidbodyDrag->Cancel();
}

// ---- In and out ----

void DriverController::Enter(Stage stage) {
  // In the order of the stages.
  constexpr DriverState States[] = {DriverState::StandDrag, DriverState::StandDrop, DriverState::StandIdle,
                                    DriverState::VehicleDrop, DriverState::VehicleIdle};
  // The number of the stage is the index, so a stage that is added or moved needs the same change
  // in the array.
  SetState(States[static_cast<int>(stage)]);
}

// May be null; FollowAnchor and FindTarget check for that, and the driver then has no seat to
// follow or aim at.
Component* DriverController::GetAnchor(const VehicleController& vehicle) const {
  return vehicle.GetDriverAnchor();
}

void DriverController::OnConnected(VehicleController& vehicle) {
  // The fall into the seat is no speed of the ride.
  ClearAverageVelocity();
  for (VehicleWheel& wheel : vehicle.GetWheels())
    wheel.OnVehicleWheelCollisionEnter.Add<&DriverController::OnWheelLanded>(*this);
}

// Takes back what OnConnected added. A listener left behind would let a hard landing of the old
// vehicle put a standing driver into VehicleCrash, since OnWheelLanded does not ask whether the
// driver is seated.
void DriverController::OnDisconnected(VehicleController& vehicle) {
  for (VehicleWheel& wheel : vehicle.GetWheels())
    wheel.OnVehicleWheelCollisionEnter.Remove<&DriverController::OnWheelLanded>(*this);
}

void DriverController::OnWheelLanded(VehicleWheel&, const Collision& collision) {
  // A vehicle that a finger lets fall stays below the first. At full gas the wheels are faster, but mostly
  // skip along the road without coming down on it.
  constexpr float CrashSpeed = 10, HardLanding = 2.75f;
  // Both limits must be met: a collision at a relative speed of 12 is ignored with an impact of 1,
  // and is a crash with an impact of 3. Further hard landings during VehicleCrash change nothing,
  // because SetState drops a state that is already set.
  if (collision.RelativeVelocity.Length() > CrashSpeed && GetImpactSpeed(collision) >= HardLanding)
    SetState(DriverState::VehicleCrash);
}

// Only a fall outside the vehicle gets the sound and the squash. The state stays StandDrop until
// its animation ends and OnMeshAnimatorStop moves on to StandIdle.
void DriverController::OnTouchedRoad() {
  if (m_State != DriverState::StandDrop) return;
  PlaySound("Drop Ground");
  m_Effects.TriggerSquish();
}

void DriverController::DoCupcake() {
  if (!GetVehicle()) return;
  // SetState ignores the state that is already set, so without this reset a second cupcake during
  // the first would not restart the animation.
  m_State = DriverState::Unknown;
  SetState(DriverState::VehicleCupcake);
}

void DriverController::Arrival(Vector3 targetPosition, ArrivalEvent::Listener onArrived) {
  if (!GetVehicle()) return;
  // The order matters. Disconnecting ends the kinematic mode, enters StandIdle and enables
  // dragging; the lines after it replace that state, switch dragging off and give the body the
  // velocity of the jump.
  DisconnectFromVehicle();
  SetState(DriverState::ArrivalExitVehicle);
  m_RigidbodyDrag->SetEnabled(false);
  if (onArrived) OnArrivedAtDestination.Add(onArrived);
  m_Rigidbody->SetVelocity(Physics::GetThrowVelocity(m_Rigidbody->GetPosition(), targetPosition.XY(), 1));
}

// ---- States and their animations ----

void DriverController::SetState(DriverState state) {
  // The exchange stores the new state before ShowState runs, and hands over the old one for
  // transitions that depend on where the driver comes from.
  if (state != m_State) ShowState(std::exchange(m_State, state));
}

void DriverController::ShowState(DriverState oldState) {
  // Matters for the fast and the halting animations alone: at a negative speed VehicleFast becomes
  // VehicleFastReverseIn, otherwise VehicleFastIn.
  bool goesLeft = GetVehicle() && GetVehicle()->GetSpeed() < 0;
  switch (m_State) {
    case DriverState::Unknown:
      return;
    case DriverState::StandDrag:
      return Play("StandDrag");
    case DriverState::StandDrop:
      return Play("StandDrop");
    case DriverState::StandIdle:
      return Play("StandIdle");
    case DriverState::StandTimeout:
      return Play(Draw(m_StandTimeoutPool, {"StandCheckWatch", "StandWave"}));
    case DriverState::VehicleAccel:
      // Leaving warp speed has its own transition, after which OnMeshAnimatorStop goes on to
      // VehicleFastLoop.
      if (oldState == DriverState::VehicleWarpSpeed) return Play("VehicleWarpSpeedToFast");
      return Play(AnimationFamily{"VehicleFast", goesLeft}.GetName("In"));
    case DriverState::VehicleDecel:
      return Play(AnimationFamily{"VehicleHalt", goesLeft}.GetName("In"));
    case DriverState::VehicleCrash:
      Play(Draw(m_CrashPool, {"VehicleDizzy"}));
      PlaySound("Dizzy");
      return Device::Vibrate();
    case DriverState::VehicleDrop:
      return Play("VehicleDropIn");
    case DriverState::VehicleIdle:
      // The animation on show gets its closing phase if it has one: VehicleFastReverseLoop leads
      // to VehicleFastReverseOut, whose end then plays VehicleIdle. Without one it cuts straight
      // to VehicleIdle.
      if (!PlayPhase(GetShown(), "Out")) Play("VehicleIdle");
      return;
    case DriverState::VehicleJump:
      return Play(Draw(m_JumpPool, {"VehicleJump1", "VehicleJump2", "VehicleJump3", "VehicleJump4"}));
    case DriverState::VehicleTimeout: {
      std::string_view pastime =
          Draw(m_VehicleTimeoutPool, {"VehicleBoredLoop", "VehicleWave", "VehicleWhistle", "VehicleYawn"});
      // A pastime in phases begins with its first: when VehicleBoredLoop is drawn, VehicleBoredIn
      // is played if it exists, and OnMeshAnimatorStop then brings the loop.
      if (!PlayPhase(pastime, "In")) Play(pastime);
      return;
    }
    case DriverState::VehicleWarpSpeed:
      return Play(oldState == DriverState::VehicleAccel ? "VehicleFastToWarpSpeed" : "VehicleWarpSpeedIn");
    case DriverState::VehicleCupcake:
      return Play("CarCupcake");
    case DriverState::ArrivalExitVehicle:
      return Play("CarExitStart");
    case DriverState::ArrivalGreeting:
      if (auto* story = Core::StoryManager::GetInstance();
          story && story->GetLocation() == LocationType::Japan)
        Play("ArrivalBow");
      else
        Play(Draw(m_GreetingPool, {"ArrivalClapIn", "ArrivalExcitedIn", "ArrivalWaveIn"}));
      // Raised after the greeting has started, so that a listener that changes the state is not
      // overruled by it.
      return OnArrivedAtDestination.Raise(*this);
  }
}

MeshAnimator* DriverController::FindPhase(std::string_view name, std::string_view phase) const {
  // Keeps the base and the direction and swaps the phase: VehicleFastReverseLoop with Out gives
  // VehicleFastReverseOut. A name without a phase gets one appended, so VehicleWave with In looks
  // for VehicleWaveIn.
  return m_Mux->GetAnimator(AnimationFamily::Parse(name).GetName(phase));
}

MeshAnimator* DriverController::GetInAnimator(const MeshAnimator& animator) const {
  return FindPhase(animator.GetName(), "In");
}
MeshAnimator* DriverController::GetLoopAnimator(const MeshAnimator& animator) const {
  return FindPhase(animator.GetName(), "Loop");
}
MeshAnimator* DriverController::GetOutAnimator(const MeshAnimator& animator) const {
  return FindPhase(animator.GetName(), "Out");
}

bool DriverController::PlayPhase(std::string_view name, std::string_view phase) {
  MeshAnimator* animator = FindPhase(name, phase);
  if (animator) m_Mux->Play(animator, 0);
  return animator;
}

std::string_view DriverController::Draw(Ref<MeshAnimatorPool>& pool,
                                        std::initializer_list<std::string_view> names) {
  // The names count on the first call alone; after that the pool is reused as it is. Each pool
  // member therefore has to go with one fixed list.
  if (!pool) {
    MeshAnimatorPool::Animators animators;
    for (std::string_view name : names) animators.push_back(m_Mux->GetAnimator(name));
    pool = &GetSceneObject().AddComponent<MeshAnimatorPool>();
    pool->SetAllAnimators(std::move(animators));
  }
  const MeshAnimator* next = pool->GetNextAnimator();
  return next ? next->GetName() : std::string_view();
}

std::string_view DriverController::GetShown() const {
  const MeshAnimator* shown = m_Mux->GetAnimator();
  return shown ? shown->GetName() : std::string_view();
}

void DriverController::OnMeshAnimatorStop(MeshAnimator& animator) {
  // The multiplexer also stops those that it hides.
  if (!animator.IsComplete() || !animator.GetSceneObject().IsActiveSelf()) return;
  std::string_view name = animator.GetName(), phase = AnimationFamily::Parse(name).Phase;
  // An opening phase flows into its loop, and the state stays as it is. Without a loop the code
  // goes on to the switch, so that a single animation such as VehicleDropIn can end its state.
  if (phase == "In" && PlayPhase(name, "Loop")) return;
  // The state already changed to idle when the closing phase began, so this supplies just the
  // animation.
  if (phase == "Out") Play(IsStanding(m_State) ? "StandIdle" : "VehicleIdle");
  if (name == "VehicleFastToWarpSpeed") Play("VehicleWarpSpeedLoop");
  if (name == "VehicleWarpSpeedToFast") Play("VehicleFastLoop");

  // States that last as long as one animation return to rest here. Accelerating, braking and warp
  // speed fall to the default, since UpdateSpeedStates ends those by lean and speed.
  switch (m_State) {
    case DriverState::VehicleCrash:
    case DriverState::VehicleDrop:
    case DriverState::VehicleJump:
    case DriverState::VehicleTimeout:
    case DriverState::VehicleCupcake:
      return SetState(DriverState::VehicleIdle);
    case DriverState::StandDrop:
    case DriverState::StandTimeout:
      return SetState(DriverState::StandIdle);
    case DriverState::ArrivalExitVehicle:
      // The jump out goes from CarExitStart to CarExitRise here, on to CarExitFall and CarExitLand
      // in UpdateArrival, and back here to begin the greeting.
      if (name == "CarExitStart") Play("CarExitRise");
      if (name == "CarExitLand") SetState(DriverState::ArrivalGreeting);
      return;
    default:
      return;
  }
}

// Braking that is drawn as one animation, without phases, holds its pose while the vehicle rolls.
void DriverController::OnMeshAnimatorJump(MeshAnimator& animator) {
  // The name must match exactly, so phases such as VehicleHaltIn play on.
  if (animator.GetCurrentIndex() == 10 && animator.GetName() == "VehicleHalt" && GetVehicle() &&
      GetVehicle()->GetRigidbody().GetVelocity().Length() > 0.1f)
    animator.Stop();
}

// ---- Each step and each frame ----

void DriverController::OnFixedStep() {
  // Jumping out counts as inside, although the vehicle is already disconnected; otherwise the
  // depth would switch to that of the road at take-off.
  UpdateDepth(GetVehicle() || m_State == DriverState::ArrivalExitVehicle);
  // KeepOnScreen returns true in the step that throws the driver back into view, and the voice is
  // then started with a delay.
  if (IsStanding(m_State) && KeepOnScreen())
    if (auto* voice = GetComponent<AudioSource>()) voice->PlayAfter(0.5f);
  CheckBoarding();

  // A seated driver is placed by FollowAnchor and not by physics, so the vehicle's velocity serves
  // as the sample for the average.
  if (GetVehicle()) m_Rigidbody->SetVelocity(GetVehicle()->GetRigidbody().GetVelocity());
  // Drops the oldest sample and overwrites the last. This spreads a sudden change over six steps:
  // from rest to a steady 6, the average reads 1, 2, 3 and so on.
  std::shift_left(m_Velocities.begin(), m_Velocities.end(), 1);
  m_Velocities.back() = m_Rigidbody->GetVelocity();
  m_AverageVelocity = std::accumulate(m_Velocities.begin(), m_Velocities.end(), Vector2()) /
                      static_cast<float>(m_Velocities.size());
}

void DriverController::OnLateFrame() {
  // Set anew in each frame, so it outweighs the SetEnabled calls made on leaving the vehicle or on
  // arrival.
  m_RigidbodyDrag->SetEnabled(m_Scene->GetState() == DrivingState::GettingIn);
  if (HasIdled(DriverState::StandIdle, "StandIdle", m_StandElapsed, 3)) SetState(DriverState::StandTimeout);
  // Has to come before UpdateSpeedStates, which reads the lean and its target. It also runs
  // without a vehicle, where it eases the lean back to zero.
  UpdateLean();
  if (GetVehicle()) {
    UpdateJump();
    UpdateSpeedStates();
  }
  UpdateVehicleTimeout();
  if (m_State == DriverState::ArrivalExitVehicle) UpdateArrival();
  UpdateScale();
  // It leans about the seat.
  if (FollowAnchor())
    GetTransform().RotateAround(GetTransform().PointToScene({0, -0.3f}), {0, 0, 1}, m_ThetaCurrent);
}

bool DriverController::HasIdled(DriverState state, std::string_view animation, float& elapsed,
                                float seconds) const {
  // Another state or animation resets the count, so a closing phase shown during VehicleIdle is
  // not idling yet.
  elapsed = m_State == state && GetShown() == animation ? elapsed + Time::GetFrameStep() : 0;
  return elapsed > seconds;
}

void DriverController::UpdateJump() {
  // A wheel on the road arms the next jump. Flying below 0.25 clears a running count, but the
  // minimum keeps minus infinity, as does adding frame steps to it, so skimming the road after a
  // jump does not trigger another.
  if (GetVehicle()->AnyWheelRecentlyCollidedWithRoad())
    m_JumpElapsed = 0;
  else if (GetVehicle()->GetAverageRoadAltitude() < 0.25f)
    m_JumpElapsed = std::min(m_JumpElapsed, 0.0f);
  else
    m_JumpElapsed += Time::GetFrameStep();
  if (m_JumpElapsed < 0.2f) return;
  // Once in each flight.
  m_JumpElapsed = -std::numeric_limits<float>::infinity();
  SetState(DriverState::VehicleJump);
}

void DriverController::UpdateLean() {
  constexpr float ThetaMax = 15;
  float speed = m_AverageVelocity.Length();
  const VehicleController* vehicle = GetVehicle();
  // While braking without a finger on the vehicle, the lean follows the motor's input until the
  // ride all but stands; otherwise it follows the average speed. With a top wheel speed of 10.5, a
  // speed of 5.5 to the right lies halfway up from 0.5 and gives 7.5 degrees.
  if (!vehicle)
    m_ThetaTarget = 0;
  else if (vehicle->GetMotor().GetState() == VehicleMotorState::Brake &&
           !vehicle->GetRigidbodyDrag().IsDragging())
    m_ThetaTarget = speed < 0.01f ? 0 : vehicle->GetMotor().GetInput() * ThetaMax;
  else
    m_ThetaTarget =
        InverseLerp(0.5f, vehicle->GetMaxWheelSpeed(), speed) * Sign(m_AverageVelocity.X) * ThetaMax;
  // Closes a fifth of the gap in each frame: from 0 towards 15 it goes 3, 5.4, 7.32.
  m_ThetaCurrent = Lerp(m_ThetaCurrent, m_ThetaTarget, 0.2f);
}

void DriverController::UpdateSpeedStates() {
  using enum DriverState;
  float lean = std::abs(m_ThetaCurrent), target = std::abs(m_ThetaTarget), speed = m_AverageVelocity.Length();
  VehicleMotorState motor = GetVehicle()->GetMotor().GetState();
  bool isRolling = motor == VehicleMotorState::Neutral || motor == VehicleMotorState::Gas;
  bool isArriving = m_Scene->GetState() == DrivingState::StoppingAtDestination ||
                    m_Scene->GetState() == DrivingState::StoppedAtDestination;

  // At most one of these three changes happens in a call. This one needs both the lean and its
  // target to reach 3 degrees, so a brief push that has hardly tilted the driver shows nothing.
  if ((m_State == VehicleDecel || m_State == VehicleIdle) && !isArriving && lean >= 3 && target >= 3 &&
      isRolling)
    SetState(VehicleAccel);
  // On arrival braking leads to idling instead, and the check above then keeps the driver from
  // accelerating again.
  if ((m_State == VehicleAccel || m_State == VehicleIdle) && target >= 3 && motor == VehicleMotorState::Brake)
    SetState(isArriving ? VehicleIdle : VehicleDecel);
  // Braking lasts until its target is practically zero, as UpdateLean sets it below a speed of
  // 0.01, and the lean has eased out. From 15 degrees that takes eight frames: 12, 9.6, 7.68,
  // 6.14, 4.92, 3.93, 3.15, 2.52.
  if (lean < 3 && ((m_State == VehicleAccel && target < 3) || (m_State == VehicleDecel && target < 0.001f)))
    SetState(VehicleIdle);

  m_WarpElapsed = m_State == VehicleWarpSpeed ? 0 : m_WarpElapsed + Time::GetFrameStep();
  // Waiting for VehicleFastLoop lets the transition finish, and leaves out VehicleFastReverseLoop,
  // so there is no warp speed to the left. Starting above 9 and ending below 8 keeps the state
  // from flickering.
  if (m_State == VehicleAccel && m_WarpElapsed >= 2 && speed > 9 && GetShown() == "VehicleFastLoop" &&
      isRolling)
    SetState(VehicleWarpSpeed);
  if (m_State == VehicleWarpSpeed && speed < 8 && GetShown() == "VehicleWarpSpeedLoop")
    SetState(VehicleAccel);
}

void DriverController::UpdateVehicleTimeout() {
  // Boredom has no end of its own.
  if (m_State == DriverState::VehicleTimeout && GetShown().starts_with("VehicleBored") &&
      (GetVehicle()->GetRigidbodyDrag().IsDragging() ||
       GetVehicle()->GetRigidbody().GetVelocity().Length() > 0.1f))
    SetState(DriverState::VehicleIdle);
  if (HasIdled(DriverState::VehicleIdle, "VehicleIdle", m_VehicleElapsed, 5))
    SetState(DriverState::VehicleTimeout);
}

void DriverController::UpdatePulse() {
  const SuitcaseController* suitcase = m_Scene->GetSuitcase();
  bool isSuitcaseDragged = suitcase && suitcase->GetState() == SuitcaseState::StandDrag;
  // When one condition fails, the base class stops the pulse and restarts the wait.
  Passenger::UpdatePulse(!GetVehicle() && !isSuitcaseDragged && !IsDragged() && !IsDroppingToVehicle() &&
                         IsCollidingWithRoad());
}

void DriverController::ClearAverageVelocity() {
  m_Velocities = {};
  m_AverageVelocity = {};
}

void DriverController::UpdateArrival() {
  float rise = m_Rigidbody->GetVelocity().Y;
  if (GetShown() == "CarExitRise" && rise <= 0) Play("CarExitFall");
  // Contact alone is not enough: the vertical speed must have settled too, so a touch while still
  // moving up or down is no landing yet.
  if (GetShown() == "CarExitFall" && IsCollidingWithRoad() && std::abs(rise) < 0.01f) {
    PlaySound("Drop Ground");
    Play("CarExitLand");
  }
}

}  // namespace Kestrow::Driving

ENGINE_CLASS(Kestrow::Driving::DriverController)
