/*
 * Hooks onto the grabbable of an arriving piece and passes its grabs and releases on to the
 * virtual handlers. OnDidAttach adds both listeners, and OnDidDetach takes them off again. As the
 * listeners can outlast that subscription, each grab or release first goes through FindPiece,
 * which makes sure that the piece is still in the socket.
 */
#include "playset/core/detaching/Detacher.h"

using namespace Engine;
using KippoTouch::Touch;

namespace KippoPlayset::Sockets {

using Core::Grabbable;

void Detacher::OnEnable() {
  Subscribe<&Socket::OnDidAttach, &Detacher::OnDidAttach>(GetSocket());
  Subscribe<&Socket::OnDidDetach, &Detacher::OnDidDetach>(GetSocket());
}

// Without the offset, a piece taken by its edge would seem pulled from the start. In one
// dimension, a touch at 5, a piece at 4 and an offset of 1 give 0; if the touch goes on to 7, the
// pull is 2.
Vector2 Detacher::GetPull(const Grabbable& grabbable) {
  return grabbable.GetTouchPosition() - grabbable.GetPosition() - grabbable.GetGrabOffset();
}

void Detacher::OnDidAttach(Socket&, ISocketable& piece) {
  Grabbable* grabbable = Core::GrabbableUtil::GetGrabbable(piece);
  if (!grabbable) return;
  // Not by Subscribe: a piece that stays must still come out after its socket was off for a while.
  grabbable->OnGrab.Add<&Detacher::HearGrab>(*this);
  grabbable->OnRelease.Add<&Detacher::HearRelease>(*this);
  // This comes after the listeners are added: the handler may detach the piece at once, and
  // OnDidDetach must then find them there to remove, or they would stay on a piece that has gone.
  if (Touch* touch = grabbable->GetTouch(); touch && !touch->IsCancelledOrEnded())
    OnPieceGrabbed(piece, *grabbable, *touch);
}

void Detacher::OnDidDetach(Socket& socket, ISocketable& piece) {
  // An earlier listener may have put it back.
  if (socket.Contains(&piece)) return;
  if (Grabbable* grabbable = Core::GrabbableUtil::GetGrabbable(piece)) StopWatching(*grabbable);
}

void Detacher::StopWatching(Grabbable& grabbable) {
  grabbable.OnGrab.Remove<&Detacher::HearGrab>(*this);
  grabbable.OnRelease.Remove<&Detacher::HearRelease>(*this);
}

ISocketable* Detacher::FindPiece(Grabbable& grabbable) {
  auto* piece = grabbable.GetComponentInParents<ISocketable>();
  if (GetSocket() && GetSocket()->Contains(piece)) return piece;
  // Otherwise the grabs of a piece that now lives elsewhere would keep coming here.
  StopWatching(grabbable);
  return nullptr;
}

void Detacher::HearGrab(Grabbable& grabbable, Touch& touch) {
  if (ISocketable* piece = FindPiece(grabbable)) OnPieceGrabbed(*piece, grabbable, touch);
}

void Detacher::HearRelease(Grabbable& grabbable, Touch& touch) {
  if (ISocketable* piece = FindPiece(grabbable)) OnPieceReleased(*piece, grabbable, touch);
}

}  // namespace KippoPlayset::Sockets
