#pragma once

#include "playset/characters/rigs/RigDriver.h"
#include "playset/core/pieces/IPiece.h"
#include "playset/core/snapping/SocketSnapper.h"

namespace KippoPlayset::Pieces {

// Whether the piece is a character: one with a rig of its own. Null is none.
inline bool IsCharacter(const Sockets::ISocketable* piece) {
  const Sockets::Socketable* socketable = Sockets::SocketableUtil::GetSocketable(piece);
  return socketable && socketable->GetComponent<Rigs::RigDriver>();
}

// The first T on the piece's object or below, if its GetPiece is that piece and not one that rides on it.
template <class T>
T* FindOwnPart(const Sockets::ISocketable* piece) {
  Sockets::Socketable* socketable = Sockets::SocketableUtil::GetSocketable(piece);
  T* part = socketable ? socketable->GetComponentInChildren<T>() : nullptr;
  return part && part->GetPiece() == piece ? part : nullptr;
}

// Whether the socket snaps pieces by that kind of anchor: a seat by the ButtAnchor, standing room by the
// FootAnchor.
template <class Anchor>
bool SnapsBy(Sockets::Socket& socket) {
  return Engine::Ask<&Sockets::SocketSnapper::GetAnchorType>(Sockets::SocketSnapper::FindInstance(&socket)) ==
         &Engine::ClassInfo::Of<Anchor>();
}

}  // namespace KippoPlayset::Pieces
