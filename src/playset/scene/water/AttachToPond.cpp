/*
 * Follows pieces from the moment they leave its socket until they attach elsewhere, and hands
 * those that get into the water to the pond's FloatDriver. Two things let a piece in: crossing the
 * water line from above, or having been let go by a finger over the pond, which is noted in
 * m_Aimed as the piece leaves.
 */
#include "playset/scene/water/AttachToPond.h"

#include "engine/core/Fields.h"
#include "playset/core/grabbing/IGrabbable.h"

using namespace Engine;

namespace KippoPlayset::Spots::Water {

using namespace KippoPlayset::Sockets;

void AttachToPond::Declare(ClassBuilder& c) {
  SocketPart::Declare(c);
  c.Field("PassThroughSocket", &AttachToPond::m_PassThroughSocket);
  c.Field("PondDriver", &AttachToPond::m_PondDriver);
  c.Field("Front", &AttachToPond::m_Front);
}

void AttachToPond::OnEnable() { Subscribe<&Socket::OnWillDetach, &AttachToPond::OnWillDetach>(GetSocket()); }

void AttachToPond::OnWillDetach(Socket&, ISocketable& piece) {
  const std::optional<Vector2> finger = Core::GrabbableUtil::GetReleasePoint(piece);
  // With the water line at 2 and a front of 0.5, a finger at height 1.6 over water counts as
  // aimed, one at 1.4 does not. Without a release point nothing is aimed.
  const bool isAimed = m_PondDriver && finger && m_PondDriver->HasWaterAt(finger->X) &&
                       finger->Y >= m_PondDriver->GetWaterLine() - m_Front;
  if (isAimed) m_Aimed.Add(*piece.GetMoveable());
  Subscribe<&Core::Moveable::OnDidMove, &AttachToPond::OnMove>(piece.GetMoveable());
  Subscribe<&Socketable::OnWillAttach, &AttachToPond::OnWillAttach>(piece.GetSocketable());
}

void AttachToPond::OnWillAttach(Socket& socket, Socketable& piece) {
  // In the pass-through socket the piece is still on its way, so both the watch and its aim are
  // kept.
  if (m_PassThroughSocket == &socket) return;
  m_Aimed.Remove(*piece.GetMoveable());
  // Attaching to a socket in the pond ends the watch here too, so a floating piece is not put in
  // again as it bobs.
  Unsubscribe<&Core::Moveable::OnDidMove, &AttachToPond::OnMove>(piece.GetMoveable());
  Unsubscribe<&Socketable::OnWillAttach, &AttachToPond::OnWillAttach>(piece);
}

void AttachToPond::OnMove(Core::Moveable& moveable, Vector2 way) {
  // One that was stashed on the way is moved by whoever gets it next.
  if (!m_PondDriver || !moveable.GetSceneObject().IsActive() || !m_PondDriver->IsInWater(moveable)) return;
  // Taking off the last way gives the place before the move. With the line at 2, a piece now at
  // 1.9 after a way of -0.3 was at 2.2, so it fell in; one that was already below passes in front.
  const bool fellIn = moveable.GetPosition().Y - way.Y > m_PondDriver->GetWaterLine();
  if (!fellIn && !m_Aimed.Contains(moveable)) return;
  auto* piece = moveable.GetComponentInParents<Pieces::IPiece>();
  if (FloatDriver* sockets = m_PondDriver->GetSocketDriver(); sockets && piece)
    sockets->TemporarilySocketPiece(*piece);
}

}  // namespace KippoPlayset::Spots::Water

ENGINE_CLASS(KippoPlayset::Spots::Water::AttachToPond)
