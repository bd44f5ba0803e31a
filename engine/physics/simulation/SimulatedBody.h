#pragma once

#include "engine/core/Ref.h"
#include "engine/physics/Affine2D.h"
#include "engine/physics/Pose.h"
#include "engine/physics/simulation/Box2D.h"

namespace Engine {

// Owns a Box2D body and keeps it in step with a transform. Its fixtures and joints go with it, so whoever has
// some holds a weak reference to it and makes them anew when that reads as none.
class SimulatedBody final : public Referable {
 public:
  static constexpr float MinMass = 1e-4f;

  SimulatedBody(b2World& world, b2BodyType type, bool isRotationFrozen = false);
  ~SimulatedBody() override;

  b2Body& Get() const { return *m_Body; }
  Pose GetPose() const;
  // Takes the body to the transform, if somebody has moved that.
  void SyncFrom(const Transform& transform);
  // Takes the transform to the body.
  void SyncTo(Transform& transform);
  // From the object's own space to the body's, which knows no scale and no mirror.
  const Affine2D& GetScaling() const { return m_Scaling; }
  // Wakes it and all that lean on it or hang from it.
  void Disturb();

  void OnFixturesChanged() { m_Mass = 0; }
  // Spreads the mass over the solid fixtures, unless that is done.
  void SpreadMass(float mass);
  Vector2 GetCenterOfMass() const { return FromBox2D(m_Body->GetWorldPoint(m_Center)); }
  // About the centre of mass.
  float GetInertia() const { return m_Inertia; }

 private:
  b2Body* m_Body;
  // The transform's pose when the two last agreed.
  Pose m_Agreed;
  Affine2D m_Scaling;
  float m_Mass = 0, m_Inertia = 1;
  b2Vec2 m_Center{0, 0};
};

}  // namespace Engine
