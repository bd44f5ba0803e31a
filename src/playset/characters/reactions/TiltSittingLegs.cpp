/*
 * Sets the rest angles of the leg springs when the piece attaches to a seat and returns them to 0
 * on any detach. The springs themselves then carry the legs there. Lock, Unlock, Hide and Show are
 * for callers from outside and leave the rest angles alone, so a lock and a tilt can overlap.
 */
#include "playset/characters/reactions/TiltSittingLegs.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

void TiltSittingLegs::Declare(ClassBuilder& c) {
  c.Field("TiltAngle", &TiltSittingLegs::m_TiltAngle);
  c.Field("Piece", &TiltSittingLegs::m_Piece);
}

void TiltSittingLegs::OnEnable() {
  using Sockets::Socketable;
  Socketable* socketable = Sockets::SocketableUtil::GetSocketable(m_Piece);
  Subscribe<&Socketable::OnDidAttach, &TiltSittingLegs::OnDidAttach>(socketable);
  Subscribe<&Socketable::OnDidDetach, &TiltSittingLegs::Untilt>(socketable);
}

void TiltSittingLegs::OnDidAttach(Sockets::Socket& socket, Sockets::Socketable& socketable) {
  // The sign comes from the side on which a leg is: with a tilt of 20, a leg at X -0.1 rests at
  // -20 and one at 0.1 at 20.
  if (!SnapsBy<Core::ButtAnchor>(socket)) return;
  // In the piece's own space, so that the legs splay outwards on a mirrored or tilted seat too.
  for (Core::RotationSpring& spring : m_Springs)
    if (const Core::Rotatable* leg = spring.GetRotatable())
      spring.SetRestAngle(Sign(socketable.GetTransform().PointFromScene(leg->GetPosition()).X) * m_TiltAngle);
}

void TiltSittingLegs::Untilt() {
  // Absolute rather than relative, so it does no harm after a socket that was no seat.
  for (Core::RotationSpring& spring : m_Springs) spring.SetRestAngle(0);
}

void TiltSittingLegs::Lock() {
  // Takes the rest angle as it is now: the splayed one on a seat, if OnDidAttach has already run,
  // and otherwise 0 after an Untilt.
  for (Core::RotationSpring& spring : m_Springs) spring.SnapToRest();
  for (Rigs::RotatingMotionReactor& reactor : m_MotionReactors) reactor.SetEnabled(false);
}

void TiltSittingLegs::Unlock() {
  for (Rigs::RotatingMotionReactor& reactor : m_MotionReactors) reactor.SetEnabled(true);
}

void TiltSittingLegs::Hide() {
  // Only the drawing stops; springs and reactors keep their state, so the legs reappear in their
  // current pose.
  for (MeshRenderer& renderer : m_Renderers) renderer.SetEnabled(false);
}

void TiltSittingLegs::Show() {
  for (MeshRenderer& renderer : m_Renderers) renderer.SetEnabled(true);
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::TiltSittingLegs)
