/*
 * Moves, turns and scales a pooled spark through a short life. Leaving the pool resets its age,
 * velocity and size; each frame then adds gravity, takes off friction, moves it and ages it, until
 * it hands itself back. Whoever takes it out sets its position.
 */
#include "playsets/glimmet/bumpercars/Bolt.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/scene/Transform.h"
#include "utils/math/Easing.h"

using namespace Engine;

namespace Glimmet::Spots::BumperCars {

void Bolt::Declare(ClassBuilder& c) {
  c.Field("SpeedMin", &Bolt::m_SpeedMin);
  c.Field("SpeedMax", &Bolt::m_SpeedMax);
  c.Field("GrowFrames", &Bolt::m_GrowFrames);
  c.Field("ShrinkFrames", &Bolt::m_ShrinkFrames);
  c.Field("TargetScaleMin", &Bolt::m_TargetScaleMin);
  c.Field("TargetScaleMax", &Bolt::m_TargetScaleMax);
  c.Field("Friction", &Bolt::m_Friction);
  c.Field("Gravity", &Bolt::m_Gravity);
}

void Bolt::OnDepool(KippoUtils::IComponentPool& pool) {
  m_Pool = &pool;
  m_FrameCount = 0;
  GetTransform().SetLocalScale(Vector3());
  float speed = Random::Range(m_SpeedMin, m_SpeedMax), angle = Random::Range(0, 360) * DegreesToRadians;
  m_LocalVelocity = speed * Vector2(std::cos(angle), std::sin(angle));
  m_TargetScale = Random::Range(m_TargetScaleMin, m_TargetScaleMax);
}

void Bolt::OnFrame() {
  if (!m_Pool) return;
  Transform& transform = GetTransform();
  // Local positions are in the parent's space, so the downward pull is turned into it; sparks then
  // fall down even under a tilted parent.
  m_LocalVelocity += GetSceneObject().GetParent()->GetTransform().VectorFromScene({0, -m_Gravity}).XY();
  m_LocalVelocity *= 1 - Clamp01(m_Friction);
  transform.SetLocalPosition(transform.GetLocalPosition() + m_LocalVelocity);
  if (!m_LocalVelocity.IsNearZero())
    transform.SetLocalAngle(std::atan2(m_LocalVelocity.Y, m_LocalVelocity.X) * RadiansToDegrees);

  // With 4 frames to grow and 6 to shrink, growth is 0.5 at age 2, 1 at 4 and 0.5 at 7, and age 10
  // ends it. Either count may be 0, as the age starts at 1 and the return comes before the
  // division.
  float age = ++m_FrameCount, left = m_GrowFrames + m_ShrinkFrames - age;
  if (age > m_GrowFrames && left <= 0) return m_Pool->Repool(this);
  float growth = age <= m_GrowFrames ? age / m_GrowFrames : left / m_ShrinkFrames;
  transform.SetLocalScale(Vector3::One() * KippoEasing::Sine::EaseInOut(0, m_TargetScale, growth));
}

}  // namespace Glimmet::Spots::BumperCars

ENGINE_CLASS(Glimmet::Spots::BumperCars::Bolt)
ENGINE_CLASS(Glimmet::Spots::BumperCars::BoltPool)
