#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Lookup.h"

namespace Kestrow::Driving {

class VehicleController;

// Takes the vehicle out of the child's hands and parks it, by the same gas and brake as a finger.
class AutoPilot final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Only x counts. It goes on holding the vehicle there until Disable.
  void DriveTo(Engine::Vector3 point);
  // The vehicle rests within 0.2 of the point, with its motor off.
  bool IsDriveToComplete() const { return m_IsDriveToComplete; }
  // Gives the vehicle back to the child.
  void Disable();

  // Tasks for whoever tunes a vehicle, on a long level road: they drive flat out, then brake or roll out, and
  // log the figures. The first gives the value for BrakingDeceleration.
  Engine::FrameTask TestMaxSpeedBraking();
  Engine::FrameTask TestMaxSpeedCoasting();

 private:
  struct Trial {
    float TopSpeed = 0, Seconds = 0, Distance = 0;
    float GetDeceleration() const { return TopSpeed / Seconds; }
  };

  void EnableVehicle(bool isEnabled);
  Engine::FrameTask DoAutoPilot(float targetX);
  void Steer(float targetX);
  // Three seconds of gas, then until it stands.
  Engine::FrameTask RunTrial(bool brakes);

  Engine::InChildren<VehicleController> m_Vehicle{this};
  // What full braking is taken to give, in units a second squared.
  float m_BrakingDeceleration = 11;
  bool m_IsDriveToComplete = false;
  Trial m_Trial;
};

}  // namespace Kestrow::Driving
