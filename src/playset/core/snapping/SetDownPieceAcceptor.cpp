/*
 * Offers a spot only when the piece is within Reach of it. With m_Air set, the ground is the only
 * thing on offer and sockets are not looked at; without it, the SnappingPieceAcceptor picks a
 * socket and this class checks how near it is.
 */
#include "playset/core/snapping/SetDownPieceAcceptor.h"

#include "engine/core/Fields.h"
#include "playset/core/flooring/IFloorable.h"
#include "playset/core/grabbing/IGrabbable.h"

using namespace Engine;

namespace KippoPlayset::Sockets {

// How near that is, in scene units.
static constexpr float Reach = 0.7f;

void SetDownPieceAcceptor::Declare(ClassBuilder& c) {
  PieceAcceptor::Declare(c);
  c.Field("Air", &SetDownPieceAcceptor::m_Air);
}

Socket* SetDownPieceAcceptor::GetAcceptingSocket(ISocketable& piece) {
  if (m_Air) return IsJustAboveGround(piece) ? m_Air->GetComponent<Socket>() : nullptr;
  Socket* nearest = m_Snapping->GetAcceptingSocket(piece);
  if (!nearest) return nullptr;
  const std::optional<Vector2> finger = Core::GrabbableUtil::GetReleasePoint(piece);
  const float fromFoot = m_Snapping->CalculateSqrDistance(*nearest, piece);
  const float fromFinger = finger ? (*finger - nearest->GetPosition()).LengthSquared() : INFINITY;
  // The nearer of foot and finger decides, in squares: a foot 0.8 away (0.64) fails against 0.49,
  // but a finger 0.5 away (0.25) passes.
  return std::min(fromFoot, fromFinger) <= Reach * Reach ? nearest : nullptr;
}

bool SetDownPieceAcceptor::IsJustAboveGround(const ISocketable& piece) const {
  const Flooring::Floorable* floorable = Flooring::FloorableUtil::GetFloorable(piece);
  const Core::FootAnchor* foot = floorable ? floorable->GetFootAnchor() : nullptr;
  // A piece that already has a floor is not above the ground but on it.
  if (!foot || floorable->GetCurrentFloor() || !m_Air->GetFloor()) return false;
  const Vector2 position = foot->GetPosition();
  // Looks for a floor from the foot down to Reach below it.
  return m_Air->GetFloor()->GetFloorBetween(position, position - Vector2(0, Reach)).Floor;
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::SetDownPieceAcceptor)
