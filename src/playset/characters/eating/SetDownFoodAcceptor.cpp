/*
 * Decides whether food counts as set down, in a fixed order: a snapping socket that is close
 * enough, then the floor segment of the piece, then the air socket just above the floor. A mouth
 * nearby rules out the last two, but not the first.
 */
#include "playset/characters/eating/SetDownFoodAcceptor.h"

#include <algorithm>

#include "engine/core/Fields.h"
#include "playset/characters/looking/ILookTarget.h"
#include "playset/core/flooring/IFloorable.h"
#include "playset/core/pieces/IEdible.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

using Sockets::Socket;

void SetDownFoodAcceptor::Declare(ClassBuilder& c) {
  PieceAcceptor::Declare(c);
  c.Field("Air", &SetDownFoodAcceptor::m_Air);
  c.Field("DistanceLimit", &SetDownFoodAcceptor::m_DistanceLimit);
  c.Field("MouthDistance", &SetDownFoodAcceptor::m_MouthDistance);
}

Socket* SetDownFoodAcceptor::GetAcceptingSocket(Sockets::ISocketable& piece) {
  if (!Eating::EdibleUtil::IsEdible(piece)) return nullptr;
  Socket* nearest = m_Snapping->GetAcceptingSocket(piece);
  // Both sides are squared: a limit of 0.5 compares with 0.25. A socket beyond it does not end the
  // search; the floor is tried next.
  if (nearest && m_Snapping->CalculateSqrDistance(*nearest, piece) <= m_DistanceLimit * m_DistanceLimit)
    return nearest;
  Flooring::FloorSegment* floor = Flooring::FloorableUtil::GetFloorSegment(piece);
  if ((!floor && !m_Finger->IsJustAboveFloor(piece)) || IsNearMouth(piece)) return nullptr;
  return floor ? floor->GetSocket() : m_Air.Get();
}

bool SetDownFoodAcceptor::IsNearMouth(const Sockets::ISocketable& piece) const {
  const auto* target = piece.GetSocketable()->GetComponentInChildren<Looking::ILookTarget>();
  // Without a look target or a map no mouth counts as near, so the food may still be set down.
  if (!target || !m_EaterMap) return false;
  const Vector2 position = target->GetPosition(), reach(m_MouthDistance, m_MouthDistance);
  return std::ranges::any_of(m_EaterMap->GetEaters(position - reach, position + reach),
                             [&](const Ref<Eating::IEater>& eater) {
                               // Trims the corners of the square that the map was asked for. A
                               // mouth exactly at the limit is near.
                               return Vector2::Distance(eater->GetPosition(), position) <= m_MouthDistance;
                             });
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::SetDownFoodAcceptor)
