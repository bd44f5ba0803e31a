/*
 * Keeps a socket's contents, the scene tree, the layers and the nested totals in step. Attach and
 * Detach run in fixed phases: "will" events, the change itself, "did" events, with the piece's own
 * link to its socket switched between the first two "will" events. Attach begins by calling Detach
 * on the old socket. Walks down a stack go from a socket to its owner, and on to the socket that
 * holds that owner.
 */
#include "playset/core/sockets/Socket.h"

#include "engine/scene/Transform.h"
#include "playset/core/sockets/ISocket.h"

using namespace Engine;

namespace KippoPlayset::Sockets {
namespace {

// The local values are set after SetParent because they count relative to the new parent. With a
// null parent the piece ends unturned and at scale 1 in the scene.
void Reparent(Socketable& socketable, SceneObject* parent) {
  socketable.GetMoveable()->SetParent(parent);
  socketable.GetTransform().SetLocalScale(Vector3::One());
  socketable.GetTransform().SetLocalAngles({});
}

}  // namespace

void Socket::Attach(ISocketable* piece) {
  Socketable* socketable = SocketableUtil::GetSocketable(piece);
  if (!socketable || Contains(piece)) return;
  // A piece inside its own stack would close a ring, and the walks along GetParentSocket would
  // never end.
  if (GetSceneObject().IsBelow(socketable->GetSceneObject()))
    return Log::Error(this, "\"{0}\" cannot be put into a socket that it carries.", socketable->GetName());
  if (Socket* old = socketable->GetSocket()) old->Detach(piece);
  // A listener has taken it elsewhere, and it must not be in two places.
  if (socketable->GetSocket()) return;

  socketable->OnWillAttach.Raise(*this, *socketable);
  socketable->m_Socket = this;
  socketable->m_Piece = piece;
  Raise(&Socket::OnWillAttach, &Socket::OnWillAttachInChildren, *piece);

  // From here Contains is true. GetSocket has named this socket since before its OnWillAttach, so
  // listeners of that event see the one without the other.
  AddContent(*piece);
  Reparent(*socketable, &GetSceneObject());
  m_Layer->Add(*socketable->GetLayer());
  OnContentAdded.Raise(*this, *piece);

  socketable->OnDidAttach.Raise(*this, *socketable);
  Raise(&Socket::OnDidAttach, &Socket::OnDidAttachInChildren, *piece);
}

void Socket::Detach(ISocketable* piece) {
  Socketable* socketable = SocketableUtil::GetSocketable(piece);
  // GetSocket alone is not enough: during this socket's OnWillAttach it is set already, but the
  // piece is not in the contents yet, and a Detach from there does nothing.
  if (!socketable || socketable->GetSocket() != this || !Contains(piece)) return;

  socketable->OnWillDetach.Raise(*this, *socketable);
  socketable->m_Socket = nullptr;
  Raise(&Socket::OnWillDetach, &Socket::OnWillDetachInChildren, *piece);

  RemoveContent(*piece);
  Reparent(*socketable, nullptr);
  m_Layer->Remove(*socketable->GetLayer());

  socketable->OnDidDetach.Raise(*this, *socketable);
  Raise(&Socket::OnDidDetach, &Socket::OnDidDetachInChildren, *piece);
}

void Socket::Raise(PieceEvent Socket::* own, PieceEvent Socket::* inChildren, ISocketable& piece) {
  (this->*own).Raise(*this, piece);
  for (Socket* socket = this; socket; socket = socket->GetParentSocket())
    (socket->*inChildren).Raise(*this, piece);
}

void Socket::AddContent(ISocketable& piece) {
  m_Contents.push_back(&piece);
  CountNested(piece, 1);
}

void Socket::RemoveContent(ISocketable& piece) {
  // Erased before counting, so that CountNested can see that the socket is now empty. A piece that
  // is not here changes no totals.
  if (std::erase(m_Contents, &piece)) CountNested(piece, -1);
}

// Adds or takes off a piece with all it carries, here and in each socket below. A piece of mass 2
// that carries three pieces of mass 5 together changes the count by 4 and the mass by 7. The mass
// is read anew on removal, so it has to be the same as on arrival for the totals to return to
// their old values.
void Socket::CountNested(ISocketable& piece, int sign) {
  int count = 1 + SocketUtil::GetNestedChildCount(piece);
  float mass = piece.GetMass() + SocketUtil::GetNestedChildMass(piece);
  for (Socket* socket = this; socket; socket = socket->GetParentSocket()) {
    socket->m_NestedChildCount += sign * count;
    // Rounding must not leave an empty seat with a weight.
    socket->m_NestedChildMass =
        socket->IsEmpty() ? 0 : socket->m_NestedChildMass + static_cast<float>(sign) * mass;
  }
}

bool Socket::Contains(const ISocketable* piece) const {
  return piece && std::find(m_Contents.begin(), m_Contents.end(), piece) != m_Contents.end();
}

// Leaves out references whose piece is gone, so the result can be shorter than GetCount.
std::vector<ISocketable*> Socket::GetContents() const {
  std::vector<ISocketable*> contents;
  for (const Ref<ISocketable>& piece : m_Contents)
    if (piece) contents.push_back(piece.Get());
  return contents;
}

ISocket* Socket::GetOwner() const {
  // Only a hit is cached; after a miss the next call searches again. The owner must point back to
  // this socket, or a socket without an owner of its own would claim one further up that owns
  // another.
  if (!m_Owner)
    if (ISocket* nearest = GetComponentInParents<ISocket>(); nearest && nearest->GetSocket() == this)
      m_Owner = nearest;
  return m_Owner.Get();
}

Socketable* Socket::GetSocketable() const { return SocketableUtil::GetSocketable(GetOwner()); }

// Not cached, so that it is also right for a piece that has changed hands while it was inactive.
Socket* Socket::GetParentSocket() const { return SocketableUtil::GetHolder(GetOwner()); }

// Ends at the first socket that has no owner, or whose owner is not held by a socket.
Socket& Socket::GetRootSocket() {
  Socket* parent = GetParentSocket();
  return parent ? parent->GetRootSocket() : *this;
}

Socket* Socket::GetChildSocket() const { return SocketUtil::GetSocket(GetFirstContent()); }

Vector2 Socket::GetPosition() const { return GetTransform().GetPosition().XY(); }

// X speaks for Y too, as SetScale gives both the same value.
float Socket::GetScale() const { return GetTransform().GetLocalScale().X; }

void Socket::SetScale(float scale) {
  scale = std::max(MinScale, scale);
  GetTransform().SetLocalScale({scale, scale, 1});
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::Socket)
