/*
 * Turns the pull of the finger into a velocity for each held piece, trims it at the boundary and
 * at the floor, and only then moves the piece. The grab offset decays and the floorer runs after
 * the move, so the floorer sees the new position.
 */
#include "playset/core/carrying/PieceDragger.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Sockets {

void PieceDragger::Declare(ClassBuilder& c) {
  SocketDriver::Declare(c);
  c.Field("Confiner", &PieceDragger::m_Confiner);
  c.Field("Dragger", &PieceDragger::m_Dragger);
  c.Field("Floorer", &PieceDragger::m_Floorer);
}

void PieceDragger::UpdateDriver() {
  if (!m_Confiner || !m_Dragger || !m_Floorer || !GetSocket()) {
    // Any of the four may be null here, so the name is read only after a check.
    auto name = [](const Component* part) { return part ? part->GetName().c_str() : "null"; };
    return Log::Message(this, "{0} {1} {2} {3}", name(m_Confiner.Get()), name(m_Dragger.Get()),
                        name(m_Floorer.Get()), name(GetSocket()));
  }
  Panning::Confiner::Boundary boundary = m_Confiner->CalculateBoundary(0);
  GetSocket()->ForEachContent([&](ISocketable& piece) { Drag(piece, boundary); });
}

void PieceDragger::Drag(ISocketable& piece, Panning::Confiner::Boundary boundary) {
  Core::Moveable& moveable = *piece.GetSocketable()->GetMoveable();
  auto* draggable = As<Core::IDraggable>(piece);
  Vector2 velocity = Core::Dragger::CalculateDragVelocity(draggable, m_Dragger->GetStiffness());

  float x = moveable.GetPosition().X, next = x + velocity.X;
  // Cuts the step to end on the edge: from x = 9 with a speed of 3 and a maximum of 10, the excess
  // of 2 goes and 1 is left.
  velocity.X += std::max(0.0f, boundary.Min - next) + std::min(boundary.Max - next, 0.0f);
  if (Flooring::FloorSegment* floor = Flooring::FloorableUtil::GetFloorSegment(piece)) {
    Vector2 normal = floor->GetFloorAt(x).Normal;
    // Takes away only the part that points into the floor. With a normal of (0, 1), a velocity of
    // (2, -3) becomes (2, 0), while an upward pull is kept and can lift the piece.
    velocity -= normal * std::min(Vector2::Dot(velocity, normal), 0.0f);
  }

  moveable.SetVelocity(velocity);
  moveable.ApplyVelocity();
  m_Dragger->DecayGrabOffset(draggable);
  m_Floorer->ApplyFloorer(As<Flooring::IFloorable>(piece));
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::PieceDragger)
