#pragma once

#include <string>

#include "playset/core/pieces/IPiece.h"
#include "playset/core/sockets/Socket.h"

namespace KippoPlayset::Stagings {

// One piece of an opening: its kind, and the socket that it begins in. On a floor it stands at the x of this
// object. Without a socket it hangs here, as this object's child, where no finger can take it away.
class PieceSocketMapping final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  const std::string& GetSKU() const { return m_SKU; }
  Sockets::Socket* GetSocket() const { return m_Socket.Get(); }

 private:
  std::string m_SKU;
  Engine::Ref<Sockets::Socket> m_Socket;
};

// Takes the pieces of the mappings on its object and below out of the inventory, and puts them into place, in
// their order. Several for one socket with a snapper make a stack.
class PieceAttacher final : public Engine::Component {
 public:
  // Only for mappings with a socket.
  Engine::Event<PieceSocketMapping&, Pieces::IPiece&> OnWillAttach, OnDidAttach;

  void AttachMappedPieces();
  // On top of the stack in a socket with a snapper; on a floor, at the piece's own x.
  static void AttachPiece(Sockets::Socket& socket, Pieces::IPiece& piece);

 private:
  void Attach(PieceSocketMapping& mapping);
};

}  // namespace KippoPlayset::Stagings
