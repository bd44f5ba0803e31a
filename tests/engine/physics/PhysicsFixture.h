/*
 * Shared ground for the physics tests: a component that records contacts and overlaps as text, and
 * a fixture that can build a road and a car. Tests build a scene, put a Feeler where they want to
 * listen, run steps and read Heard. Body, TransformOf and Feel take a path from the built root,
 * and an empty path means the root itself.
 */
#pragma once

#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "engine/physics/RigidBody.h"
#include "tests/support/SceneFixture.h"

namespace Engine::Testing {

// Writes down what it hears: "+Road" for a beginning, "-Road" for an end, in brackets for an overlap.
class Feeler final : public Component, public virtual ICollisionObserver, public virtual IOverlapObserver {
 public:
  void OnCollisionBegan(const Collision& collision) override {
    Heard += "+" + collision.Other.GetName();
    Impact = collision.RelativeVelocity;
    Normal = collision.Contacts[0].Normal;
    // React comes last, after the notes are made, because it may switch off or destroy the objects
    // that touch.
    if (React) React();
  }
  // Collisions and overlaps share this count, so two pairs add 2 a step.
  void OnCollisionLasts(const Collision&) override { ++Steps; }
  void OnCollisionEnded(const Collision& collision) override { Heard += "-" + collision.Other.GetName(); }
  void OnOverlapBegan(Collider& other) override {
    Heard += "(+" + other.GetName() + ")";
    if (React) React();
  }
  void OnOverlapLasts(Collider&) override { ++Steps; }
  void OnOverlapEnded(Collider& other) override { Heard += "(-" + other.GetName() + ")"; }

  std::string Heard;
  int Steps = 0;
  Vector2 Impact, Normal;
  std::function<void()> React;
};

struct PhysicsFixture : SceneFixture {
  void Step(int count = 1) {
    // A frame is one fixed step long, so that frames and physics steps go together.
    for (int i = 0; i < count; ++i) world.RunFrame(Time::GetFixedStep());
  }
  RigidBody& Body(std::string_view path = {}) const { return Get<RigidBody>(path); }
  Transform& TransformOf(std::string_view path = {}) const { return At(path).GetTransform(); }
  Feeler& Feel(std::string_view path) const { return At(path).AddComponent<Feeler>(); }

  // Three tiles with their top at y = 0, from x = -10 to 80.
  SceneObject& BuildRoad() {
    SceneObject& road = SceneObject::Create("Road");
    std::vector<Vector2> points;
    // One point at each unit. The last of a tile falls on the first of the next, at x = 20 and 50.
    for (float x = 0; x <= 30; ++x) points.push_back({x, 0});
    for (int i = 0; i < 3; ++i) {
      SceneObject& tile = SceneObject::Create("Tile" + std::to_string(i), &road);
      tile.GetTransform().SetPosition({30.0f * static_cast<float>(i) - 10, 0});
      tile.AddComponent<EdgeCollider>().SetPoints(points);
    }
    return road;
  }

  // It stands on y = 0.
  SceneObject& BuildCar() {
    std::string text = R"(
      Name: Car
      Position: [0, 0.7]
      Components: {Engine.RigidBody: {Mass: 100}}
      Children:
        - {Name: Shell, Components: {Engine.BoxCollider: {Size: [2, 0.6], Offset: [0, 0.3]}}})";
    // An axle is at 0.7 - 0.45 = 0.25, which is the wheel's radius. It slides up and down on the
    // car, and the wheel turns on it.
    for (std::string end : {"Rear", "Front"})
      text += R"(
        - Name: )" +
              end + R"(
          Position: [)" +
              (end == "Rear" ? "-0.7" : "0.7") + R"(, -0.45]
          Components:
            Engine.RigidBody: {Mass: 5}
            Engine.SliderJoint:
              {ConnectedBody: .., Angle: 90, Limits: {Lower: -0.12, Upper: 0.12}, Frequency: 6, Damping: 0.7}
          Children:
            - Name: Wheel
              Components:
                Engine.RigidBody: {Mass: 10}
                Engine.CircleCollider: {Radius: 0.25}
                Engine.HingeJoint: {ConnectedBody: ..})";
    return Build(text);
  }
};

}  // namespace Engine::Testing
