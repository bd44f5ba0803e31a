#include "playset/scene/trash/Mouth.h"

#include "engine/core/Fields.h"
#include "playset/characters/reactions/Seat.h"

using namespace Engine;

namespace KippoPlayset::Spots {

using namespace KippoPlayset::Sockets;

void Mouth::Declare(ClassBuilder& c) {
  SocketPart::Declare(c);
  c.Field("Machine", &Mouth::m_Machine);
  c.Field("Destination", &Mouth::m_Destination);
}

void Mouth::OnEnable() {
  Subscribe<&Socket::OnWillAttachInChildren, &Mouth::OnWillAttachInChildren>(GetSocket());
}

bool Mouth::IsTaken(const ISocketable* piece) const {
  const auto* known = As<Pieces::IPiece>(piece);
  return known && m_Machine && m_Machine->Takes(*known);
}

Socket* Mouth::FindPlaceFor(const ISocketable& piece) const {
  if (!IsTaken(&piece)) return nullptr;
  // What the machine is busy with stays, and the piece is next.
  Socket* place = GetSocket();
  while (place && IsTaken(place->GetFirstContent())) place = place->GetChildSocket();
  return place && !place->IsEmpty() && Pieces::HasOnlyThings(place) ? place : nullptr;
}

// Before the piece arrives, so that the machine sees one leave and another come.
void Mouth::OnWillAttachInChildren(Socket& socket, ISocketable& piece) {
  if (m_Destination && FindPlaceFor(piece) == &socket)
    socket.ForEachContent([&](ISocketable& thing) { m_Destination->Attach(&thing); });
}

}  // namespace KippoPlayset::Spots

ENGINE_CLASS(KippoPlayset::Spots::Mouth)
