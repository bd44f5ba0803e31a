#pragma once

#include "engine/particles/ParticleEmitter.h"
#include "engine/sound/AudioSource.h"
#include "tests/playsets/kestrow/driving/DrivingFixture.h"

namespace Kestrow::Driving {

// A vehicle at x = 30 of a level road, and one thing beside it.
struct RoadsideFixture : DrivingFixture {
  // A file of templates/kestrow/road/, as the object "Thing".
  void Start(const std::string& thing, Vector2 position, std::string_view road = LevelRoad) {
    StartDriving(road);
    Motor().SetTouchEnabled(false);
    ParkAt(30);
    Build("{Name: Thing, Template: templates/kestrow/road/" + thing + ".yaml, Position: [" +
              std::to_string(position.X) + ", " + std::to_string(position.Y) + "]}",
          &At());
    Wait(0.2f);
  }
  void ChangeTo(VehicleType type) {
    Story().SetVehicle(type);
    Wait(0.1f);
    for (Passenger* passenger : Scene().GetPassengers())
      if (!passenger->GetVehicle()) passenger->ConnectToVehicle(Vehicle());
    Wait(1.2f);
    Motor().SetTouchEnabled(false);
    ASSERT_EQ(Vehicle().GetType(), type);
  }
  void ParkAt(float x) {
    Motor().Gas(0);
    Vehicle().SetPosition({x, 0.02f});
    Scene().GetCamera().UpdatePosition(false);
  }
  // Calls the function after each frame.
  void DriveTo(float x, const std::function<void()>& watch = [] {}) {
    float gas = Engine::Sign(x - Vehicle().GetPosition().X);
    Motor().Gas(gas);
    RunUntil([&] {
      watch();
      return (Vehicle().GetPosition().X - x) * gas > 0;
    });
  }
  template <class T>
  T& Find() const {
    return *At("Thing").GetComponentInChildren<T>();
  }
};

}  // namespace Kestrow::Driving
