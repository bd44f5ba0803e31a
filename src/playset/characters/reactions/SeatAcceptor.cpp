/*
 * Judges a socket by the Seat at the root of its stack: if that yields to the piece, only the root
 * is free, and only when not blocked; otherwise IsFree decides.
 */
#include "playset/characters/reactions/SeatAcceptor.h"

#include "engine/core/Fields.h"
#include "playset/characters/reactions/Seat.h"

namespace KippoPlayset::Pieces {

bool SeatAcceptor::IsFreeFor(Sockets::Socket& socket, const Sockets::ISocketable& piece) const {
  const Sockets::Socket& base = socket.GetRootSocket();
  const auto* seat = base.GetComponent<Seat>();
  if (seat && seat->YieldsTo(piece)) return &socket == &base && !IsBlocked(socket);
  return IsFree(socket);
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::SeatAcceptor)
