/*
 * When the piece attaches to a seat, adds an angle to the rest angle of the tail's spring and
 * scales its rotation limit; any detach takes both back. The changes are relative to what the
 * spring has at that moment, so m_IsRaised makes sure that they alternate.
 */
#include "playset/characters/reactions/RaiseSittingTail.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

void RaiseSittingTail::Declare(ClassBuilder& c) {
  c.Field("RaiseAngle", &RaiseSittingTail::m_RaiseAngle);
  c.Field("RangeScale", &RaiseSittingTail::m_RangeScale);
  c.Field("Piece", &RaiseSittingTail::m_Piece);
  c.Field("RotationSpring", &RaiseSittingTail::m_RotationSpring);
}

void RaiseSittingTail::OnEnable() {
  using Sockets::Socketable;
  Socketable* socketable = Sockets::SocketableUtil::GetSocketable(m_Piece);
  Subscribe<&Socketable::OnDidAttach, &RaiseSittingTail::OnDidAttach>(socketable);
  Subscribe<&Socketable::OnDidDetach, &RaiseSittingTail::Lower>(socketable);
}

void RaiseSittingTail::OnDidAttach(Sockets::Socket& socket, Sockets::Socketable&) {
  if (SnapsBy<Core::ButtAnchor>(socket)) SetRaised(true);
}

void RaiseSittingTail::SetRaised(bool isRaised) {
  // A detach from standing room calls Lower too, though nothing was raised; without this check it
  // would push the tail below its rest angle.
  if (!m_RotationSpring || isRaised == m_IsRaised) return;
  m_IsRaised = isRaised;
  Core::RotationSpring& spring = *m_RotationSpring;
  float scale = m_RangeScale == 0 ? 1 : m_RangeScale;
  // With a raise of 30 and a scale of 0.5, a rest angle of 10 and a limit of 40 become 40 and 20,
  // and lowering brings back 10 and 40.
  spring.SetRestAngle(spring.GetRestAngle() + (isRaised ? m_RaiseAngle : -m_RaiseAngle));
  spring.SetRotationLimit(spring.GetRotationLimit() * (isRaised ? scale : 1 / scale));
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::RaiseSittingTail)
