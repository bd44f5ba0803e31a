/*
 * Turns the socket to the angle of the dock whenever the anchor on its object has been applied,
 * and recomputes the part's length and masses whenever something attaches or detaches anywhere in
 * the stack. Each result comes from the unladen values and the current count, so nothing builds up
 * over many changes.
 */
#include "playset/characters/reactions/RiggedSocket.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

void RiggedSocket::Declare(ClassBuilder& c) {
  SocketPart::Declare(c);
  c.Field("Rotatable", &RiggedSocket::m_Rotatable);
  c.Field("Stretchable", &RiggedSocket::m_Stretchable);
  c.Field("RotatableLength", &RiggedSocket::m_RotatableLength);
  c.Field("RotatableMass", &RiggedSocket::m_RotatableMass);
  c.Field("StretchableMass", &RiggedSocket::m_StretchableMass);
}

void RiggedSocket::OnEnable() {
  Sockets::Socket* socket = GetSocket();
  // Without a socket nothing is subscribed, which is why the handlers can use GetSocket unchecked.
  if (!socket) return;
  Subscribe<&Rigs::IAnchor::OnDidApplyAnchor, &RiggedSocket::OnAnchor>(socket->GetComponent<Rigs::IAnchor>());
  Subscribe<&Sockets::Socket::OnDidAttachInChildren, &RiggedSocket::OnContentChange>(socket);
  Subscribe<&Sockets::Socket::OnDidDetachInChildren, &RiggedSocket::OnContentChange>(socket);
}

void RiggedSocket::OnAnchor(Rigs::IAnchor& anchor) {
  if (const Rigs::IDock* dock = anchor.GetDock())
    GetSocket()->GetTransform().SetAngle(dock->GetDockTransform().GetAngle());
}

void RiggedSocket::OnContentChange() {
  auto count = float(GetSocket()->GetNestedChildCount());
  if (m_Rotatable) {
    // The unladen values must be read before the first set below, or a laden length would become
    // the base of later ones. A value set as a field is kept.
    if (m_RotatableLength == 0) m_RotatableLength = m_Rotatable->GetLocalLength();
    if (m_RotatableMass == 0) m_RotatableMass = m_Rotatable->GetMass();
    // The factor is 1 for no piece or one, 1.875 for two and about 1.96 for three, and stays below
    // 2. The max avoids a division by zero.
    m_Rotatable->SetLocalLength(m_RotatableLength * (2 - 1 / std::max(count * count * count, 1.0f)));
    // The part counts as one load itself: two pieces make it three times as heavy.
    m_Rotatable->SetMass(m_RotatableMass * (count + 1));
  }
  if (m_Stretchable) {
    if (m_StretchableMass == 0) m_StretchableMass = m_Stretchable->GetMass();
    m_Stretchable->SetMass(m_StretchableMass * (count + 1));
  }
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::RiggedSocket)
