#pragma once

#include "playsets/kestrow/driving/vehicle/VehicleController.h"
#include "tests/playsets/kestrow/KestrowFixture.h"

namespace Kestrow::Testing {

// The fleet as it is on the road, on a long flat one that the camera sees all of. Nobody is aboard: tests
// tell the motor what to do.
struct VehicleFixture : KestrowFixture {
  VehicleFixture() {
    Build(R"(
      Children:
        - {Name: Camera, Tag: MainCamera, Position: [0, 0, -10], Components: {Engine.Camera: {Size: 100}}}
        - {Name: Road, Layer: Road, Components: {Engine.EdgeCollider: {Points: [[-150, 0], [150, 0]]}}}
        - Name: Fleet
          Template: templates/kestrow/vehicles/fleet.yaml
          With: {Rig: templates/kestrow/driving/vehicle.yaml})");
  }

  // Puts the last one away.
  Driving::VehicleController& Show(std::string_view type) {
    if (shown) shown->GetSceneObject().SetActive(false);
    shown = &Get<Driving::VehicleController>("Fleet/" + std::string(type));
    shown->GetSceneObject().SetActive(true);
    // As in the wash: there is no driving scene to keep it in, and the motor does not start by itself.
    shown->SetEnabled(false);
    Motor().SetEnabled(false);
    RunFrames();
    return *shown;
  }
  Driving::VehicleController& Vehicle() const { return *shown; }
  Driving::VehicleMotor& Motor() const { return shown->GetMotor(); }
  // What the vehicle has left behind, and is not back in its pool.
  template <class T>
  std::vector<T*> Effects() const {
    return Vehicle().GetEffectsContainer().GetComponentsInChildren<T>();
  }

  Engine::Ref<Driving::VehicleController> shown;
};

}  // namespace Kestrow::Testing
