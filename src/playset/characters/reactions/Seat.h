#pragma once

#include "playset/core/pieces/IPiece.h"
#include "playset/core/snapping/SocketSnapper.h"

namespace KippoPlayset::Pieces {

// Where characters ride or rest, on the object of the socket. A thing that lies there keeps nobody out: who
// gets on puts it on the head. What finds no room there falls.
class Seat final : public Sockets::SocketPart {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Whether it would take the piece although it is not empty: a character, while only things lie there that
  // nobody holds.
  bool YieldsTo(const Sockets::ISocketable& piece) const;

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
