#pragma once

#include "playset/core/flooring/FloorSegment.h"
#include "playset/core/sockets/PieceAcceptor.h"
#include "playset/core/spots/ISpotDriver.h"

namespace Vimmel::Spots {

// Makes the FloorSegment on its object a second storey. Name it as the floor of the falling socket's Floorer:
// it is a composite of both floors, and a piece lands on the first that it meets. What slides off an end
// falls. What a finger holds passes through it both ways; let go with the finger above it, and the feet
// below, a piece stands on it.
class UpperFloor final : public KippoPlayset::Sockets::PieceAcceptor,
                         public virtual KippoPlayset::Spots::ISpotDriver,
                         public virtual KippoPlayset::Flooring::IFloor {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // On the ground floor, which nothing may start below.
  KippoPlayset::Flooring::FloorPoint GetFloorAt(float x) override { return m_GroundFloor->GetFloorAt(x); }
  KippoPlayset::Flooring::FloorPoint GetFloorBetween(Engine::Vector2 a, Engine::Vector2 b) override;

  KippoPlayset::Sockets::Socket* GetAcceptingSocket(KippoPlayset::Sockets::ISocketable& piece) override;

  void OnEnable() override;
  void UpdateDriver() override;

 private:
  using Socket = KippoPlayset::Sockets::Socket;

  void OnTaken(Socket&, KippoPlayset::Sockets::ISocketable& piece);
  void OnPut(Socket&, KippoPlayset::Sockets::ISocketable& piece);

  Engine::OnSelf<KippoPlayset::Flooring::FloorSegment> m_Segment{this};
  Engine::Ref<KippoPlayset::Flooring::IFloor> m_GroundFloor;
  Engine::Ref<Socket> m_AirSocket;
};

}  // namespace Vimmel::Spots
