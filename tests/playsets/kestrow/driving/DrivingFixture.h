/*
 * Builds the driving scene for tests and gives short ways to its parts. A test calls one of
 * BuildScene, StartGettingIn and StartDriving, depending on whether it begins before the first
 * frame, with the passengers still outside, or on the move. The accessors ask the scene anew each
 * time, so they need a built scene but stay right when the vehicle or the view changes.
 * Measurements such as Speed, Tilt and View hold for the moment of the call.
 */
#pragma once

#include "engine/core/Format.h"
#include "engine/device/Device.h"
#include "playsets/kestrow/driving/passengers/DriverController.h"
#include "playsets/kestrow/driving/passengers/SuitcaseController.h"
#include "playsets/kestrow/driving/scene/CameraController.h"
#include "playsets/kestrow/driving/scene/DrivingController.h"
#include "playsets/kestrow/driving/scene/HintController.h"
#include "playsets/kestrow/driving/vehicle/AutoPilot.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"
#include "tests/playsets/kestrow/KestrowFixture.h"

namespace Kestrow::Driving {

// The driving scene on a bare road, whose ends are at x = -3 and 200.
struct DrivingFixture : Testing::KestrowFixture {
  using Vector2 = Engine::Vector2;
  // The ground goes on beyond both markers, so a vehicle that passes an end still has road under
  // it. Another road is given in the same form, as a list of points.
  static constexpr std::string_view LevelRoad = "[[-20, 0], [220, 0]]";

  // No frame has run yet.
  void BuildScene(std::string_view road = LevelRoad) {
    // This hides the base fixture's BuildScene, which takes the name of a scene. Here the text is
    // the road's points and goes into the description as it is.
    Build(R"(
      Template: templates/kestrow/scene.yaml
      Components: [Kestrow.Driving.DrivingController]
      Override:
        Camera: {Components: {Engine.Camera: {FieldOfView: 60}, Kestrow.Driving.CameraController: {}}}
        HomeButton: {Active: false}
      Children:
        - Name: Vehicles
          Template: templates/kestrow/vehicles/fleet.yaml
          With: {Rig: templates/kestrow/driving/vehicle.yaml}
          Components: [Kestrow.VehicleMultiplexer]
        - {Name: Suitcase, Position: [-2.08, 0.22], Template: templates/kestrow/driving/suitcase.yaml}
        - {Name: Driver, Position: [-1.48, 0.49], Template: templates/kestrow/driving/driver.yaml}
        - {Name: Hint, Template: templates/kestrow/driving/hint.yaml}
        - Name: Trip
          Components: [Kestrow.Terrain.TripBuilder]
          Children:
            - {Position: [-3, 0], Name: Start, Components: [Kestrow.Terrain.RoadMarker]}
            - {Position: [200, 0], Name: End, Components: [Kestrow.Terrain.RoadMarker]}
            - {Name: Road, Layer: Road, Components: {Engine.EdgeCollider: {Points: )" +
          std::string(road) + "}}}");
  }
  void StartGettingIn(std::string_view road = LevelRoad) {
    BuildScene(road);
    Wait(0.5f);
  }
  // All are aboard, and the motor runs.
  void StartDriving(std::string_view road = LevelRoad) {
    StartGettingIn(road);
    // The passengers are connected directly instead of being dragged aboard. The wait after it
    // gives the motor time to start.
    for (Passenger* passenger : Scene().GetPassengers()) passenger->ConnectToVehicle(Vehicle());
    Wait(1.2f);
  }

  DrivingController& Scene() const { return Get<DrivingController>(); }
  // The vehicle is the one the scene has chosen, so there has to be one by the time this is
  // called. The same goes for the driver and the suitcase.
  VehicleController& Vehicle() const { return *Scene().GetVehicle(); }
  VehicleMotor& Motor() const { return Vehicle().GetMotor(); }
  DriverController& Driver() const { return *Scene().GetDriver(); }
  SuitcaseController& Suitcase() const { return *Scene().GetSuitcase(); }
  HintController& Hint() const { return Get<HintController>("Hint"); }
  float Speed() const { return Vehicle().GetRigidbody().GetVelocity().X; }
  // The angle is taken as the shorter way from 0, so 350 degrees count as a tilt of 10. Which side
  // it leans to is lost.
  float Tilt() const { return std::abs(Engine::DeltaAngle(0, Vehicle().GetTransform().GetAngle())); }
  // The view is measured at z = 0, where the fingers are placed too.
  Engine::Bounds View() const { return Scene().GetCamera().BoundsAtZ(0); }
  static Vector2 PositionOf(const Engine::Component& thing) {
    return thing.GetTransform().GetPosition().XY();
  }
  // A point of the body that every vehicle has.
  Vector2 Middle() const { return Vehicle().GetRigidbody().GetCenterOfMass(); }
  // The point of the scene in the sky, at a share of the screen's width.
  Vector2 Sky(float x) const {
    // A little below the upper edge, so that the point is still on the screen. The camera moves,
    // so this should be asked for right before the touch.
    return {Engine::Lerp(View().Min().X, View().Max().X, x), View().Max().Y - 0.05f};
  }
  void SetVelocity(Vector2 velocity) const {
    // The vehicle has several bodies. If only one got the new velocity, the others would hold it
    // back.
    for (auto* body : Vehicle().GetComponentsInChildren<Engine::RigidBody>()) body->SetVelocity(velocity);
  }
};

}  // namespace Kestrow::Driving
