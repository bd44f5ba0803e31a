#pragma once

#include <bitset>

#include "engine/core/Event.h"
#include "engine/physics/Collision.h"
#include "engine/physics/Queries.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Lookup.h"
#include "playsets/kestrow/driving/vehicle/LayerContacts.h"

namespace Engine {
class HingeJoint;
class ParticleEmitter;
}  // namespace Engine

namespace Kestrow::Driving {

class VehicleController;

// A wheel: a circle on a body of its own, hinged to an axle. It probes the road below it, measures how much
// it slips, turns its hinge as the vehicle's motor says, and smokes when it spins or skids.
class VehicleWheel final : public Engine::Component, public virtual Engine::ICollisionObserver {
 public:
  // Within a physics step the wheels come first, then the body, then the vehicle, then its drag.
  static constexpr int CallbackOrder = -40;
  static void Declare(Engine::ClassBuilder& c);

  // It came down on the road, or left it. Rolling from one tile to the next is neither.
  Engine::Event<VehicleWheel&, const Engine::Collision&> OnVehicleWheelCollisionEnter,
      OnVehicleWheelCollisionExit;

  Engine::CircleCollider& GetCollider() const { return *m_Collider; }
  Engine::RigidBody& GetRigidbody() const { return *m_Rigidbody; }
  Engine::Vector2 GetCenter() const;
  // The lowest point, as the vehicle sees it.
  Engine::Vector2 GetBottomPoint(float lift = 0) const;

  // The top speed of its rim, in units a second.
  float GetMotorSpeedMax() const { return m_MotorSpeedMax; }
  bool CanAccelerate() const { return m_MotorTorqueMaxAccel > 0 && m_MotorSpeedMax > 0; }
  bool CanDecelerate() const { return m_MotorTorqueMaxDecel > 0; }
  bool ShouldAccelerate() const;
  bool ShouldDecelerate() const;

  // What lies straight below it, or else straight above.
  const Engine::RayHit& GetRoad() const { return m_Road; }
  const Engine::RayHit& GetStuntRamp() const { return m_StuntRamp; }
  // Infinite over a gap.
  float GetRoadAltitude() const;
  bool IsCollidingWithRoad() const { return !m_RoadColliders.IsEmpty(); }
  // In one of the last six physics steps.
  bool RecentlyCollidedWithRoad() const { return m_RoadHistory.any(); }
  bool RecentlyCollidedWithRoadModifier() const { return m_RoadModifierHistory.any(); }

  // Up to 1 while it spins, down to -1 while it skids.
  float GetSlipRatioAccel() const { return m_SlipRatio; }
  float GetSlipRatioDecel() const { return m_SlipRatio; }
  // Where the slip lies between the two speeds, with its sign; 0 when there is no room between them.
  static float CalculateSlipRatio(float slip, float min, float max);

  void OnCreate() override;
  void OnFixedStep() override;
  void OnFrame() override;
  void OnCollisionBegan(const Engine::Collision& collision) override;
  void OnCollisionEnded(const Engine::Collision& collision) override;

 private:
  Engine::RayHit Probe(Engine::LayerMask layers) const;
  void UpdateMotor();
  // A ratio of 0 or less stops it.
  void UpdateSmoke(const Engine::AssetHandle<Engine::ParticleEmitter>& original,
                   Engine::Ref<Engine::ParticleEmitter>& smoke, const char* name, float ratio);

  Engine::InParents<VehicleController> m_Vehicle{this};
  Engine::OnSelf<Engine::CircleCollider> m_Collider{this};
  Engine::OnSelf<Engine::RigidBody> m_Rigidbody{this};
  Engine::OnSelf<Engine::HingeJoint> m_Hinge{this};
  float m_MotorSpeedMax = 0, m_MotorTorqueMaxAccel = 0, m_MotorTorqueMaxDecel = 0;
  // Optional; copied lazily.
  Engine::AssetHandle<Engine::ParticleEmitter> m_SmokeAccelTemplate, m_SmokeDecelTemplate;
  Engine::Ref<Engine::ParticleEmitter> m_SmokeAccel, m_SmokeDecel;

  LayerContacts m_RoadColliders{"Road"}, m_RoadModifierColliders{"RoadModifier"};
  std::bitset<6> m_RoadHistory, m_RoadModifierHistory;
  Engine::LayerMask m_StuntMask;
  Engine::RayHit m_Road, m_StuntRamp;
  float m_SlipRatio = 0;
};

}  // namespace Kestrow::Driving
