#pragma once

#include "playset/core/flooring/FloorSegment.h"
#include "playset/core/spots/ISpotDriver.h"

namespace Vimmel::Spots {

// Makes the FloorSegment on its object a second storey. Name it as the floor of the falling socket's Floorer:
// it is a composite of both floors, and a piece lands on the first that it meets. What slides off an end
// falls.
class UpperFloor final : public Engine::Component,
                         public virtual KippoPlayset::Spots::ISpotDriver,
                         public virtual KippoPlayset::Flooring::IFloor {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // On the ground floor, which nothing may start below.
  KippoPlayset::Flooring::FloorPoint GetFloorAt(float x) override { return m_GroundFloor->GetFloorAt(x); }
  KippoPlayset::Flooring::FloorPoint GetFloorBetween(Engine::Vector2 a, Engine::Vector2 b) override;

  void OnEnable() override;
  void UpdateDriver() override;

 private:
  Engine::OnSelf<KippoPlayset::Flooring::FloorSegment> m_Segment{this};
  Engine::Ref<KippoPlayset::Flooring::IFloor> m_GroundFloor;
  Engine::Ref<KippoPlayset::Sockets::Socket> m_AirSocket;
};

}  // namespace Vimmel::Spots
