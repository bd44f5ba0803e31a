/*
 * Runs the nozzle as a state machine, from the pump into the tank and back. SetState makes a
 * change, EnterState does what happens once on entry, and OnFrame does the work of the current
 * state and asks for the next. A round goes from WaitingOnPump to FuelStart, by a drag or a tap,
 * then through Fueling, FuelFinished and a second drag to ReturningToPump. m_Touch ties the finger
 * to this: it starts a drag, keeps it going and stops the fuel.
 */
#include "playsets/kestrow/pitstop/fuel/FuelNozzle.h"

#include "engine/core/Log.h"
#include "engine/drawing/Renderer.h"
#include "engine/frame/Clock.h"
#include "engine/sound/AudioSource.h"
#include "mesh/MeshAnimator.h"
#include "mesh/MeshAnimatorObserver.h"
#include "playsets/kestrow/pitstop/fuel/FuelHose.h"
#include "playsets/kestrow/pitstop/fuel/FuelPump.h"
#include "playsets/kestrow/pitstop/fuel/FuelSceneController.h"
#include "playsets/kestrow/pitstop/fuel/FuelingVehicle.h"
#include "touch/TouchArea.h"

using namespace Engine;
using namespace KippoTouch;
using KippoMesh::MeshAnimator;
using KippoMesh::MeshAnimatorObserver;

namespace Kestrow::PitStop::Fuel {
namespace {

// It snaps in nearer than the first. Taken out, it must have been farther than the second before it does
// again.
constexpr float SnapDistance = 1, UnsnapDistance = 1.5f;

Vector2 GetTankPosition() {
  const FuelingVehicle* vehicle = FuelingVehicle::GetCurrent();
  return vehicle ? vehicle->GetFuelTankPosition().XY() : Vector2();
}

}  // namespace

void FuelNozzle::Declare(ClassBuilder& c) {
  c.Field("FuelType", &FuelNozzle::m_FuelType);
  c.Field("HoseAttach", &FuelNozzle::m_HoseAttach);
  c.Field("HoseAttachPositions", &FuelNozzle::m_HoseAttachPositions);
  c.Field("OutputOffset", &FuelNozzle::m_OutputOffset);
  c.Field("FuelingAngle", &FuelNozzle::m_FuelingAngle);
  c.Field("SoundLoopPumping", &FuelNozzle::m_SoundLoopPumping);
  c.Field("CurrentState", &FuelNozzle::m_CurrentState);
  c.Field("FuelValue", &FuelNozzle::m_FuelValue);
}

void FuelNozzle::OnEnable() {
  PitStopTool::OnEnable();
  m_FuelHose = m_FuelPump->GetComponentInChildren<FuelHose>();
  m_FuelHose->BuildHose(*m_HoseAttach, m_FuelType);
  if (m_MeshAnimator)
    Subscribe<&MeshAnimatorObserver::JumpDelegate, &FuelNozzle::OnMeshAnimatorJump>(
        m_MeshAnimator->GetComponentInChildren<MeshAnimatorObserver>());
  // Index 0 takes the place that the attach point has now, so a jump to the first animation frame
  // puts it back there.
  if (!m_HoseAttachPositions.empty())
    m_HoseAttachPositions[0] = m_HoseAttach->GetTransform().GetLocalPosition();
  // The time at the pump counts from now.
  m_CurrentState = State::Unknown;
  // Coming from Unknown, this is not dropped as a change to the same state when the nozzle is
  // enabled again at the pump.
  SetState(State::WaitingOnPump);
}

bool FuelNozzle::IsFuelFull() const { return m_FuelValue >= m_FuelPump->GetFillAmount(); }

// ---- Changing state ----

void FuelNozzle::SetState(State state) {
  if (state == m_CurrentState) return;
  // A refused drag leaves the state, its start time and the previous state untouched.
  if (state == State::Dragging && !CheckTouch()) return;
  // Set before EnterState, which reads both. EndDrag later learns from m_PreviousState where the
  // drag began.
  m_PreviousState = std::exchange(m_CurrentState, state);
  m_CurrentStateStartTime = Time::GetTime();
  // The finger that stops the fuel goes on to carry the nozzle.
  if (state != State::Dragging && state != State::FuelFinished) m_Touch = nullptr;
  EnterState();
}

void FuelNozzle::EnterState() {
  FuelingVehicle* vehicle = FuelingVehicle::GetCurrent();
  auto animate = [&](KippoMesh::MeshAnimatorDirection direction) {
    if (!m_MeshAnimator) return;
    m_MeshAnimator->SetDirection(direction);
    m_MeshAnimator->Play();
  };
  switch (m_CurrentState) {
    case State::Unknown:
      return;
    case State::WaitingOnPump:
      RestartPulse();
      return;
    case State::Dragging:
      // Taken out of the tank, the tip is still within snapping distance and would go straight
      // back in.
      m_DoNotSnapToTank = m_PreviousState == State::FuelFinished;
      if (vehicle) vehicle->OpenTank();
      return;
    case State::FuelStart:
      // A full tank starts again from 0. m_MaxFuelValue keeps the old peak, so IsTimeToExit still
      // counts it.
      if (IsFuelFull()) m_FuelValue = 0;
      animate(KippoMesh::MeshAnimatorDirection::Forward);
      if (vehicle) vehicle->OpenTank();
      return;
    case State::Fueling:
      m_FuelPump->SetReadout(m_FuelValue);
      m_FuelHose->StartPumping();
      return PlayPumpingLoop(true);
    case State::FuelFinished:
      m_FuelHose->StopPumping();
      RestartPulse();
      animate(KippoMesh::MeshAnimatorDirection::Reverse);
      return PlayPumpingLoop(false);
    case State::ReturningToPump:
      if (vehicle && IsFuelFull()) vehicle->CloseTank();
      return;
    case State::Exiting:
      StartTask(ExitAsync());
      return;
  }
  Log::Warning(this, "Unhandled set state: {0}", static_cast<int>(m_CurrentState));
}

// ---- Each frame ----

void FuelNozzle::OnFrame() {
  UpdatePulse(m_CurrentState == State::FuelFinished ||
              (m_CurrentState == State::WaitingOnPump && !IsFuelFull()));
  switch (m_CurrentState) {
    case State::WaitingOnPump:
      if (IsTimeToExit())
        SetState(State::Exiting);
      else if (m_Touch)
        SetState(State::Dragging);
      break;
    case State::Dragging:
      m_Touch.IsDown() ? UpdateDragging() : EndDrag();
      break;
    case State::FuelStart:
      UpdateFuelStart();
      break;
    case State::Fueling:
      UpdateFueling();
      break;
    case State::FuelFinished:
      GetTransform().SetPosition({GetPositionInTank(), GetTransform().GetPosition().Z});
      if (m_Touch) SetState(State::Dragging);
      break;
    case State::ReturningToPump:
      UpdateReturning();
      break;
    case State::Unknown:
    case State::Exiting:
      break;
  }
  // The nozzle has to be in place first, as the hose's last joint hangs on it and notes its way in
  // each frame.
  m_FuelHose->UpdateHose();
}

float FuelNozzle::GetStateTime() const { return Time::GetTime() - m_CurrentStateStartTime; }

bool FuelNozzle::IsTimeToExit() const {
  auto hasRested = [&](float seconds) { return seconds > 0 && GetStateTime() > seconds; };
  const bool hasHadEnough = m_MaxFuelValue >= static_cast<float>(m_Scene->GetAutoExitFuelMinimum());
  // The time is that spent resting at the pump, and a limit of 0 or less switches its rule off.
  // With limits of 3 and 8 seconds, a full tank leaves after 3 and one that only reached the
  // minimum after 8.
  return (IsFuelFull() && hasRested(m_Scene->GetFullTankAutoExitTime())) ||
         (hasHadEnough && hasRested(m_Scene->GetAutoExitTime()));
}

void FuelNozzle::UpdateDragging() {
  // If the tank is not full, a distance of 1.2 keeps the flag and 1.6 clears it; from then on 1.2
  // does nothing and 0.9 snaps in. While it is full, the flag stays.
  if (m_DoNotSnapToTank)
    m_DoNotSnapToTank = IsFuelFull() || IsTankInRange(UnsnapDistance);
  else if (IsTankInRange(SnapDistance))
    return SetState(State::FuelStart);

  RotateTowards(0, GetTip());
  // It slides until the finger is halfway to its tip.
  const Vector2 offset = m_OutputOffset->GetTransform().GetLocalPosition().XY() * -0.5f;
  MoveTowards(FollowFinger(offset), SmoothTimeDrag);
}

void FuelNozzle::EndDrag() {
  bool wasTapped = false;
  if (m_Touch && m_Touch->HasStayedPut()) {
    if (m_PreviousState == State::WaitingOnPump) {
      // The area takes touches anywhere, so the hit test is narrowed for a moment to tell a tap on
      // the nozzle itself, which sends it to the tank, from one elsewhere, which sends it home.
      GetTouchArea().SetTouchAnywhere(false);
      wasTapped = GetTouchArea().HitTest(*m_Touch);
      GetTouchArea().SetTouchAnywhere(true);
    } else if (m_PreviousState != State::FuelFinished) {
      Log::Error(this, "Previous state unexpected: {0}", GetValueName(m_PreviousState));
    }
  }
  SetState(wasTapped ? State::FuelStart : State::ReturningToPump);
}

void FuelNozzle::UpdateFuelStart() {
  m_Touch = nullptr;
  RotateTowards(m_FuelingAngle, GetTip(), 0.1f);
  MoveTowards(GetPositionInTank(), SmoothTimeNonDrag);
  if (!IsAt(GetPositionInTank(), m_FuelingAngle) || IsAnimating()) return;
  PlaySound("InsertNozzle");
  SetState(State::Fueling);
}

void FuelNozzle::UpdateFueling() {
  m_FuelValue += m_FuelPump->GetFuelRate() * Time::GetFrameStep();
  m_MaxFuelValue = std::max(m_MaxFuelValue, m_FuelValue);
  // The last frame may overshoot: with a fill amount of 10, 9.9 plus 0.2 shows 10 while
  // m_FuelValue keeps 10.1.
  m_FuelPump->SetReadout(std::min(m_FuelValue, m_FuelPump->GetFillAmount()));
  if (!m_Touch && !IsFuelFull()) return;
  // A finger that stopped the fuel survives this change, and the next frame turns it into a drag.
  SetState(State::FuelFinished);
  PlaySound("TankFull");
}

void FuelNozzle::UpdateReturning() {
  RotateTowards(0, GetTip());
  MoveTowards(GetHome(), SmoothTimeNonDrag);
  if (IsAt(GetHome(), 0) && !IsAnimating()) SetState(State::WaitingOnPump);
}

// ---- Touches ----

void FuelNozzle::SetUpTouchArea(TouchArea& area) const {
  area.SetTouchAnywhere(true);
  // Behind the tank and the buttons.
  area.SetPriority(-1);
}

void FuelNozzle::TouchedTank(Touch& touch) {
  if (m_CurrentState == State::WaitingOnPump) return SetState(State::FuelStart);
  if (m_CurrentState != State::Fueling && m_CurrentState != State::FuelFinished) return;
  // If the state is already FuelFinished, the SetState below returns at once, and holding the
  // touch is all that this call does.
  Hold(touch);
  SetState(State::FuelFinished);
}

// ---- Animation and sound ----

void FuelNozzle::OnMeshAnimatorJump(MeshAnimator& animator) {
  if (&animator != m_MeshAnimator.Get() || m_HoseAttachPositions.empty()) return;
  // An index past the list uses its last entry: with 5 positions, 7 becomes 4.
  const auto frame =
      std::min(static_cast<size_t>(animator.GetCurrentIndex()), m_HoseAttachPositions.size() - 1);
  m_HoseAttach->GetTransform().SetLocalPosition(m_HoseAttachPositions[frame]);
}

// Without an animator this is false, and the states wait for place and angle alone.
bool FuelNozzle::IsAnimating() const { return m_MeshAnimator && m_MeshAnimator->IsPlaying(); }

void FuelNozzle::PlaySound(std::string_view name) {
  if (m_AudioSet) m_AudioSet->Play(name);
}

void FuelNozzle::PlayPumpingLoop(bool play) {
  if (!m_SoundLoopPumping) return;
  if (!m_Loop) {
    auto& loop = GetSceneObject().AddComponent<AudioSource>();
    loop.SetLoop(true);
    loop.SetClip(m_SoundLoopPumping);
  }
  if (m_Loop->IsPlaying() != play) play ? m_Loop->Play() : m_Loop->Stop();
}

// ---- Where it is ----

Vector2 FuelNozzle::GetPosition() const { return GetTransform().GetPosition().XY(); }

Vector3 FuelNozzle::GetTip() const { return m_OutputOffset->GetTransform().GetPosition(); }

// Shifts the nozzle by what its tip lacks: at (5, 5) with the tip at (4, 6) and the tank at (0, 0)
// it is (1, -1). It is worked out on each call, as turning the nozzle changes the tip's offset.
Vector2 FuelNozzle::GetPositionInTank() const { return GetTankPosition() + GetPosition() - GetTip().XY(); }

bool FuelNozzle::IsTankInRange(float distance) const {
  const Vector2 tank = GetTankPosition();
  // Either the tip or the middle of the picture is enough to snap in, so both must be away before
  // the nozzle counts as taken out.
  return Vector2::Distance(GetTip().XY(), tank) < distance ||
         Vector2::Distance(m_Renderer->GetBounds().Center.XY(), tank) < distance;
}

bool FuelNozzle::IsAt(Vector2 position, float angle) const {
  // The short way round: coming from below, its angle reads 359.9.
  return Vector2::Distance(GetPosition(), position) < 0.01f &&
         std::abs(DeltaAngle(GetTransform().GetAngle(), angle)) < 0.5f;
}

}  // namespace Kestrow::PitStop::Fuel

ENGINE_CLASS(Kestrow::PitStop::Fuel::FuelNozzle)
