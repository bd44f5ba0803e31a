/*
 * Lets pieces reach the upper storey in two ways: let go by a finger, through GetAcceptingSocket,
 * or falling, through GetFloorBetween. OnPut and OnTaken keep a piece's floor state in line with
 * the segment's socket, and UpdateDriver relies on that state to send pieces without a floor back
 * into the air.
 */
#include "playsets/vimmel/hall/UpperFloor.h"

#include "engine/core/Fields.h"
#include "playset/core/flooring/IFloorable.h"
#include "playset/core/grabbing/IGrabbable.h"
#include "playset/core/spots/SpotManager.h"

using namespace Engine;

namespace Vimmel::Spots {

using KippoPlayset::Core::GrabbableUtil::GetReleasePoint;
using KippoPlayset::Core::GrabbableUtil::IsGrabbed;
using KippoPlayset::Flooring::FloorableUtil::GetFloorable;
using KippoPlayset::Flooring::FloorableUtil::IsFloored;
using KippoPlayset::Sockets::ISocketable;

// In units per step. What is faster flies on.
static constexpr float ThrowSpeed = 0.2f;

void UpperFloor::Declare(ClassBuilder& c) {
  PieceAcceptor::Declare(c);
  c.Field("GroundFloor", &UpperFloor::m_GroundFloor);
  c.Field("AirSocket", &UpperFloor::m_AirSocket);
}

void UpperFloor::OnEnable() {
  PieceAcceptor::OnEnable();
  RegisterWith(KippoPlayset::Spots::SpotManager::GetInstance());
  Subscribe<&Socket::OnDidDetach, &UpperFloor::OnTaken>(m_Segment->GetSocket());
  Subscribe<&Socket::OnDidAttach, &UpperFloor::OnPut>(m_Segment->GetSocket());
}

KippoPlayset::Sockets::Socket* UpperFloor::GetAcceptingSocket(ISocketable& piece) {
  const std::optional<Vector2> finger = GetReleasePoint(piece);
  const KippoPlayset::Core::Moveable& moveable = *piece.GetMoveable();
  // No release point means that no finger let it go here, so it is left to fall.
  if (!finger || moveable.GetVelocity().Length() > ThrowSpeed) return nullptr;
  const auto point = m_Segment->GetFloorAt(moveable.GetPosition().X);
  const float height = point.Position.Y;
  // With the floor at 3, feet at 2.5 and a finger at 3.2 are accepted; with the finger at 2.8 they
  // are not.
  const bool isAimed = moveable.GetPosition().Y < height && finger->Y >= height;
  return point.Floor && isAimed ? m_Segment->GetSocket() : nullptr;
}

void UpperFloor::OnTaken(Socket&, ISocketable& piece) {
  // Only a grab clears the floor here; other ways of leaving the socket do not.
  if (IsGrabbed(piece)) Ref<KippoPlayset::Flooring::Floorable>(GetFloorable(piece))->LeaveFloor();
}

void UpperFloor::OnPut(Socket&, ISocketable& piece) {
  // A piece that is already floored needs no snap. One let go by a finger does, or UpdateDriver
  // would throw it out again.
  if (!IsFloored(piece))
    Ref<KippoPlayset::Flooring::Floorable>(GetFloorable(piece))->SnapToFloor(m_Segment.Get());
}

KippoPlayset::Flooring::FloorPoint UpperFloor::GetFloorBetween(Vector2 a, Vector2 b) {
  // From below it is no obstacle.
  if (const auto point = m_Segment->GetFloorBetween(a, b); point.Floor && a.Y >= b.Y) return point;
  // Reached on a miss, and also by a piece that rises through the upper floor.
  return m_GroundFloor->GetFloorBetween(a, b);
}

void UpperFloor::UpdateDriver() {
  m_Segment->GetSocket()->ForEachContent([&](ISocketable& piece) {
    // It has lost its floor, for instance past an end, and falls on from the air socket.
    if (!IsFloored(piece)) m_AirSocket->Attach(&piece);
  });
}

}  // namespace Vimmel::Spots

ENGINE_CLASS(Vimmel::Spots::UpperFloor)
