/*
 * Runs the platform of a socket through a wait, a lift and a sinking, then stashes the piece on it
 * and goes on with the rest of the stack. The attach event chooses the piece and sets one clock to
 * 0; both the platform's target and the moment of stashing follow from that clock, so rewinding it
 * restarts the whole motion. The platform is never put on its target but is pulled there by a
 * spring, so forces from landing pieces mix with the motion. Detaching clears the piece and the
 * clock.
 */
#include "playset/scene/trash/SwallowingSlot.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "playset/core/inventory/PieceManager.h"
#include "playset/core/snapping/SocketSnapper.h"
#include "playset/core/spots/SpotManager.h"
#include "utils/math/Easing.h"

using namespace Engine;

namespace KippoPlayset::Spots {

using namespace KippoPlayset::Sockets;

void SwallowingSlot::Declare(ClassBuilder& c) {
  c.Field("Mass", &SwallowingSlot::m_Mass);
  c.Field("SpringStiffness", &SwallowingSlot::m_SpringStiffness);
  c.Field("SpringDamping", &SwallowingSlot::m_SpringDamping);
  c.Field("Delay", &SwallowingSlot::m_Delay);
  c.Field("AnticipationTime", &SwallowingSlot::m_AnticipationTime);
  c.Field("AnticipationDistance", &SwallowingSlot::m_AnticipationDistance);
  c.Field("PrincipalTime", &SwallowingSlot::m_PrincipalTime);
  c.Field("RecoveryTime", &SwallowingSlot::m_RecoveryTime);
  c.Field("Stretchable", &SwallowingSlot::m_Stretchable);
  c.Field("StretchResponse", &SwallowingSlot::m_StretchResponse);
  c.Field("StretchLimit", &SwallowingSlot::m_StretchLimit);
  c.Field("TeeterResponse", &SwallowingSlot::m_TeeterResponse);
}

void SwallowingSlot::OnEnable() {
  RegisterWith(SpotManager::GetInstance());
  Subscribe<&SnappingForce::OnForceAt, &SwallowingSlot::OnForceAt>(m_SnappingForce);
  Subscribe<&Socket::OnDidAttach, &SwallowingSlot::OnAttach>(GetSocket());
  Subscribe<&Socket::OnDidDetach, &SwallowingSlot::OnDetach>(GetSocket());
}

void SwallowingSlot::OnStart() {
  // The target is always counted from this place, and a detach returns the platform to it.
  m_StartPosition = GetPlatform().GetLocalPosition();
  if (!m_Stretchable) m_Stretchable = GetComponentInChildren<Core::Stretchable>();
}

void SwallowingSlot::OnAttach(Socket&, ISocketable& arrival) {
  auto* piece = As<Pieces::IPiece>(arrival);
  // A piece that is not taken leaves m_Piece alone, so the clock stands still and the platform
  // just springs about its start.
  if (!piece || !Takes(*piece)) return;
  m_Piece = piece;
  m_Time = 0;
}

void SwallowingSlot::OnDetach(Socket&, ISocketable&) {
  GetPlatform().SetLocalPosition(m_StartPosition);
  m_Piece = nullptr;
  m_Time = 0;
}

void SwallowingSlot::OnForceAt(Vector2 force, Vector2) {
  // Only the upright part counts: a force of -2 on the default mass of 4 adds -0.5 to the
  // velocity.
  GetPlatform().SetVelocity(GetPlatform().GetVelocity() + Vector2(0, force.Y) / m_Mass);
}

void SwallowingSlot::UpdateTimer() {
  if (m_Piece) m_Time += Engine::Time::GetFixedStep();
}

// With the defaults and a piece 1 high, the target starts to rise at 0.4 s, is 0.25 up at 0.6 s,
// and is 1 below the start at 0.95 s, since the way down covers the lift as well. There it stays
// during the recovery.
Vector2 SwallowingSlot::CalculateTarget() const {
  if (!m_Piece) return m_StartPosition;
  auto ease = [&](float distance, float begin, float duration) {
    // A phase without a duration becomes a jump just after its beginning, which avoids a division
    // by zero.
    float t = duration > 0 ? Clamp01((m_Time - begin) / duration) : m_Time > begin;
    return KippoEasing::Sine::EaseInOut(0, distance, t);
  };
  // The piece's own socket marks its top, where the next one stands. Without one the height is 0,
  // and the platform only sinks back to its start.
  const Socket* top = m_Piece->GetSocket();
  float height = top ? top->GetPosition().Y - m_Piece->GetMoveable()->GetPosition().Y : 0;
  float up = ease(m_AnticipationDistance, m_Delay, m_AnticipationTime);
  float down = ease(m_AnticipationDistance + height, m_Delay + m_AnticipationTime, m_PrincipalTime);
  return m_StartPosition + Vector2(0, up - down);
}

void SwallowingSlot::UpdatePlatform() {
  Core::Moveable& platform = GetPlatform();
  Vector2 target = CalculateTarget();
  Vector2 pull = (target - platform.GetLocalPosition()) * m_SpringStiffness / m_Mass;
  platform.SetLocalVelocity(platform.GetLocalVelocity() * (1 - m_SpringDamping) + pull);
  platform.ApplyVelocity();

  // A lag of 0.5 would stretch by 0.3 at the default response, so the default limit holds it at
  // 0.25.
  if (m_Stretchable)
    m_Stretchable->SetStretchDistance(
        ((platform.GetLocalPosition() - target) * m_StretchResponse).ClampedToLength(m_StretchLimit).Y);
  if (m_Piece) {
    // The side depends on whether the count is even, so it changes when the stack loses one piece.
    float side = GetSocket().GetNestedChildCount() % 2 == 0 ? 1 : -1;
    Core::Moveable::TriggerAccelerationEvent(
        &platform, {side * m_TeeterResponse * std::abs(platform.GetVelocity().Y), 0});
  }
}

void SwallowingSlot::SwallowIfDue() {
  Pieces::IPiece* piece = m_Piece.Get();
  if (!piece || m_Time <= m_Delay + m_AnticipationTime + m_PrincipalTime + m_RecoveryTime) return;
  Socket* top = piece->GetSocket();
  ISocketable* next = top ? top->GetFirstContent() : nullptr;
  // The rest of the stack comes off first, so that it is not on the piece when that is stashed.
  if (next) top->Detach(next);

  if (!Ask<&Pieces::PieceManager::StashPiece>(Pieces::PieceManager::GetInstance(), piece)) {
    // From now on Takes says no to this piece, so attaching it again does not start the clock. The
    // rest goes back on top of it.
    m_Refused.Add(*piece);
    m_Piece = nullptr;
    if (next) top->Attach(next);
    return;
  }
  OnSwallowed(*piece);
  if (!next) return;
  // Must come before the attach, while the next piece still hangs at its old height.
  MeetPiece(GetSocket(), *next);
  GetSocket().Attach(next);
  // Must come after the attach, because OnAttach sets the clock to 0. With the defaults the next
  // piece is due after 0.7 s instead of 1.1 s.
  m_Time = m_Delay;
}

void MeetPiece(Socket& socket, ISocketable& piece) {
  const SocketSnapper* snapper = SocketSnapper::FindInstance(&socket);
  // Without a snapper for this socket, or a fitting anchor on the piece, the height of the piece's
  // Moveable is used.
  const Core::AlignableAnchor* anchor =
      snapper ? Core::AlignableUtil::GetAnchor(piece, snapper->GetAnchorType()) : nullptr;
  float height = (anchor ? anchor->GetPosition() : piece.GetMoveable()->GetPosition()).Y;
  if (auto* moveable = socket.GetComponent<Core::Moveable>())
    moveable->SetPosition({moveable->GetPosition().X, height});
}

}  // namespace KippoPlayset::Spots
