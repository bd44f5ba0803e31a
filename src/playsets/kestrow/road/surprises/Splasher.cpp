/*
 * Turns fast bodies and touches into particle bursts. OnStart finds or makes the collider and
 * fills a pool of effects; after that, overlaps pass the speed test and AdmitCrossing before they
 * reach Splash, while touches reach it directly.
 */
#include "playsets/kestrow/road/surprises/Splasher.h"

#include "engine/core/Fields.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace Kestrow::Driving::Interactive {

void Splasher::Declare(ClassBuilder& c) {
  c.Field("WaterSplashTemplate", &Splasher::m_WaterSplashTemplate);
  c.Field("WaterSplashPoolSize", &Splasher::m_WaterSplashPoolSize);
  c.Field("MinSplashSpeed", &Splasher::m_MinSplashSpeed);
}

void Splasher::OnStart() {
  m_Collider = GetComponent<Collider>();
  // An object without a collider gets a box in the size of its mesh, as a trigger, so that bodies
  // drive through it.
  if (!m_Collider) {
    auto& box = GetSceneObject().AddComponent<BoxCollider>();
    box.FitToMesh();
    box.SetTrigger(true);
    m_Collider = &box;
  }
  GetTouchArea().SetEnabled(true);
  // Beside it, where its own scale does not reach.
  if (SceneObject* parent = GetSceneObject().GetParent())
    m_WaterSplashPool =
        PitStop::Wash::CreatePool({&m_WaterSplashTemplate, 1}, m_WaterSplashPoolSize, *parent);
}

void Splasher::OnOverlapLasts(Collider& other) {
  const RigidBody* body = other.GetBody();
  // AdmitCrossing comes last because an override may note the time of the crossing, as Puddle
  // does; a slow body must not use that up.
  if (body && body->GetVelocity().Length() > m_MinSplashSpeed && AdmitCrossing(other))
    Splash(body->GetPosition().X);
}

void Splasher::Splash(float x) {
  // There is no pool before OnStart, nor for an object without a parent.
  if (!m_WaterSplashPool || !m_Collider) return;
  Bounds bounds = m_Collider->GetBounds();
  // With bounds from 2 to 6, an x of 7.5 splashes at 6. The slightly smaller z puts the effect
  // just in front of the object.
  PitStop::Wash::PlayEffect(*m_WaterSplashPool, {std::clamp(x, bounds.Min().X, bounds.Max().X),
                                                 bounds.Center.Y, GetTransform().GetPosition().Z - 0.01f});
}

}  // namespace Kestrow::Driving::Interactive
