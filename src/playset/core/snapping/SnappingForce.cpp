/*
 * Measures the jump of each arriving piece in two halves: its position is noted before it
 * attaches, and the difference is taken once it has. The force then goes out through both events,
 * with the root socket of the stack as its place.
 */
#include "playset/core/snapping/SnappingForce.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Sockets {

void SnappingForce::Declare(ClassBuilder& c) {
  c.Field("ForceClamp", &SnappingForce::m_ForceClamp);
  c.Field("Sockets", &SnappingForce::m_Sockets);
}

void SnappingForce::OnEnable() {
  m_Arrivals.clear();
  for (Socket& socket : m_Sockets) {
    Subscribe<&Socket::OnWillAttachInChildren, &SnappingForce::OnWillAttachInChildren>(socket);
    Subscribe<&Socket::OnDidAttachInChildren, &SnappingForce::OnDidAttachInChildren>(socket);
  }
}

void SnappingForce::OnWillAttachInChildren(Socket&, ISocketable& piece) {
  m_Arrivals.push_back({&piece, piece.GetMoveable()->GetPosition()});
}

void SnappingForce::OnDidAttachInChildren(Socket& socket, ISocketable& piece) {
  // Searches from the newest record back, so a piece that is noted twice gets its latest start.
  auto arrival = std::find_if(m_Arrivals.rbegin(), m_Arrivals.rend(),
                              [&](const Arrival& a) { return a.Piece == &piece; });
  if (arrival == m_Arrivals.rend()) return;
  // A mass of 2 and a fall from y 5 to y 3 give a force of -4 in y.
  Vector2 force = socket.GetNestedChildMass() * (piece.GetMoveable()->GetPosition() - arrival->From);
  // Drops this record and those after it: of A, B and C, the end of B leaves only A.
  m_Arrivals.erase(std::prev(arrival.base()), m_Arrivals.end());
  // An earlier listener has sent it on.
  if (!socket.Contains(&piece)) return;

  if (m_ForceClamp > 0) force = force.ClampedToLength(m_ForceClamp);
  Socket& base = socket.GetRootSocket();
  OnForceAt.Raise(force, base.GetPosition());
  OnForceAtSocket.Raise(force, base);
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::SnappingForce)
