/*
 * Drives cars, hangs a rope and turns a lid to check that joints hold while bodies roll, are moved
 * by hand, hidden or switched. The bodies come from text, from code or from the fixture's road and
 * car, and after some steps their places, angles and speeds are compared with values that follow
 * from the setup. Several tests move things through their transforms between steps, where it
 * matters whether a joint keeps its old place or takes a new one.
 */
#include "engine/physics/joints/DistanceJoint.h"
#include "engine/physics/joints/HingeJoint.h"
#include "engine/physics/joints/SliderJoint.h"
#include "engine/physics/joints/SpringJoint.h"
#include "tests/engine/physics/PhysicsFixture.h"

using namespace Engine;

namespace {

struct JointTest : Testing::PhysicsFixture {
  void Drive(float speed) {
    for (HingeJoint* wheel : At().GetComponentsInChildren<HingeJoint>()) {
      // Speed over the wheel's radius of 0.25 is the turning speed: 6 / 0.25 = 24 radians a
      // second, about 1375 degrees.
      wheel->SetMotor({speed / 0.25f * RadiansToDegrees, 50});
      wheel->SetMotorOn(true);
    }
  }
};

TEST_F(JointTest, ACarDrivesRightOverTheSeamsWithoutABump) {
  for (float step : {0.02f, 1.0f / 30}) {
    Time::SetFixedStep(step);
    SceneObject& road = BuildRoad();
    BuildCar();
    Testing::Feeler& wheel = Feel("Front/Wheel");
    Drive(6);
    Wait(3);
    // The first seam is at x = 20, and the front wheel is 0.7 ahead of the car, so the measuring
    // begins before it.
    ASSERT_LT(Body().GetPosition().X, 19);
    EXPECT_NEAR(Get<HingeJoint>("Front/Wheel").GetSpeed(), 6 / 0.25f * RadiansToDegrees, 5);
    EXPECT_NEAR(TransformOf("Front").GetLocalPosition().Y, -0.45 + 0.07, 0.02) << "the spring carries it";
    Vector2 velocity = Body("Front/Wheel").GetVelocity();
    float bump = 0;
    RunUntil([&] {
      bump = std::max(bump, Vector2::Distance(Body("Front/Wheel").GetVelocity(), velocity));
      velocity = Body("Front/Wheel").GetVelocity();
      return Body().GetPosition().X > 60;
    });
    EXPECT_LT(bump, 0.03) << step;
    EXPECT_NEAR(velocity.X, 6, 0.1);
    EXPECT_EQ(wheel.Heard, "+Tile0+Tile1-Tile0+Tile2-Tile1");
    Destroy(&road);
    Destroy(&At());
    Step();
  }
}

TEST_F(JointTest, ACarIsCarriedWholeAndKeepsItsSpeed) {
  SceneObject& road = BuildRoad();
  BuildCar();
  Drive(6);
  Wait(3);
  // First the car alone goes back by 12, then car and road go 2000 along. The 25 steps take half a
  // second, which is 3 units at speed 6.
  for (Vector3 shift : {Vector3(-12, 0), Vector3(2000, 0)}) {
    if (shift.X > 0) road.GetTransform().SetPosition(shift);
    float x = Body().GetPosition().X + shift.X;
    TransformOf().SetPosition(TransformOf().GetPosition() + shift);
    Step(25);
    EXPECT_NEAR(Body().GetPosition().X, x + 3, 0.05);
    EXPECT_NEAR(Body("Rear/Wheel").GetPosition().X, x + 3 - 0.7, 0.05);
    EXPECT_NEAR(Body("Rear/Wheel").GetPosition().Y, 0.25, 0.02);
  }
}

TEST_F(JointTest, AParkedCarIsLaunchedWhenASpringStiffens) {
  BuildCar();
  Build(R"(
    Children:
      - {Name: Pit, Position: [0, -1], Components: {Engine.BoxCollider: {Size: [4, 1]}}}
      - Name: Platform
        Position: [0, -0.25]
        Components:
          Engine.RigidBody: {Mass: 100}
          Engine.BoxCollider: {Size: [3, 0.5]}
          Engine.SliderJoint: {Angle: 90}
          Engine.SpringJoint: {ConnectedAnchor: [0, -1.25], Length: 1.5, Frequency: 0.01, Damping: 0.5})");
  RigidBody& car = *FindSceneObject("Car")->GetComponent<RigidBody>();
  RunUntil([&] { return !car.IsAwake(); });
  // The spring is 1 long where it wants 1.5, but was too weak to lift anything. Made stiff, it has
  // to wake the sleeping car as well.
  Get<SpringJoint>("Platform").SetFrequency(10);
  Wait(0.5f);
  EXPECT_GT(car.GetPosition().Y, 2);
}

TEST_F(JointTest, ASpringTakesItsPlaceAnewWhenItIsSwitchedOn) {
  Build(R"(
    Children:
      - {Name: Post, Components: {Engine.RigidBody: {BodyType: Static}}}
      - Name: Car
        Position: [1, 0]
        Components:
          Engine.RigidBody: {GravityScale: 0}
          Engine.SpringJoint: {ConnectedBody: ../Post, ConnectedAnchor: 0, Frequency: 2, Damping: 1})");
  Step();
  // The spring's rest length is taken at x = 1. Merely moved to 3, the car is pulled back to 1;
  // switched off and on at 3, the spring takes that as its new rest.
  for (bool isSwitched : {false, true}) {
    TransformOf("Car").SetPosition({3, 0});
    Get<SpringJoint>("Car").SetEnabled(!isSwitched);
    Get<SpringJoint>("Car").SetEnabled(true);
    Wait(2);
    EXPECT_NEAR(Body("Car").GetPosition().X, isSwitched ? 3 : 1, 0.01);
  }
}

TEST_F(JointTest, APooledThingThatHangsOnTheSceneStaysWhereItIsPlaced) {
  Build(R"(
    Children:
      - {Name: Sign, Components: {Engine.RigidBody: {}, Engine.HingeJoint: {Anchor: [0, 1]}}}
      - {Name: Lift, Components: {Engine.RigidBody: {}, Engine.SliderJoint: {Limits: {Lower: 0, Upper: 0}}}})");
  Step();
  At().SetActive(false);
  At().SetActive(true);
  // The place is set after the switching on, so the joints must not fix their anchors in the scene
  // before the next step.
  TransformOf().SetPosition({30, 2});
  Wait(1);
  for (const char* name : {"Sign", "Lift"})
    EXPECT_LT(Vector2::Distance(Body(name).GetPosition(), {30, 2}), 0.01) << name;
}

TEST_F(JointTest, ARopeHoldsWhileItsLinksAreHiddenAndBroughtBack) {
  Build("{Children: [{Name: Left, Components: {Engine.RigidBody: {BodyType: Kinematic}}}]}");
  std::vector<DistanceJoint*> links;
  RigidBody* previous = &Body("Left");
  for (int i = 1; i <= 10; ++i) {
    SceneObject& link = SceneObject::Create("Link", &At());
    links.push_back(&link.AddComponent<DistanceJoint>());
    links.back()->SetConnectedBody(std::exchange(previous, &link.AddComponent<RigidBody>()));
    links.back()->SetDistance(0.5f);
    link.GetTransform().SetPosition({0.48f * static_cast<float>(i), 0});
  }
  previous->SetKinematic(true);
  auto bodyOf = [&](size_t i) { return links[i]->GetComponent<RigidBody>(); };
  for (bool isHidden : {false, true, false, true, false}) {
    // Links 3 and 4 go, and link 5 bridges the gap to link 2 with 3 * 0.5 = 1.5, so the rope keeps
    // its length of 5 over a span of 4.8. That gives a sag of about 0.6.
    for (size_t i : {3, 4}) links[i]->GetSceneObject().SetActive(!isHidden);
    links[5]->SetConnectedBody(bodyOf(isHidden ? 2 : 4));
    links[5]->SetDistance(isHidden ? 1.5f : 0.5f);
    Wait(1);
    for (DistanceJoint* link : links) {
      if (!link->IsActiveAndEnabled()) continue;
      EXPECT_NEAR(
          Vector2::Distance(link->GetTransform().GetPosition().XY(), link->GetConnectedBody()->GetPosition()),
          link->GetDistance(), 0.02);
    }
    EXPECT_NEAR(bodyOf(5)->GetPosition().Y, -0.6, 0.2);
  }
  Destroy(&links[4]->GetSceneObject());
  Wait(1);
  EXPECT_LT(bodyOf(5)->GetPosition().Y, -1) << "cut, it hangs from the other post";
}

TEST_F(JointTest, ALidReachesBothLimitsAndStaysShut) {
  for (int speed : {70, 200, 333}) {
    Build(R"(
      Position: [2, 1]
      Components:
        Engine.RigidBody: {}
        Engine.BoxCollider: {Size: [2, 0.3], Offset: [1, 0.15]}
        Engine.HingeJoint: {Limits: {Lower: -120, Upper: 0}, IsMotorOn: true})");
    HingeJoint& hinge = Get<HingeJoint>();
    hinge.SetMotor({-static_cast<float>(speed), 1000});
    Wait(2.5f);
    EXPECT_GE(TransformOf().GetAngle(), 120) << speed;
    EXPECT_LT(TransformOf().GetAngle(), 123) << speed;
    hinge.SetMotor({static_cast<float>(speed), 1000});
    // It is put back whenever it is found beyond its limit.
    for (int i = 0; i < 250; ++i) {
      Step();
      float angle = TransformOf().GetAngle();
      // An angle above 270 is one a little below 0, so the lid has gone past its shut place.
      if (angle <= 0 || angle > 270) hinge.SetMotorOn(false);
      if (angle <= 270) continue;
      EXPECT_GT(angle, 357);
      TransformOf().SetAngle(0);
      Body().SetAngularVelocity(0);
    }
    EXPECT_FALSE(hinge.IsMotorOn()) << speed;
    EXPECT_FALSE(Body().IsAwake()) << speed;
    EXPECT_NEAR(TransformOf().GetAngle(), 0, 0.1) << speed;
    Destroy(&At());
    Step();
  }
}

TEST_F(JointTest, ACarOnSlidersFollowsSidewaysHopsFreelyAndWrapsRound) {
  BuildRoad();
  RigidBody& slider = SceneObject::Create("Slider").AddComponent<RigidBody>();
  slider.SetKinematic(true);
  BuildCar();
  std::vector<SliderJoint*> joints;
  for (const char* axle : {"Rear", "Front"}) {
    // The axle already has a slider joint that holds it to the car, so the new one is kept by
    // address and not looked up later.
    SliderJoint& joint = *joints.emplace_back(&At(axle).AddComponent<SliderJoint>());
    joint.SetAngle(90);
    joint.SetConnectedBody(&slider);
    joint.SetLimits({-0.5f, INFINITY});
  }
  Wait(2);
  for (int i = 1; i <= 50; ++i) {
    slider.MovePosition({0.1f * static_cast<float>(i), 0});
    Step();
  }
  Step(20);
  EXPECT_NEAR(slider.GetPosition().X, 5, 1e-3);
  EXPECT_NEAR(Body().GetPosition().X, 5, 0.02);

  // The wrap moves the anchors along with the car and leaves the slider at 5. Without it the
  // joints would pull the car back.
  for (SliderJoint* joint : joints) joint->SetConnectedAnchor(joint->GetConnectedAnchor() + Vector2(20, 0));
  TransformOf().SetPosition(TransformOf().GetPosition() + Vector3(20, 0));
  // The car weighs 100 + 2 * 5 + 2 * 10 = 130, so it starts at 900 / 130, about 6.9, and after 0.6
  // seconds is at 0.7 + 4.15 - 1.77, about 3.
  Body().ApplyImpulse({0, 900});
  Wait(0.6f);
  EXPECT_LT(Vector2::Distance(Body().GetPosition(), {25, 3}), 0.2);
  // Without a road it hangs at the lower limit.
  FindSceneObject("Road")->SetActive(false);
  // The axles were joined at y = 0.25, and 0.5 below that is -0.25.
  Wait(3);
  EXPECT_NEAR(Body("Rear").GetPosition().Y, -0.25, 0.02);
}

}  // namespace
