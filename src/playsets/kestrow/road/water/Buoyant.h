#pragma once

#include "engine/core/Fields.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Lookup.h"
#include "playsets/kestrow/road/water/IBuoyant.h"

namespace Kestrow::Physics {

// Lets a body float. It is measured by the bounds of its picture, a circle's radius by its collider.
//
// It comes to rest where area x buoyancy equals the speed that it gains by falling for one physics step. From
// a buoyancy of 1 on it makes no waves.
class Buoyant final : public Engine::Component, public virtual IBuoyant {
 public:
  enum class AreaShape { BoundingBox = 0, Circle = 1 };

  static void Declare(Engine::ClassBuilder& c);
  float GetAreaUnder(float waterLevel) const override;
  float GetBuoyancy() const override { return m_Buoyancy; }

 private:
  float m_Buoyancy = 0;
  AreaShape m_Shape = AreaShape::BoundingBox;

  Engine::InChildren<Engine::MeshRenderer> m_Renderer{this};
  Engine::OnSelf<Engine::CircleCollider> m_Circle{this};
};

}  // namespace Kestrow::Physics

template <>
struct Engine::EnumNames<Kestrow::Physics::Buoyant::AreaShape> {
  using E = Kestrow::Physics::Buoyant::AreaShape;
  static constexpr std::pair<std::string_view, E> Values[] = {{"BoundingBox", E::BoundingBox},
                                                              {"Circle", E::Circle}};
};
