/*
 * Runs each piece of the socket through the same steps in every update: confine, drop, brake when
 * out of sight, and floor. The steps share the piece's moveable, whose velocity one leaves for the
 * next. Nothing runs until the confiner, dropper, floorer and socket are all there.
 */
#include "playset/core/carrying/DroppedPieceDriver.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Sockets {

void DroppedPieceDriver::Declare(ClassBuilder& c) {
  SocketDriver::Declare(c);
  c.Field("Confiner", &DroppedPieceDriver::m_Confiner);
  c.Field("Dropper", &DroppedPieceDriver::m_Dropper);
  c.Field("Floorer", &DroppedPieceDriver::m_Floorer);
  c.Field("BoundaryBounciness", &DroppedPieceDriver::m_BoundaryBounciness);
  c.Field("OffscreenFriction", &DroppedPieceDriver::m_OffscreenFriction);
  c.Field("OffscreenGravityScale", &DroppedPieceDriver::m_OffscreenGravityScale);
}

void DroppedPieceDriver::UpdateDriver() {
  if (!m_Confiner || !m_Dropper || !m_Floorer || !GetSocket()) return;
  Panning::Confiner::Boundary boundary = m_Confiner->CalculateBoundary(0);
  GetSocket()->ForEachContent([&](ISocketable& piece) {
    Panning::Confiner::ApplyConfiner(&piece, boundary.Min, boundary.Max, m_BoundaryBounciness);
    m_Dropper->ApplyDropper(&piece);
    if (m_Discarder) BrakeOffscreen(piece);
    m_Floorer->ApplyFloorer(As<Flooring::IFloorable>(piece));
  });
}

// Needs m_Discarder, which the caller checks.
void DroppedPieceDriver::BrakeOffscreen(ISocketable& piece) const {
  Core::Moveable& moveable = *piece.GetSocketable()->GetMoveable();
  Vector2 velocity = moveable.GetVelocity();
  if (m_Discarder->IsOffscreenSide(piece)) {
    // At a friction of 0.2 a sideways speed of 1 goes to 0.8, then 0.64, while the added gravity
    // pulls the piece down. A piece out at both side and top gets only this treatment.
    velocity.X *= 1 - m_OffscreenFriction;
    velocity += m_OffscreenGravityScale * m_Dropper->GetGravity();
  } else if (velocity.Y > 0 && m_Discarder->IsOffscreenTop(piece)) {
    // Only rising pieces get here, so the fall back into view is not slowed.
    velocity.Y *= 1 - m_OffscreenFriction;
  }
  moveable.SetVelocity(velocity);
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::DroppedPieceDriver)
