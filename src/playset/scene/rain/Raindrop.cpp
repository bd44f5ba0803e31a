/*
 * Flies a pooled drop: a step adds the acceleration, moves the drop, turns it along its new
 * velocity and lets the stretch spring wobble it. The pool hooks reset what the last flight left
 * behind.
 */
#include "playset/scene/rain/Raindrop.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoPlayset::Effects::Rain {

void Raindrop::Declare(ClassBuilder& c) {
  c.Field("ScaleTransform", &Raindrop::m_ScaleTransform);
  c.Field("SizeDeviation", &Raindrop::m_SizeDeviation);
  c.Field("StretchVelocity", &Raindrop::m_StretchVelocity);
}

// SetScale keeps the three axes equal, so one of them stands for the size.
float Raindrop::GetScale() const { return m_ScaleTransform->GetLocalScale().Z; }

void Raindrop::SetScale(float scale) { m_ScaleTransform->SetLocalScale(Vector3::One() * scale); }

void Raindrop::UpdateRaindrop(Vector2 acceleration) {
  ++m_FrameCount;
  // The acceleration counts before the move: from rest, a gravity of 0.01 already moves the drop
  // by that much in its first step.
  Vector2 velocity = m_Moveable->GetVelocity() + acceleration;
  m_Moveable->SetVelocity(velocity);
  m_Moveable->ApplyVelocity();
  GetTransform().SetRotation(Quaternion::FromTo({0, -1}, velocity));
  m_StretchSpring->ApplySpring();
}

void Raindrop::Repool() {
  // A drop without a pool stays as it is.
  if (RaindropPool* pool = GetPool()) pool->Repool(this);
}

void Raindrop::OnDepool(RaindropPool& pool) {
  AbstractComponentPoolElement::OnDepool(pool);
  m_FrameCount = 0;
  // This also undoes the shrinking of a former splash. A deviation of 0.3 gives sizes from 0.7 to
  // 1.
  SetScale(1 - m_SizeDeviation * Random::Value());
  m_Stretchable->SetScaleVelocity(m_StretchVelocity);
}

void Raindrop::OnRepool(RaindropPool& pool) {
  AbstractComponentPoolElement::OnRepool(pool);
  m_Moveable->SetVelocity({});
  m_Stretchable->SetDistanceVelocity(0);
}

}  // namespace KippoPlayset::Effects::Rain

ENGINE_CLASS(KippoPlayset::Effects::Rain::Raindrop)
ENGINE_CLASS(KippoPlayset::Effects::Rain::RaindropPool)
