#include "playset/characters/eating/SetDownFoodAcceptor.h"

#include "engine/core/Fields.h"
#include "engine/drawing/Camera.h"
#include "playset/core/flooring/IFloorable.h"
#include "playset/core/pieces/IEdible.h"
#include "touch/CameraUtils.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

using Sockets::Socket;

// How far a finger slips to each side, in millimetres.
constexpr float Slip = 2;

void SetDownFoodAcceptor::Declare(ClassBuilder& c) {
  PieceAcceptor::Declare(c);
  c.Field("DistanceLimit", &SetDownFoodAcceptor::m_DistanceLimit);
}

Socket* SetDownFoodAcceptor::GetAcceptingSocket(Sockets::ISocketable& piece) {
  if (!Eating::EdibleUtil::IsEdible(piece)) return nullptr;
  if (Flooring::FloorSegment* floor = Flooring::FloorableUtil::GetFloorSegment(piece))
    return IsBelowMouth(piece.GetMoveable()->GetPosition()) ? nullptr : floor->GetSocket();
  Socket* nearest = m_Snapping->GetAcceptingSocket(piece);
  const bool isNear =
      nearest && m_Snapping->CalculateSqrDistance(*nearest, piece) <= m_DistanceLimit * m_DistanceLimit;
  return isNear ? nearest : nullptr;
}

bool SetDownFoodAcceptor::IsBelowMouth(Vector2 position) const {
  const Camera* camera = Camera::GetMain();
  if (!camera || !m_EaterMap) return false;
  const Vector2 slip(KippoTouch::CameraUtils::MillimetresToWorld(Slip, GetTransform(), *camera), 0);
  return !m_EaterMap->GetEaters(position - slip, position + slip).empty();
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::SetDownFoodAcceptor)
