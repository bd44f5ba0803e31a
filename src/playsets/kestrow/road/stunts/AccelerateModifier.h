#pragma once

#include "engine/core/Fields.h"
#include "engine/physics/Collision.h"
#include "engine/scene/Component.h"

namespace Kestrow::Terrain {

enum class AccelerateModifierDirection { None = 0, Any = 1, Left = 2, Right = 3 };

// A boost strip: pushes wheels that already roll in its direction, unless a finger holds the vehicle.
class AccelerateModifier final : public Engine::Component, public virtual Engine::ICollisionObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnCollisionLasts(const Engine::Collision& collision) override;

 private:
  AccelerateModifierDirection m_Direction = AccelerateModifierDirection::None;
  // The impulse for each wheel and physics step.
  float m_Power = 100;
};

}  // namespace Kestrow::Terrain

template <>
struct Engine::EnumNames<Kestrow::Terrain::AccelerateModifierDirection> {
  using E = Kestrow::Terrain::AccelerateModifierDirection;
  static constexpr std::pair<std::string_view, E> Values[] = {
      {"None", E::None}, {"Any", E::Any}, {"Left", E::Left}, {"Right", E::Right}};
};
