/*
 * Picks the socket for food that is let go near a mouth. GetAcceptingSocket passes what FindEater
 * returns to the EdiblePieceSocket and then asks that one for its socket, which is null without an
 * eater. The chosen eater thus waits there until a piece attaches.
 */
#include "playset/characters/eating/EdiblePieceAcceptor.h"

#include "engine/core/Fields.h"
#include "playset/characters/looking/ILookTarget.h"
#include "playset/core/grabbing/IGrabbable.h"

using namespace Engine;

namespace KippoPlayset::Sockets {

void EdiblePieceAcceptor::Declare(ClassBuilder& c) {
  PieceAcceptor::Declare(c);
  c.Field("DistanceLimit", &EdiblePieceAcceptor::m_DistanceLimit);
  c.Field("SpeedLimit", &EdiblePieceAcceptor::m_SpeedLimit);
  c.Field("EdiblePieceSocket", &EdiblePieceAcceptor::m_EdiblePieceSocket);
  c.Field("EaterMap", &EdiblePieceAcceptor::m_EaterMap);
  c.Field("BlockerMap", &EdiblePieceAcceptor::m_BlockerMap);
}

Socket* EdiblePieceAcceptor::GetAcceptingSocket(ISocketable& piece) {
  if (!m_EdiblePieceSocket) return nullptr;
  // A null result is passed on too. It replaces the eater of an earlier query, for which GetSocket
  // would otherwise still offer a socket.
  m_EdiblePieceSocket->SetEater(FindEater(piece));
  return m_EdiblePieceSocket->GetSocket();
}

Eating::IEater* EdiblePieceAcceptor::FindEater(ISocketable& piece) const {
  if (!m_EaterMap || !Eating::EdibleUtil::IsEdible(piece) || Core::GrabbableUtil::IsGrabbed(piece))
    return nullptr;
  const Socketable& food = *piece.GetSocketable();
  const auto* target = food.GetComponentInChildren<Looking::ILookTarget>();
  if (!target || piece.GetMoveable()->GetVelocity().Length() > m_SpeedLimit) return nullptr;

  Vector2 position = piece.GetMoveable()->GetPosition(), reach(m_DistanceLimit, m_DistanceLimit);
  Eating::IEater* nearest = nullptr;
  float least = INFINITY;
  // The corners of the square lie beyond the limit: at 1.2, an offset of (1, 1) is within it but
  // about 1.41 away. Hence the distance test below.
  for (const Ref<Eating::IEater>& eater : m_EaterMap->GetEaters(position - reach, position + reach)) {
    float distance = Vector2::Distance(eater->GetPosition(), target->GetPosition());
    // CanReach comes last, so that it runs only for an eater that would win. Of two at the same
    // distance the first stays.
    if (distance > m_DistanceLimit || distance >= least || !CanReach(*eater, food)) continue;
    nearest = eater.Get();
    least = distance;
  }
  return nearest;
}

bool EdiblePieceAcceptor::CanReach(const Eating::IEater& eater, const Socketable& food) const {
  // Nobody eats what they ride on.
  if (auto* mouth = As<Component>(eater); mouth && mouth->GetSceneObject().IsBelow(food.GetSceneObject()))
    return false;
  return !m_BlockerMap ||
         !m_BlockerMap->IsEaterBlocked(eater.GetPosition(),
                                       Ask<&KippoUtils::Depth::Layer::GetRank>(eater.GetMouthLayer()));
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::EdiblePieceAcceptor)
