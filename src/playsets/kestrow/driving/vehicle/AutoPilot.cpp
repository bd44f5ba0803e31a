/*
 * Drives the vehicle to an x position by choosing gas, brake or neutral anew in each physics step,
 * and measures how it speeds up and stops. DriveTo takes touch and drag away and starts an endless
 * task that calls Steer; Disable ends the task and gives them back. The two tests share RunTrial,
 * which leaves its figures in m_Trial for them to read once it is done.
 */
#include "playsets/kestrow/driving/vehicle/AutoPilot.h"

#include "engine/core/Log.h"
#include "engine/frame/Clock.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"

using namespace Engine;

namespace Kestrow::Driving {

void AutoPilot::Declare(ClassBuilder& c) {
  c.Field("BrakingDeceleration", &AutoPilot::m_BrakingDeceleration);
}

void AutoPilot::DriveTo(Vector3 point) {
  EnableVehicle(false);
  StopAllTasks();
  StartTask(DoAutoPilot(point.X));
}

void AutoPilot::Disable() {
  StopAllTasks();
  EnableVehicle(true);
}

void AutoPilot::EnableVehicle(bool isEnabled) {
  // Only the motor's touch input goes off, not the motor, since Steer still needs its gas and
  // brake.
  m_Vehicle->GetMotor().SetTouchEnabled(isEnabled);
  m_Vehicle->GetRigidbodyDrag().SetEnabled(isEnabled);
}

// ---- Parking ----

FrameTask AutoPilot::DoAutoPilot(float targetX) {
  m_IsDriveToComplete = false;
  while (true) {
    co_await NextPhysicsStep();
    Steer(targetX);
  }
}

void AutoPilot::Steer(float targetX) {
  VehicleMotor& motor = m_Vehicle->GetMotor();
  float speed = m_Vehicle->GetSpeed();
  // From where it will be after the next step.
  float way = targetX - (m_Vehicle->GetPosition().X + speed * Time::GetFixedStep());

  if (std::abs(way) < 0.2f) {
    motor.Brake(1);
    if (std::abs(speed) >= 0.005f) return;
    motor.TurnOff();
    m_IsDriveToComplete = true;
    return;
  }

  // A vehicle that is pushed out of the 0.2 range is no longer there, and drives back.
  m_IsDriveToComplete = false;
  // Example with a deceleration of 11: at speed 5 and 10 units away it arrives in 2 s and can stop
  // in 0.45 s, so it gets about 0.78 gas. At 2 units it arrives in 0.4 s, too soon, and brakes
  // with 0.44.
  float timeToArrive = speed == 0 ? 10000 : std::abs(way / speed);
  float timeToStop = std::abs(speed / m_BrakingDeceleration);
  if (speed * way < 0 && std::abs(way) > 1 && std::abs(speed) > 0.1f)
    motor.Brake(1);
  else if (timeToArrive > timeToStop)
    motor.Gas(Sign(way) * Lerp(0.05f, 1, InverseLerp(0, 2, timeToArrive - timeToStop)));
  else if (timeToArrive < 0.5f)
    motor.Brake(Lerp(0.25f, 1, InverseLerp(0.5f, 0.1f, timeToArrive)));
  else
    motor.Neutral();
}

// ---- Measuring ----

FrameTask AutoPilot::RunTrial(bool brakes) {
  VehicleMotor& motor = m_Vehicle->GetMotor();
  for (float end = Time::GetPhysicsTime() + 3; Time::GetPhysicsTime() < end;) {
    motor.Gas(1);
    co_await NextPhysicsStep();
  }
  float topSpeed = m_Vehicle->GetSpeed(), time = Time::GetPhysicsTime(), x = m_Vehicle->GetPosition().X;
  brakes ? motor.Brake(1) : motor.Neutral();
  // At least one step passes, so Seconds is above zero when GetDeceleration divides by it.
  do co_await NextPhysicsStep();
  while (std::abs(m_Vehicle->GetSpeed()) > 0.01f);
  m_Trial = {topSpeed, Time::GetPhysicsTime() - time, m_Vehicle->GetPosition().X - x};
}

FrameTask AutoPilot::TestMaxSpeedBraking() {
  constexpr int TrialCount = 10;
  EnableVehicle(false);
  Vector2 start = m_Vehicle->GetPosition();
  float sum = 0;
  for (int i = 0; i < TrialCount; ++i) {
    // Each trial starts at the same spot and from rest, as SetPosition also stops the bodies.
    m_Vehicle->SetPosition(start);
    co_await Seconds(1);
    co_await StartTask(RunTrial(true));
    sum += m_Trial.GetDeceleration();
    Log::Message(this, "Max Speed {0}m/s, brake time:{1}s, Decel:{2}m/s/s, brake distance:{3}m",
                 m_Trial.TopSpeed, m_Trial.Seconds, m_Trial.GetDeceleration(), m_Trial.Distance);
  }
  Log::Message(this, "{2}: Average Decel over {0} trials : {1} m/s/s", TrialCount, sum / TrialCount,
               GetName());
  EnableVehicle(true);
}

FrameTask AutoPilot::TestMaxSpeedCoasting() {
  EnableVehicle(false);
  co_await StartTask(RunTrial(false));
  Log::Message(this, "Max Speed {0}m/s, neutral time:{1}s, Decel:{2}m/s/s, coasting distance:{3}m",
               m_Trial.TopSpeed, m_Trial.Seconds, m_Trial.GetDeceleration(), m_Trial.Distance);
  EnableVehicle(true);
}

}  // namespace Kestrow::Driving

ENGINE_CLASS(Kestrow::Driving::AutoPilot)
