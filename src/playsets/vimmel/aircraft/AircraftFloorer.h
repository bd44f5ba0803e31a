#pragma once

#include "playset/core/flooring/IFloorable.h"
#include "playset/core/motion/Dropper.h"

namespace Vimmel::Vehicles {

// An aircraft's own floor, a level line at the height where it starts, and its fall onto that. Its object
// needs a Floorable with a FootAnchor, and the scene a Dropper.
class AircraftFloorer final : public Engine::Component,
                              public virtual KippoPlayset::Flooring::IFloor,
                              public virtual KippoPlayset::Flooring::IFloorable {
 public:
  // Once for each touchdown: upwards, and as great as the speed of the fall.
  Engine::Event<AircraftFloorer&, Engine::Vector2> OnLandingForce;

  bool IsFloored() const { return m_Floorable->GetCurrentFloor() != nullptr; }
  // Before and after the move of a step. On the ground they do nothing.
  void ApplyGravity();
  void ApplyFloorer();
  // For the velocity that it had before the floor stopped it. Raises OnLandingForce unless it is zero.
  Engine::Vector2 CalculateFloorForce(Engine::Vector2 velocity);

  KippoPlayset::Flooring::FloorPoint GetFloorAt(float x) override {
    return {this, {x, m_StartPoint.Y}, {0, 1}};
  }
  KippoPlayset::Flooring::FloorPoint GetFloorBetween(Engine::Vector2 a, Engine::Vector2 b) override;
  KippoPlayset::Flooring::Floorable* GetFloorable() const override { return m_Floorable.Get(); }
  KippoPlayset::Core::Alignable* GetAlignable() const override { return m_Floorable->GetAlignable(); }
  KippoPlayset::Core::Moveable* GetMoveable() const override { return m_Floorable->GetMoveable(); }

  void OnStart() override;

 private:
  Engine::InScenes<KippoPlayset::Core::Dropper> m_Dropper{this};
  Engine::OnSelf<KippoPlayset::Flooring::Floorable> m_Floorable{this};
  Engine::Vector2 m_StartPoint;
};

}  // namespace Vimmel::Vehicles
