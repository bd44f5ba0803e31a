/*
 * Lets a character take a seat on which only things lie. FindPlaceFor offers the occupied socket;
 * once the character has snapped there, OnDidSnap hands each thing in it over to the top of the
 * character's own stack, or else to m_Destination. A thing that snaps is merely lifted a little.
 */
#include "playset/characters/reactions/Seat.h"

#include "engine/core/Fields.h"
#include "playset/characters/reactions/PieceParts.h"
#include "playset/core/grabbing/IGrabbable.h"
#include "playset/core/proximity/SocketProximityPoint.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

using namespace Sockets;

// Climbs from socket to child socket until one is empty or missing, so null and an empty socket
// both give true.
bool HasOnlyThings(const Socket* socket) {
  for (; socket && !socket->IsEmpty(); socket = socket->GetChildSocket())
    for (const ISocketable* piece : socket->GetContents())
      if (IsCharacter(piece) || Core::GrabbableUtil::IsGrabbed(*piece)) return false;
  return true;
}

void Seat::Declare(ClassBuilder& c) {
  SocketPart::Declare(c);
  c.Field("Lift", &Seat::m_Lift);
  c.Field("Destination", &Seat::m_Destination);
}

void Seat::OnEnable() {
  Subscribe<&SocketSnapper::OnDidSnap, &Seat::OnDidSnap>(SocketSnapper::FindInstance(GetSocket()));
}

Socket* Seat::FindPlaceFor(const ISocketable& piece) const {
  // An empty seat gives null as well, since there is no room to be made.
  return !GetSocket()->IsEmpty() && IsCharacter(&piece) && HasOnlyThings(GetSocket()) ? GetSocket() : nullptr;
}

void Seat::OnDidSnap(SocketSnapper&, ISocketable& piece) {
  if (!IsCharacter(&piece)) {
    Core::Moveable& moveable = *piece.GetMoveable();
    // Added to the local position that the piece has after the snap, so the lift follows the
    // seat's own space.
    return moveable.SetLocalPosition(moveable.GetLocalPosition() + Vector2(0, m_Lift));
  }
  // Before anybody hears that the character has come, so that a ride sees one rider leave and another arrive.
  GetSocket()->ForEachContent([&](ISocketable& thing) {
    // The character is by now among the contents itself and must not be handed to its own head.
    if (&thing != &piece) HandOver(thing, piece);
  });
}

void Seat::HandOver(ISocketable& thing, const ISocketable& character) {
  // Climbs past whatever the character already wears to the first empty socket; top ends as null
  // if the last piece has no socket.
  Socket* top = SocketUtil::GetSocket(character);
  while (top && !top->IsEmpty()) top = top->GetChildSocket();
  // A hat has no such point: nothing stands on it.
  const auto* point = SocketProximityPoint::FindInstance(top);
  // With no enabled point on top and no destination set, the thing stays where it is.
  Socket* seat = point && point->IsEnabled() ? top : m_Destination.Get();
  if (seat) seat->Attach(&thing);
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::Seat)
