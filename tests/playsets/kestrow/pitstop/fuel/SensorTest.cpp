/*
 * Parks and rolls a vehicle around a trigger box on the road and checks when the stop accepts a
 * touch and pulses. SetUp starts the drive first, because the stop is made as a child of its
 * scene. IsReady reads the touch area and Scale the pulse, and ParkAt waits long enough for both
 * to follow.
 */
#include "engine/physics/Collider.h"
#include "navigation/FadeTransition.h"
#include "playsets/kestrow/LayerMask.h"
#include "playsets/kestrow/pitstop/roadside/PitStopSensor.h"
#include "playsets/kestrow/road/trip/TripBuilder.h"
#include "tests/playsets/kestrow/driving/DrivingFixture.h"
#include "touch/TouchArea.h"

using namespace Engine;

namespace Kestrow::PitStop {
namespace {

// A stop from x = 18 to 22, with no pulse of its own and no scene to go to.
struct SensorTest : Driving::DrivingFixture {
  void SetUp() override {
    StartDriving();
    SceneObject& object = SceneObject::Create("Stop", &Scene().GetSceneObject());
    object.SetLayer(Kestrow::LayerMask::NameToLayer("Sensor"));
    object.GetTransform().SetPosition({20, 0});
    auto& trigger = object.AddComponent<BoxCollider>();
    trigger.SetTrigger(true);
    trigger.SetSize({4, 4});
    Sensor = &object.AddComponent<PitStopSensor>();
  }
  bool IsReady() const { return Sensor->GetComponent<KippoTouch::TouchArea>()->IsEnabled(); }
  float Scale() const { return Sensor->GetTransform().GetLocalScale().X; }
  void ParkAt(float x) {
    Vehicle().SetPosition({x, 0.02f});
    Wait(0.4f);
  }

  Ref<PitStopSensor> Sensor;
};

TEST_F(SensorTest, PulsesOnlyForAVehicleThatHasComeToRest) {
  ParkAt(10);
  EXPECT_EQ(Scale(), 1);
  // The vehicle stands within the stop, but the slightest gas still counts as driving.
  Motor().Gas(0.01f);
  ParkAt(20);
  EXPECT_FALSE(IsReady());
  Motor().Neutral();
  // Now the motor is neutral and the vehicle still rolls, so speed alone must keep the stop
  // closed.
  SetVelocity({6, 0});
  RunFrames(2);
  EXPECT_FALSE(IsReady());
  ParkAt(20);
  EXPECT_TRUE(IsReady());
  EXPECT_GT(Scale(), 1.05f);
  ParkAt(30);
  EXPECT_FALSE(IsReady());
  EXPECT_EQ(Scale(), 1);
}

TEST_F(SensorTest, ARefusedTripLeavesNothingBehind) {
  ParkAt(10);
  ParkAt(20);
  // There is no scene to go to, so the call is refused. The saved trip, the fade and a changed
  // driving state would each spoil the drive that goes on.
  EXPECT_FALSE(Sensor->GoToNextScene({20, 0}));
  EXPECT_FALSE(Terrain::TripBuilder::HasSavedTrip());
  EXPECT_FALSE(FindComponent<KippoNavigation::FadeTransition>());
  EXPECT_EQ(Scene().GetState(), Driving::DrivingState::Driving);
  Wait(0.1f);
  EXPECT_TRUE(IsReady());
}

}  // namespace
}  // namespace Kestrow::PitStop
