/*
 * Turns distances and forces into one local y scale and its velocity: a distance is the unscaled
 * size times what the scale has above 1. Each change of scale goes through SetFactor to the
 * subclass's Show.
 */
#include "playset/core/scaling/Resizable.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoPlayset::Core {

void Resizable::Declare(ClassBuilder& c) { c.Field("Mass", &Resizable::m_Mass); }

Vector2 Resizable::GetPosition() const { return GetTransform().GetPosition().XY(); }
Vector2 Resizable::GetAxis() const { return GetTransform().GetUp().XY(); }
float Resizable::GetFactor() const { return GetTransform().GetLocalScale().Y; }

void Resizable::SetFactor(float factor) {
  // Stretchable divides by the factor in its Show.
  if (factor != 0) Show(factor);
}

void Resizable::SetDistance(float distance) {
  // With a size of 2, a distance of 1 gives the factor 1.5.
  if (m_Size != 0) SetFactor((m_Size + distance) / m_Size);
}

void Resizable::SetDistanceVelocity(float velocity) {
  if (m_Size != 0) m_ScaleVelocity = velocity / m_Size;
}

void Resizable::ApplyForce(Vector2 force) {
  SetDistanceVelocity(GetDistanceVelocity() + Vector2::Dot(force, GetAxis()) / m_Mass);
}

}  // namespace KippoPlayset::Core
