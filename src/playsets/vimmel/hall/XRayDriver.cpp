/*
 * Follows attachments and detachments anywhere in the gate's stack. Those at the gate's own socket
 * advance the toggle; at any depth the pieces concerned get the gate's sorting offset, or lose it
 * on leaving.
 */
#include "playsets/vimmel/hall/XRayDriver.h"

#include "engine/core/Fields.h"
#include "playset/core/sockets/ISocket.h"

using namespace Engine;

namespace Vimmel::Spots {

using namespace KippoPlayset::Sockets;

namespace {

void UpdateSortOrder(ISocketable* piece, int offset) {
  // Pieces without an offset component are passed over, and the walk goes on above them.
  for (; piece; piece = Ask<&Socket::GetFirstContent>(SocketUtil::GetSocket(piece)))
    if (auto* order = piece->GetSocketable()->GetComponent<Rendering::SortOrderOffset>())
      order->SetOffset(offset);
}

}  // namespace

void XRayDriver::Declare(ClassBuilder& c) {
  c.Field("Toggle", &XRayDriver::m_Toggle);
  c.Field("Socket", &XRayDriver::m_Socket);
  c.Field("SortOrderOffset", &XRayDriver::m_SortOrderOffset);
}

void XRayDriver::OnEnable() {
  Subscribe<&Socket::OnDidAttachInChildren, &XRayDriver::OnAttachInChildren>(m_Socket);
  Subscribe<&Socket::OnDidDetachInChildren, &XRayDriver::OnDetachInChildren>(m_Socket);
}

void XRayDriver::OnAttachInChildren(Socket& socket, ISocketable& piece) {
  // Pieces put on others higher up must not advance it.
  if (m_Socket == &socket) m_Toggle->ToggleNext();
  // An earlier listener may have cut it off a stack that grew too high.
  if (socket.Contains(&piece)) UpdateSortOrder(&piece, m_SortOrderOffset->GetOffset());
}

void XRayDriver::OnDetachInChildren(Socket& socket, ISocketable& piece) {
  if (m_Socket == &socket) m_Toggle->ToggleNext();
  // Covers what the piece carries away as well; 0 restores the original orders.
  UpdateSortOrder(&piece, 0);
}

}  // namespace Vimmel::Spots

ENGINE_CLASS(Vimmel::Spots::XRayDriver)
