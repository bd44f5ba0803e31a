/*
 * Plays random scenes twice per seed and expects the same end, finite motion and an empty log.
 * PlayAtRandom lets a Meddler change the scene four times before each of 300 frames, and the
 * Feelers on its objects call Meddle again out of physics callbacks. The choices are drawn from
 * one seeded generator, so a failing run can be repeated by its seed.
 */
#include <random>

#include "engine/physics/PhysicsRules.h"
#include "engine/physics/Queries.h"
#include "engine/physics/joints/DistanceJoint.h"
#include "engine/physics/joints/HingeJoint.h"
#include "engine/physics/joints/SliderJoint.h"
#include "engine/physics/joints/SpringJoint.h"
#include "tests/engine/physics/PhysicsFixture.h"

using namespace Engine;

namespace {

// Makes, switches, moves and destroys at random, also from inside callbacks.
class Meddler {
 public:
  explicit Meddler(unsigned seed) : m_Chance(seed) {}

  void Meddle() {
    // Destroyed objects are dropped first, so that Pick does not meet them, and while fewer than
    // 25 are left a call just makes a new one.
    std::erase(m_Objects, nullptr);
    if (m_Objects.size() < 25) return Make();
    SceneObject &object = Pick(), &other = Pick();
    Component& part = *object.GetComponentList()[Below(object.GetComponentList().size())];
    bool isTransform = &part == &object.GetTransform();
    RigidBody* body = object.GetComponent<RigidBody>();
    Joint* joint = object.GetComponent<Joint>();
    switch (Below(13)) {
      case 0:
        return Destroy(isTransform ? static_cast<Object*>(&object) : &part);
      case 1:
        return object.SetActive(Below(4) > 0);
      case 2:
        return part.SetEnabled(isTransform || Below(4) > 0);
      case 3:
        // An object must not come under one that is below it, which would close a ring.
        return object.SetParent(other.IsBelow(object) || Below(2) ? nullptr : &other,
                                SceneObject::Keep::Local);
      case 4:
        return object.SetLayer(static_cast<int>(Below(3)));
      case 5:
        return object.GetTransform().SetLocalPosition(Point());
      case 6:
        return object.GetTransform().SetLocalScale({Point(), 1});
      case 7:
        return body ? body->SetBodyType(static_cast<BodyType>(Below(3)))
                    : void(object.AddComponent<RigidBody>());
      case 8:
        // One push in nine is not finite. The check at the end of the run shows whether it reached
        // a velocity.
        return body ? body->ApplyImpulse(Below(9) ? Point() : Vector2(NAN, INFINITY), Point()) : void();
      case 9:
        return joint ? joint->SetConnectedBody(other.GetComponent<RigidBody>()) : AddJoint(object);
      case 10:
        return Physics::GetRules2D().Layers.Set(1, 2, Below(2));
      case 11:
        return void(Physics::Raycast(Point(), Point(), LayerMask::All()));
      default:
        return AddCollider(object);
    }
  }

  std::string Summary() {
    std::string text;
    for (const Ref<SceneObject>& object : m_Objects)
      if (object) text += Format("{0} ", object->GetTransform().GetPosition().X);
    return text;
  }
  int Beginnings = 0;

 private:
  // Count must not be 0, as a remainder by 0 is undefined.
  size_t Below(size_t count) { return m_Chance() % count; }
  // On a coarse grid, so that points coincide, lie in a row, and scales are 0.
  float Number() { return static_cast<float>(Below(9)) / 2 - 2 + (Below(8) ? 0 : 0.003f); }
  Vector2 Point() { return {Number(), Number()}; }
  SceneObject& Pick() { return *m_Objects[Below(m_Objects.size())]; }

  void Make() {
    SceneObject& object = SceneObject::Create("Thing");
    m_Objects.push_back(&object);
    object.GetTransform().SetPosition(Point());
    if (Below(3)) object.AddComponent<RigidBody>();
    AddCollider(object);
    // The callback keeps this, so the Meddler has to live as long as its objects. About a third of
    // the beginnings meddle again, in the midst of a step.
    object.AddComponent<Testing::Feeler>().React = [this] {
      ++Beginnings;
      if (Below(3) == 0) Meddle();
    };
  }

  void AddCollider(SceneObject& object) {
    // From 0 to 11 points, so also too few for a shape.
    std::vector<Vector2> points(Below(12));
    std::ranges::generate(points, [&] { return Point(); });
    switch (Below(4)) {
      case 0:
        // Numbers run from -2 to about 2, so radii, sizes and distances may be 0 or negative, and
        // a joint's limits the wrong way round.
        object.AddComponent<CircleCollider>().SetRadius(Number());
        break;
      case 1:
        object.AddComponent<BoxCollider>().SetSize(Point());
        break;
      case 2:
        object.AddComponent<PolygonCollider>().SetPoints(points);
        break;
      default:
        object.AddComponent<EdgeCollider>().SetPoints(points);
    }
    object.GetComponents<Collider>().back()->SetTrigger(Below(4) == 0);
  }

  void AddJoint(SceneObject& object) {
    switch (Below(4)) {
      case 0:
        return object.AddComponent<DistanceJoint>().SetDistance(Number());
      case 1:
        return object.AddComponent<SpringJoint>().SetFrequency(Number());
      case 2:
        return object.AddComponent<SliderJoint>().SetLimits({Number(), Number()});
      default:
        return object.AddComponent<HingeJoint>().SetAnchor(Point());
    }
  }

  std::mt19937 m_Chance;
  std::vector<Ref<SceneObject>> m_Objects;
};

std::string PlayAtRandom(unsigned seed) {
  // Made before the world and so destroyed after it, since the world's objects call back into it.
  Meddler meddler(seed);
  World world;
  for (int frame = 0; frame < 300; ++frame) {
    for (int i = 0; i < 4; ++i) meddler.Meddle();
    world.RunFrame(1.0 / 60);
  }
  // Guards against a run in which little touches, which would prove nothing.
  EXPECT_GT(meddler.Beginnings, 50);
  // Lengths are not negative, so infinities cannot cancel out, and one sum tests velocity and
  // position together.
  for (const RigidBody* body : FindComponents<RigidBody>(true))
    EXPECT_TRUE(std::isfinite(body->GetVelocity().Length() + body->GetPosition().Length())) << seed;
  return meddler.Summary();
}

TEST(RandomPhysicsTest, NothingBreaksAndEveryRunEndsTheSame) {
  Testing::RecordedLog log;
  for (unsigned seed = 0; seed < 6; ++seed) EXPECT_EQ(PlayAtRandom(seed), PlayAtRandom(seed));
  EXPECT_THAT(log.Take(), testing::IsEmpty());
}

}  // namespace
