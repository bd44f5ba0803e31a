/*
 * Aligns an anchor of an arriving piece with the position of its socket. OnContentAdded runs in
 * the middle of Socket::Attach, when the piece is already the socket's child but no OnDidAttach
 * has been raised. AttachFromBelow chooses where the piece starts and then attaches it.
 */
#include "playset/core/snapping/SocketSnapper.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoPlayset::Sockets {

void SocketSnapper::Declare(ClassBuilder& c) {
  SocketPart::Declare(c);
  c.Field("AnchorType", &SocketSnapper::m_AnchorType);
}

void SocketSnapper::OnEnable() {
  Subscribe<&Socket::OnContentAdded, &SocketSnapper::OnContentAdded>(GetSocket());
}

void SocketSnapper::SnapAnchorToPoint(Core::Alignable* alignable, const ClassInfo* kind, Vector2 point) {
  if (alignable) alignable->AlignAnchorWithPoint(alignable->GetAnchor(kind), point);
}

void SocketSnapper::AttachFromBelow(Socket& socket, ISocketable& piece) {
  if (SocketSnapper* snapper = FindInstance(&socket))
    SnapAnchorToPoint(Core::AlignableUtil::GetAlignable(piece), snapper->GetAnchorType(),
                      socket.GetPosition() - Engine::Vector2(0, 1));
  // Comes after the placing: an enabled snapper snaps the piece up during this call, and its
  // OnWillSnap listeners still find it one unit low.
  socket.Attach(&piece);
}

void SocketSnapper::OnContentAdded(Socket& socket, ISocketable& piece) {
  Core::Alignable* alignable = Core::AlignableUtil::GetAlignable(piece);
  if (!alignable) return;
  OnWillSnap.Raise(*this, piece);
  Core::Moveable& moveable = *piece.GetSocketable()->GetMoveable();
  // As the socket's child, this turns it like the socket.
  moveable.GetTransform().SetLocalAngles({});
  // Follows the turn, which could swing the anchor off the point.
  SnapAnchorToPoint(alignable, GetAnchorType(), socket.GetPosition());
  moveable.SetVelocity({});
  OnDidSnap.Raise(*this, piece);
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::SocketSnapper)
