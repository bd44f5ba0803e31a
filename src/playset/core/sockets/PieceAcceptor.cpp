/*
 * Registers an acceptor when it is enabled; the manager is given the priority at that moment, so a
 * later change waits for the next registration.
 */
#include "playset/core/sockets/PieceAcceptor.h"

#include "engine/core/Fields.h"
#include "playset/core/sockets/SocketManager.h"

using namespace Engine;

namespace KippoPlayset::Sockets {

void PieceAcceptor::Declare(ClassBuilder& c) {
  c.Field("AcceptorPriority", &PieceAcceptor::m_AcceptorPriority);
}

void PieceAcceptor::OnEnable() { RegisterWith(SocketManager::GetInstance()); }

}  // namespace KippoPlayset::Sockets
