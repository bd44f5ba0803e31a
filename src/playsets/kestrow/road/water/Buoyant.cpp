#include "playsets/kestrow/road/water/Buoyant.h"

using namespace Engine;

namespace Kestrow::Physics {

void Buoyant::Declare(ClassBuilder& c) {
  c.Field("Buoyancy", &Buoyant::m_Buoyancy);
  c.Field("Shape", &Buoyant::m_Shape);
}

float Buoyant::GetAreaUnder(float waterLevel) const {
  if (m_Buoyancy == 0) return 0;
  Bounds bounds = m_Renderer->GetBounds();
  if (m_Shape == AreaShape::BoundingBox) {
    float line = waterLevel - 0.1f * m_Buoyancy * bounds.Size().Y;
    return bounds.Size().X * std::clamp(line - bounds.Min().Y, 0.0f, bounds.Size().Y);
  }
  float radius = m_Circle->GetRadius();
  if (waterLevel <= bounds.Min().Y || radius <= 0) return 0;
  // A circular segment. The bounds of a ball that has turned are larger than its circle: hence the clamp.
  float angle = 2 * std::acos(std::clamp((bounds.Center.Y - waterLevel) / radius, -1.0f, 1.0f));
  return radius * radius * (angle - std::sin(angle)) / 2;
}

}  // namespace Kestrow::Physics

ENGINE_CLASS(Kestrow::Physics::Buoyant)
