#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Lookup.h"

namespace Engine {
class Camera;
}

namespace Kestrow::Driving {

class DrivingController;
class VehicleController;

// A place by the road that the camera zooms in on.
class IPitStop {
 public:
  virtual ~IPitStop() = default;
  virtual Engine::Vector3 GetZoomInPosition() const = 0;
};

// Moves the perspective camera on its object by the scene's DrivingState. It stands still while the
// passengers get in, then follows the vehicle, the further ahead and away the faster that goes, and at last
// settles on the end of the road.
class CameraController final : public Engine::Component {
 public:
  // After the passengers.
  static constexpr int CallbackOrder = 10;

  // Without animation it snaps to the vehicle. The stops are always smooth.
  void UpdatePosition(bool isAnimated);
  // Null for none.
  void OnVehicleDidChange(VehicleController* vehicle);
  // Set it before the state StoppingAtPitstop: without a stop, the camera sends the scene back to Driving.
  void SetPitStop(Engine::Ref<IPitStop> stop) { m_PitStop = stop; }
  // What it shows of the scene at that depth.
  Engine::Bounds BoundsAtZ(float z) const;

  void OnLateFrame() override { UpdatePosition(true); }

 private:
  void Follow(Engine::Vector3 anchor, bool isAnimated);
  // The look-ahead for the vehicle's speed.
  Engine::Vector3 GetDrivingOffsetTarget() const;
  // No more than the height of a view above the road.
  Engine::Vector3 ClampTargetPosition(Engine::Vector3 target) const;
  // Further from the road where a narrow screen would cut a long vehicle off.
  Engine::Vector3 BackAwayToShowRear(Engine::Vector3 target) const;
  void SmoothTo(Engine::Vector3 target, float planeTime, float depthTime);
  void SnapTo(Engine::Vector3 target);

  Engine::OnSelf<Engine::Camera> m_Camera{this};
  Engine::InParents<DrivingController> m_Scene{this};
  Engine::Ref<VehicleController> m_Vehicle;
  // The vehicle's CameraAnchor, or else the vehicle.
  Engine::Ref<Engine::Transform> m_Followed;
  Engine::Ref<IPitStop> m_PitStop;
  Engine::Vector3 m_Velocity, m_DrivingOffset;
  // The smoothing time while the vehicle is dragged.
  float m_DragDampTime = 0;
  bool m_WasDragged = false;
};

}  // namespace Kestrow::Driving
