/*
 * Marks a piece when it enters the falling socket and waits for its arrival in another one. There
 * it predicts where all pieces will come to rest, has FindRoom choose a free place, and sets the
 * speed that makes the piece slide exactly that far.
 */
#include "playset/core/carrying/LandBesideOthers.h"

#include "engine/core/Fields.h"
#include "playset/core/carrying/FlooredPieceDriver.h"
#include "playset/core/carrying/Room.h"
#include "playset/core/flooring/FloorSegment.h"
#include "playset/core/grabbing/IGrabbable.h"

using namespace Engine;

namespace KippoPlayset::Sockets {

void LandBesideOthers::Declare(ClassBuilder& c) {
  SocketPart::Declare(c);
  c.Field("Spacing", &LandBesideOthers::m_Spacing);
}

void LandBesideOthers::OnEnable() {
  Subscribe<&Socket::OnDidAttach, &LandBesideOthers::OnDidAttach>(GetSocket());
}

void LandBesideOthers::OnDidAttach(Socket& socket, ISocketable& piece) {
  // A piece with a release point was let go by a finger and is left alone.
  if (!Core::GrabbableUtil::GetReleasePoint(piece) && socket.Contains(&piece))
    Subscribe<&Socketable::OnDidAttach, &LandBesideOthers::OnArrival>(piece.GetSocketable());
}

void LandBesideOthers::OnArrival(Socket& socket, Socketable& piece) {
  // The piece's own event can also tell of this falling socket, which is no arrival.
  if (&socket == GetSocket()) return;
  // One arrival is enough, even if the new socket turns out to have no floor driver.
  Unsubscribe<&Socketable::OnDidAttach, &LandBesideOthers::OnArrival>(piece);
  const auto* driver = socket.FindPart<FlooredPieceDriver>();
  if (!driver) return;
  auto getRest = [&](const Core::Moveable& moveable) {
    return moveable.GetPosition().X + moveable.GetVelocity().X * driver->GetSlideLength();
  };
  std::vector<float> others;
  socket.ForEachContent([&](const ISocketable& other) {
    // Others may still be sliding, so their resting places count, not their present ones.
    if (other.GetSocketable() != &piece) others.push_back(getRest(*other.GetMoveable()));
  });
  Flooring::FloorSegment* floor = Flooring::FloorSegment::FindInstance(&socket);
  Core::Moveable& moveable = *piece.GetMoveable();
  // Places without a floor are refused; without a FloorSegment all are allowed.
  const float room = FindRoom(getRest(moveable), m_Spacing, others,
                              [&](float x) { return !floor || floor->GetFloorAt(x).Floor; });
  // Inverts the slide: to go from 0 to -1 with a slide length of 9, the speed is about -0.11.
  moveable.SetVelocity({(room - moveable.GetPosition().X) / driver->GetSlideLength(), 0});
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::LandBesideOthers)
