#pragma once

#include "playset/core/pieces/IPiece.h"
#include "playset/core/snapping/RoomMaker.h"
#include "playset/core/snapping/SocketSnapper.h"

namespace KippoPlayset::Pieces {

// Whether all that stands in the socket, one on the other, are things that nobody holds.
bool HasOnlyThings(const Sockets::Socket* socket);

// Where characters ride or rest, on the object of the socket. A thing that lies there keeps nobody out: who
// gets on puts it on the head. What finds no room there falls.
class Seat final : public Sockets::RoomMaker {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // For a character, while only things lie there that nobody holds.
  Sockets::Socket* FindPlaceFor(const Sockets::ISocketable& piece) const override;
  void OnEnable() override;

 private:
  void OnDidSnap(Sockets::SocketSnapper&, Sockets::ISocketable& piece);
  void HandOver(Sockets::ISocketable& thing, const Sockets::ISocketable& character);

  // How much higher than characters things lie, or what is around the seat would hide them.
  float m_Lift = 0;
  // The falling socket.
  Engine::Ref<Sockets::Socket> m_Destination;
};

}  // namespace KippoPlayset::Pieces
