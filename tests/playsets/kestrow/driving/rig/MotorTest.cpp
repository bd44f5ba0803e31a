/*
 * Checks how fingers become gas, brake or neutral. A press in the sky picks the state from its
 * side and the vehicle's speed, later moves can change it, and a finger that reaches the vehicle
 * drags it instead. The fingers share one motor, so several tests hold more than one at a time to
 * see which of them counts.
 */
#include "tests/playsets/kestrow/driving/DrivingFixture.h"

namespace Kestrow::Driving {
namespace {

using MotorTest = DrivingFixture;
using enum VehicleMotorState;

TEST_F(MotorTest, ANewFingerGivesGasOrBrakesByItsSideAndTheMotion) {
  StartDriving();
  Vehicle().SetPosition({50, 0});
  // The input is about twice the distance from the middle: 0.75 gives (0.75 - 0.5) * 2 = 0.5. So
  // near the middle as 0.54 it is 0, and at 0.99 it is full. A press against the motion brakes at
  // a speed of 3, but at 0.5 it already gives gas.
  const struct {
    float Speed, Position;
    VehicleMotorState State;
    float Input;
  } cases[] = {{0, 0.54f, Neutral, 0},  {0, 0.75f, Gas, 0.5f}, {0, 0.01f, Gas, -1},
               {-0.5f, 0.99f, Gas, 1},  {-3, 0.99f, Brake, 1}, {-3, 0.25f, Gas, -0.5f},
               {3, 0.25f, Brake, -0.5f}};
  for (auto [speed, position, state, input] : cases) {
    SCOPED_TRACE(testing::Message() << speed << " " << position);
    SetVelocity({speed, 0});
    Press(Sky(position));
    EXPECT_EQ(Motor().GetState(), state);
    EXPECT_NEAR(Motor().GetInput(), input, 0.01);
    Release(Sky(position));
    EXPECT_EQ(Motor().GetState(), Neutral);
  }
}

TEST_F(MotorTest, OnlyCrossingToTheOtherSideChangesBetweenGasAndBrake) {
  StartDriving();
  Press(Sky(0.9f));
  const std::pair<float, VehicleMotorState> way[] = {{0.5f, Gas},   {0.9f, Gas},   {0.1f, Brake},
                                                     {0.5f, Brake}, {0.1f, Brake}, {0.9f, Gas}};
  for (auto [position, state] : way) {
    Move(Sky(position));
    EXPECT_EQ(Motor().GetState(), state) << position;
  }
}

TEST_F(MotorTest, AFingerThatCatchesItOnAHillDrivesOnOnlyToTheRight) {
  StartDriving("[[-20, 0], [10, 0], [110, 30], [220, 30]]");
  // The road rises 0.3 for each unit, so at 80 it lies at 70 * 0.3 = 21, just below the vehicle.
  Vehicle().SetPosition({80, 21.2f});
  RunUntil([&] { return Speed() < -3; });
  Press(Sky(0.99f));
  EXPECT_EQ(Motor().GetState(), Brake);
  Wait(3);
  EXPECT_GT(Speed(), 3);

  // To the left the brake only holds the vehicle, which may neither roll back nor drive in
  // reverse.
  Press(Sky(0.01f), 2);
  Wait(3);
  EXPECT_NEAR(Speed(), 0, 0.05);
}

TEST_F(MotorTest, TheNewestFingerDrivesAndACancelledOneEndsAll) {
  StartDriving();
  Press(Sky(0.99f), 1);
  Press(Sky(0.25f), 2);
  EXPECT_LT(Motor().GetInput(), 0);
  Release(Sky(0.25f), 2);
  EXPECT_EQ(Motor().GetInput(), 1);
  Press(Sky(0.75f), 2);
  // Finger 2 is still down and was not cancelled itself, yet it must not go on driving.
  CancelFinger(1);
  RunFrames(2);
  EXPECT_EQ(Motor().GetState(), Neutral);
}

TEST_F(MotorTest, AFingerThatSlidesOntoTheVehicleHoldsItWhateverOthersDo) {
  StartDriving();
  Press(Sky(0.6f), 1);
  Press(Sky(0.6f), 2);
  Move(Middle(), 2);
  ASSERT_TRUE(Vehicle().GetRigidbodyDrag().IsDragging());
  RunFrames();
  EXPECT_LT(Vehicle().GetRigidbody().GetVelocity().Length(), 0.1f) << "It is pulled to where the finger was.";
  // The drag lasts though its finger has left the vehicle, and neither a new finger nor the
  // release of an old one may bring back the gas.
  Move(Sky(0.9f), 2);
  Press(Sky(0.99f), 3);
  Release(Sky(0.6f), 1);
  EXPECT_EQ(Motor().GetState(), Neutral);

  Motor().SetTouchEnabled(false);
  EXPECT_FALSE(Vehicle().GetRigidbodyDrag().IsDragging());
}

TEST_F(MotorTest, TakesFingersAgainAfterItWasSwitchedOffInADrag) {
  StartDriving();
  Press(Sky(0.5f));
  Move(Middle());
  ASSERT_TRUE(Motor().IsDragging());
  Driver().DisconnectFromVehicle();
  EXPECT_EQ(Motor().GetState(), Off);
  // This release comes while the motor is off. The drag must not linger and keep the next finger
  // from driving.
  Release(Middle());
  Driver().ConnectToVehicle(Vehicle());
  Press(Sky(0.9f));
  Wait(1.2f);
  EXPECT_EQ(Motor().GetState(), Gas);
}

TEST(SlipRatioTest, IsZeroForAWheelThatIsNotDriven) {
  EXPECT_EQ(VehicleWheel::CalculateSlipRatio(-6, 2, 10), -0.5f);
  EXPECT_EQ(VehicleWheel::CalculateSlipRatio(1, 2, 10), 0);
  // With zeros first and last the result must be a plain 0. A NaN would fail here, since it equals
  // nothing.
  EXPECT_EQ(VehicleWheel::CalculateSlipRatio(0, 2, 0), 0);
  EXPECT_EQ(VehicleWheel::CalculateSlipRatio(5, 2, 2), 0);
}

}  // namespace
}  // namespace Kestrow::Driving
