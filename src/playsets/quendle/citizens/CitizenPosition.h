#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"
#include "playsets/quendle/citizens/CitizenType.h"

namespace Quendle::Citizens {

// Marks, below a door, where a resident of one type has its feet.
class CitizenPosition final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  CitizenType GetCitizenType() const { return m_CitizenType; }
  Engine::Vector2 GetPosition() const { return GetTransform().GetPosition().XY(); }

 private:
  CitizenType m_CitizenType = CitizenType::None;
};

}  // namespace Quendle::Citizens
