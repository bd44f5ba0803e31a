/*
 * Each piece that enters the socket is either passed on at once, if it already has a floor with a
 * socket, or watched until its floorable reports one. Leaving the socket ends the watch.
 */
#include "playset/core/carrying/AttachToFloor.h"

namespace KippoPlayset::Sockets {

using Flooring::Floorable;
using Flooring::FloorableUtil::GetFloorable;

void AttachToFloor::OnEnable() {
  Subscribe<&Socket::OnDidAttach, &AttachToFloor::OnDidAttach>(GetSocket());
  Subscribe<&Socket::OnDidDetach, &AttachToFloor::OnDidDetach>(GetSocket());
  // Pieces that were in the socket before the subscription are treated as if they had just come.
  if (GetSocket()) GetSocket()->ForEachContent([&](ISocketable& piece) { OnDidAttach(*GetSocket(), piece); });
}

void AttachToFloor::OnDidAttach(Socket& socket, ISocketable& piece) {
  Floorable* floorable = GetFloorable(piece);
  // An earlier listener may already have moved the piece elsewhere.
  if (!floorable || !socket.Contains(&piece)) return;
  if (Socket* floor = SocketUtil::GetSocket(floorable->GetCurrentFloor()))
    floor->Attach(&piece);
  else
    Subscribe<&Floorable::OnDidApplyFloor, &AttachToFloor::OnDidApplyFloor>(floorable);
}

void AttachToFloor::OnDidDetach(Socket&, ISocketable& piece) {
  // Otherwise a later landing would still call back here for a piece that this socket no longer
  // holds.
  Unsubscribe<&Floorable::OnDidApplyFloor, &AttachToFloor::OnDidApplyFloor>(GetFloorable(piece));
}

void AttachToFloor::OnDidApplyFloor(Floorable& floorable, Flooring::FloorPoint point) {
  auto* piece = floorable.GetComponentInParents<ISocketable>();
  // An earlier listener may have put it away.
  if (!GetSocket()->Contains(piece)) return;
  if (Socket* floor = SocketUtil::GetSocket(point.Floor)) floor->Attach(piece);
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::AttachToFloor)
