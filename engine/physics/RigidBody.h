#pragma once

#include <memory>
#include <optional>

#include "engine/core/Fields.h"
#include "engine/physics/Pose.h"
#include "engine/scene/Component.h"

namespace Engine {

class SimulatedBody;
template <class T>
class PresenceList;

// Dynamic bodies fall and are pushed. Kinematic ones go where their velocity or their transform takes them,
// and nothing stops them. Static ones only follow their transform.
enum class BodyType { Dynamic, Kinematic, Static };
template <>
struct EnumNames<BodyType> {
  static constexpr std::pair<std::string_view, BodyType> Values[] = {
      {"Dynamic", BodyType::Dynamic}, {"Kinematic", BodyType::Kinematic}, {"Static", BodyType::Static}};
};

// Lets physics move its object. Its shape is all colliders on the object and below, down to the next body.
//
// To place it, set its transform: that carries the bodies below along, and all keep their velocities, as they
// do while they are off. Velocities are in units and degrees a second, counter-clockwise; all vectors and
// points are in the scene. Numbers that are not finite are ignored.
class RigidBody final : public Component {
 public:
  static void Declare(ClassBuilder& c);
  RigidBody();
  ~RigidBody() override;

  BodyType GetBodyType() const { return m_BodyType; }
  // A body that ceases to be dynamic stops. One that becomes dynamic keeps its velocity.
  void SetBodyType(BodyType type);
  bool IsKinematic() const { return m_BodyType == BodyType::Kinematic; }
  void SetKinematic(bool isKinematic) { SetBodyType(isKinematic ? BodyType::Kinematic : BodyType::Dynamic); }
  void SetRotationFrozen(bool isFrozen);
  // It is spread evenly over the solid colliders; without any, over a ring of radius 1.
  float GetMass() const { return m_Mass; }
  void SetMass(float mass);
  float GetGravityScale() const { return m_GravityScale; }

  Vector2 GetPosition() const;
  Vector2 GetCenterOfMass();
  Vector2 GetVelocity() const { return m_Velocity; }
  void SetVelocity(Vector2 velocity);
  float GetAngularVelocity() const { return m_AngularVelocity; }
  void SetAngularVelocity(float degreesPerSecond);
  // A body that has lain still for half a second, without a push that could move it, sleeps with velocities
  // of exactly 0 until it is disturbed.
  bool IsAwake() const { return m_IsAwake; }

  // Forces add up and act in the next physics step, once. Impulses act at once. Both are for dynamic bodies.
  void ApplyForce(Vector2 force);
  void ApplyForce(Vector2 force, Vector2 point);
  void ApplyTorque(float torque);
  void ApplyImpulse(Vector2 impulse);
  void ApplyImpulse(Vector2 impulse, Vector2 point);
  void ApplyAngularImpulse(float impulse);
  // A kinematic body travels there in the next step, and takes along what it touches or is joined to.
  void MovePosition(Vector2 position) { m_Destination = position; }

  // For a passenger that is put on its seat in every frame: it is drawn as if it were a part of that body.
  // Null ends that. See PoseInterpolation.h.
  void SetCarrier(RigidBody* carrier) { m_Carrier = carrier; }
  RigidBody* GetCarrier() const { return m_Carrier.Get(); }

 protected:
  void OnPresenceChanged(bool isPresent) override;

 private:
  friend class PoseInterpolation;
  friend class PresenceList<RigidBody>;
  friend class Simulation;

  bool IsDynamic() const { return m_BodyType == BodyType::Dynamic; }
  // Else it goes wherever its parent goes, as a peg on a shirt does.
  bool HasOwnWay() const { return IsDynamic() || m_Stride.Position != Vector2() || m_Stride.Angle != 0; }
  bool IsHeldUp() const;
  void BeforeStep(float step);
  void AfterStep();

  BodyType m_BodyType = BodyType::Dynamic;
  float m_Mass = 1, m_GravityScale = 1;
  // The share of its velocity that it loses in a second, roughly.
  float m_LinearDamping = 0, m_AngularDamping = 0.05f;
  bool m_IsRotationFrozen = false;

  // Between two steps the state is here and in the transform, so the simulated body can be made anew at will.
  Vector2 m_Velocity, m_Force;
  float m_AngularVelocity = 0, m_Torque = 0;
  std::optional<Vector2> m_Destination;
  bool m_IsAwake = true;
  // How far it went in the last step.
  Pose m_Stride;
  Ref<RigidBody> m_Carrier;

  bool m_IsInPlay = false;
  size_t m_ListIndex = 0;
  // Made lazily, before a step.
  std::unique_ptr<SimulatedBody> m_Simulated;
};

}  // namespace Engine
