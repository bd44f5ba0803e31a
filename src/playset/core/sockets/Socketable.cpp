/*
 * Finds the lowest piece of a stack by recursion, and takes a destroyed piece out of its socket's
 * contents and nested totals.
 */
#include "playset/core/sockets/Socketable.h"

#include "playset/core/sockets/Socket.h"

namespace KippoPlayset::Sockets {

Socketable& Socketable::GetRoot() {
  Socketable* below = m_Socket ? m_Socket->GetSocketable() : nullptr;
  return below ? below->GetRoot() : *this;
}

void Socketable::OnDestroy() {
  // Not Detach, which would also reparent the dying object and touch its layer.
  if (m_Socket && m_Piece) m_Socket->RemoveContent(*m_Piece);
  m_Socket = nullptr;
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::Socketable)
