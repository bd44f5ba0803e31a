#include "playset/scene/water/AttachToPond.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Spots::Water {

using namespace KippoPlayset::Sockets;

void AttachToPond::Declare(ClassBuilder& c) {
  SocketPart::Declare(c);
  c.Field("PassThroughSocket", &AttachToPond::m_PassThroughSocket);
  c.Field("PondDriver", &AttachToPond::m_PondDriver);
}

void AttachToPond::OnEnable() { Subscribe<&Socket::OnWillDetach, &AttachToPond::OnWillDetach>(GetSocket()); }

void AttachToPond::OnWillDetach(Socket&, ISocketable& piece) {
  Subscribe<&Core::Moveable::OnDidMove, &AttachToPond::OnMove>(piece.GetMoveable());
  Subscribe<&Socketable::OnWillAttach, &AttachToPond::OnWillAttach>(piece.GetSocketable());
}

void AttachToPond::OnWillAttach(Socket& socket, Socketable& piece) {
  if (m_PassThroughSocket == &socket) return;
  Unsubscribe<&Core::Moveable::OnDidMove, &AttachToPond::OnMove>(piece.GetMoveable());
  Unsubscribe<&Socketable::OnWillAttach, &AttachToPond::OnWillAttach>(piece);
}

void AttachToPond::OnMove(Core::Moveable& moveable, Vector2) {
  // One that was stashed on the way is moved by whoever gets it next.
  if (!m_PondDriver || !moveable.GetSceneObject().IsActive() || !m_PondDriver->IsInWater(moveable)) return;
  auto* piece = moveable.GetComponentInParents<Pieces::IPiece>();
  if (FloatDriver* sockets = m_PondDriver->GetSocketDriver(); sockets && piece)
    sockets->TemporarilySocketPiece(*piece);
}

}  // namespace KippoPlayset::Spots::Water

ENGINE_CLASS(KippoPlayset::Spots::Water::AttachToPond)
