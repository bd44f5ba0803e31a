/*
 * Listens to its socket while enabled and, when a piece arrives, compares the piece's foot with
 * the floor at the piece's x and moves the piece by the difference if the foot is too low.
 */
#include "playset/core/carrying/StartAboveFloor.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Sockets {

void StartAboveFloor::Declare(ClassBuilder& c) {
  SocketPart::Declare(c);
  c.Field("Floorer", &StartAboveFloor::m_Floorer);
}

void StartAboveFloor::OnEnable() {
  Subscribe<&Socket::OnDidAttach, &StartAboveFloor::OnDidAttach>(GetSocket());
}

void StartAboveFloor::OnDidAttach(Socket& socket, ISocketable& piece) {
  // An earlier listener may have taken the piece out again, so only one that is still in the
  // socket is lifted.
  if (m_Floorer && socket.Contains(&piece)) ApplyFloor(m_Floorer->GetFloor(), piece);
}

void StartAboveFloor::ApplyFloor(Flooring::IFloor* floor, ISocketable& piece) {
  const Core::FootAnchor* foot =
      Ask<&Flooring::Floorable::GetFootAnchor>(Flooring::FloorableUtil::GetFloorable(piece));
  Core::Moveable* moveable = piece.GetMoveable();
  if (!floor || !foot || !moveable) return;
  Flooring::FloorPoint point = floor->GetFloorAt(moveable->GetPosition().X);
  Vector2 lift = point.Position - foot->GetPosition();
  // The lift carries x as well: a foot at (2.1, -1) and a point at (2, 0) give (-0.1, 1). A foot
  // on or above the floor is left alone.
  if (point.Floor && lift.Y > 0) moveable->SetPosition(moveable->GetPosition() + lift);
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::StartAboveFloor)
