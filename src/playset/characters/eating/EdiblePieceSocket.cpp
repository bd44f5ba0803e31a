/*
 * Serves one meal for each SetEater. That call stores the eater and listens to the socket; the
 * attachment that follows ends the listening, feeds the eater, moves a rider off the food and
 * stashes the food.
 */
#include "playset/characters/eating/EdiblePieceSocket.h"

#include "engine/core/Fields.h"
#include "playset/core/inventory/PieceManager.h"

using namespace Engine;

namespace KippoPlayset::Sockets {

void EdiblePieceSocket::Declare(ClassBuilder& c) {
  c.Field("DetachedPieceSocket", &EdiblePieceSocket::m_DetachedPieceSocket);
  c.Field("Eater", &EdiblePieceSocket::m_Eater);
  c.Field("Socket", &EdiblePieceSocket::m_Socket);
}

void EdiblePieceSocket::SetEater(Eating::IEater* eater) {
  m_Eater = eater;
  Subscribe<&Socket::OnDidAttach, &EdiblePieceSocket::OnDidAttach>(m_Socket);
}

void EdiblePieceSocket::OnDidAttach(Socket&, ISocketable& piece) {
  Unsubscribe<&Socket::OnDidAttach, &EdiblePieceSocket::OnDidAttach>(m_Socket);
  auto* edible = As<Eating::IEdible>(piece);
  // Without an eater, or with a piece that is no food, the piece stays attached and is not
  // stashed.
  if (!m_Eater || !edible) return;
  m_Eater->Eat(*edible);
  // The rider has to leave before the food is stashed. It keeps the food's velocity.
  if (ISocketable* rider = Ask<&Socket::GetFirstContent>(SocketUtil::GetSocket(piece));
      rider && m_DetachedPieceSocket) {
    rider->GetMoveable()->SetVelocity(piece.GetMoveable()->GetVelocity());
    m_DetachedPieceSocket->Attach(rider);
  }
  if (auto* manager = Pieces::PieceManager::GetInstance()) manager->StashPiece(As<Pieces::IPiece>(piece));
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::EdiblePieceSocket)
