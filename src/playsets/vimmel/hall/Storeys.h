#pragma once

#include <vector>
#include "engine/scene/Component.h"
#include "playset/core/flooring/IFloor.h"

namespace Vimmel::Spots {

// A composite of floors that lie above each other, for the Floorer of the falling socket: a piece lands on
// the first that it meets.
class Storeys final : public Engine::Component, public virtual KippoPlayset::Flooring::IFloor {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // On the ground floor.
  KippoPlayset::Flooring::FloorPoint GetFloorAt(float x) override {
    return m_Floors.empty() ? KippoPlayset::Flooring::FloorPoint() : m_Floors.back()->GetFloorAt(x);
  }
  KippoPlayset::Flooring::FloorPoint GetFloorBetween(Engine::Vector2 a, Engine::Vector2 b) override;

 private:
  // From the top down.
  std::vector<Engine::Ref<KippoPlayset::Flooring::IFloor>> m_Floors;
};

}  // namespace Vimmel::Spots
