/*
 * Slows each piece, holds it within the boundary and then moves it, in that order, because the
 * confiner judges the next step by the velocity that is about to be applied.
 */
#include "playset/core/carrying/FlooredPieceDriver.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Sockets {

void FlooredPieceDriver::Declare(ClassBuilder& c) {
  SocketDriver::Declare(c);
  c.Field("Confiner", &FlooredPieceDriver::m_Confiner);
  c.Field("BoundaryBounciness", &FlooredPieceDriver::m_BoundaryBounciness);
  c.Field("Friction", &FlooredPieceDriver::m_Friction);
}

void FlooredPieceDriver::UpdateDriver() {
  if (!m_Confiner || !GetSocket()) return;
  // Without a parallax transform above it, the floor counts as depth 0.
  Panning::Confiner::Boundary boundary =
      m_Confiner->CalculateBoundary(m_ParallaxTransform ? m_ParallaxTransform->GetParallaxDepth() : 0);
  GetSocket()->ForEachContent([&](ISocketable& piece) {
    Core::Moveable& moveable = *piece.GetSocketable()->GetMoveable();
    // At a friction of 0.1 a speed of 1 moves the piece by 0.9, 0.81 and so on, 9 in all, which is
    // what GetSlideLength gives. Changing this step means changing that formula.
    Vector2 velocity = moveable.GetVelocity() * (1 - m_Friction);
    moveable.SetVelocity(velocity.IsNearZero() ? Vector2() : velocity);
    Panning::Confiner::ApplyConfiner(&piece, boundary.Min, boundary.Max, m_BoundaryBounciness);
    // Most pieces are at rest, and then their transforms stay cached.
    if (moveable.GetLocalVelocity() != Vector2()) moveable.ApplyVelocity();
  });
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::FlooredPieceDriver)
