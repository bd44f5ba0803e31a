/*
 * Keeps the fingers that it has claimed in a list and lets the last one decide between gas, brake
 * and neutral. Touch callbacks end in Drive, which stores the input and then changes the state,
 * raising an event before and after. While the vehicle is being dragged, the motor rests in
 * neutral and passes the finger's moves on to the drag.
 */
#include "playsets/kestrow/driving/vehicle/VehicleMotor.h"

#include "engine/device/Device.h"
#include "playsets/kestrow/driving/vehicle/DrivingUtil.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"
#include "touch/TouchDispatcher.h"

using namespace Engine;
using KippoTouch::Touch;

namespace Kestrow::Driving {
namespace {

// Below this a vehicle is almost still, and a finger on either side gives gas.
constexpr float CrawlSpeed = 1;

}  // namespace

void VehicleMotor::Declare(ClassBuilder& c) { c.Field("State", &VehicleMotor::m_State); }

void VehicleMotor::OnEnable() {
  // Behind everything else that can be touched.
  RegisterWith(KippoTouch::TouchDispatcher::GetInstance(), -2, true);
  TurnOn(1);
}

void VehicleMotor::OnDisable() {
  SetState(VehicleMotorState::Off);
  StopAllTasks();
  m_Touches.clear();
  m_IsDragging = false;
}

// ---- The state ----

void VehicleMotor::SetState(VehicleMotorState state) {
  // Drive comes through here on every move of the finger, so an unchanged state must not raise the
  // events again.
  if (state == m_State) return;
  VehicleMotorState old = m_State;
  OnVehicleMotorStateWillChange.Raise(*this, old, state);
  m_State = state;
  OnVehicleMotorStateDidChange.Raise(*this, old, state);
}

void VehicleMotor::Drive(VehicleMotorState state, float input) {
  // Set before the state, so that listeners to the state events already read the new input.
  m_Input = std::clamp(input, -1.0f, 1.0f);
  SetState(state);
}

void VehicleMotor::TurnOn(float delay) {
  StopAllTasks();
  StartTask(TurnOnAsync(delay));
}

FrameTask VehicleMotor::TurnOnAsync(float delay) {
  co_await Seconds(delay);
  // A finger may have begun to drive during the wait, and its gas or brake must not fall back to
  // neutral.
  if (m_State == VehicleMotorState::Off) SetState(VehicleMotorState::Neutral);
}

// ---- Fingers ----

float VehicleMotor::GetInput(const Touch* touch) {
  if (!touch) return 0;
  float half = static_cast<float>(Screen::GetWidth()) / 2;
  float position = (touch->GetPosition().X - half) / half;
  // The inner tenth of each half gives 0 and the outer tenth gives full input. On a screen 1000
  // wide, x = 800 lies at 0.6, which gives (0.6 - 0.1) / 0.8 = 0.625; x = 200 gives -0.625.
  return InverseLerp(0.1f, 0.9f, std::abs(position)) * Sign(position);
}

void VehicleMotor::SetTouchEnabled(bool isEnabled) {
  m_TouchEnabled = isEnabled;
  if (!isEnabled) CancelTouches();
}

bool VehicleMotor::OnTouchBegan(Touch& touch) {
  if (!m_TouchEnabled || m_IsDragging) return false;
  m_Touches.emplace_back(&touch);
  StartDriving(touch);
  return true;
}

void VehicleMotor::StartDriving(const Touch& touch) {
  float input = GetInput(&touch), speed = m_Vehicle->GetSpeed();
  m_Side = GetDirection(input);
  // With a speed of -5, a finger on the right brakes; at -0.5 it gives gas at once.
  if (m_Side == 0)
    Neutral();
  else if (m_Side == GetDirection(speed) || std::abs(speed) < CrawlSpeed)
    Gas(input);
  else
    Brake(input);
}

void VehicleMotor::OnTouchMoved(Touch& touch) {
  if (!IsDriving(touch)) return;
  auto& drag = m_Vehicle->GetRigidbodyDrag();
  if (m_IsDragging) return drag.OnTouchMoved(touch);
  if (drag.OnTouchBegan(touch)) {
    m_IsDragging = true;
    return Neutral();
  }

  float input = GetInput(&touch);
  VehicleMotorState state = m_State;
  // Crossing to the other half swaps gas for brake, and turns anything else into gas. In the dead
  // zone the state stays and only the input drops to 0.
  if (int side = GetDirection(input); side != 0 && side != m_Side) {
    m_Side = side;
    state = m_State == VehicleMotorState::Gas ? VehicleMotorState::Brake : VehicleMotorState::Gas;
  } else if (m_State == VehicleMotorState::Brake && side > 0 && m_Vehicle->GetSpeed() > -CrawlSpeed) {
    // A child who catches a vehicle that rolls back down a hill goes on holding, and waits for it to drive.
    state = VehicleMotorState::Gas;
  }
  Drive(state, input);
}

void VehicleMotor::OnTouchEnded(Touch& touch) {
  if (IsDriving(touch) && std::exchange(m_IsDragging, false))
    m_Vehicle->GetRigidbodyDrag().OnTouchEnded(touch);
  Forget(touch);
  // The newest finger left takes over and is judged afresh by the current speed. If another finger
  // is still dragging, the motor stays out of it.
  if (!m_Touches.empty() && !m_IsDragging) StartDriving(*m_Touches.back());
}

void VehicleMotor::OnTouchCancelled(Touch&) { CancelTouches(); }

void VehicleMotor::CancelTouches() {
  // Without this, cancelling nothing would switch a motor that is off to neutral.
  if (m_Touches.empty()) return;
  // Copied before the list is cleared, because the drag still has to be told which finger it
  // loses.
  KippoTouch::TouchRef driving = m_Touches.back();
  m_Touches.clear();
  if (std::exchange(m_IsDragging, false)) m_Vehicle->GetRigidbodyDrag().OnTouchCancelled(*driving);
  Neutral();
}

void VehicleMotor::Forget(const Touch& touch) {
  // Must come before the erasing, since the driving finger is recognised by its place at the end
  // of the list.
  if (IsDriving(touch)) Neutral();
  std::erase(m_Touches, &touch);
}

}  // namespace Kestrow::Driving

ENGINE_CLASS(Kestrow::Driving::VehicleMotor)
