/*
 * Turns the rotating motion reactors and part drivers at or below its object off while the piece
 * stands, and on again when it sits or leaves. Events of the floor and of the socket end in the
 * same Lock and Unlock. Neither counts its calls, so the latest event decides.
 */
#include "playset/characters/reactions/LockStandingLegs.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

void LockStandingLegs::Declare(ClassBuilder& c) { c.Field("Piece", &LockStandingLegs::m_Piece); }

void LockStandingLegs::OnEnable() {
  using Flooring::Floorable, Sockets::Socketable;
  Floorable* floorable = Flooring::FloorableUtil::GetFloorable(m_Piece);
  Subscribe<&Floorable::OnDidApplyFloor, &LockStandingLegs::Lock>(floorable);
  Subscribe<&Floorable::OnDidLeaveFloor, &LockStandingLegs::Unlock>(floorable);
  Socketable* socketable = Sockets::SocketableUtil::GetSocketable(m_Piece);
  Subscribe<&Socketable::OnDidAttach, &LockStandingLegs::OnDidAttach>(socketable);
  Subscribe<&Socketable::OnDidDetach, &LockStandingLegs::OnDidDetach>(socketable);
}

void LockStandingLegs::OnDidAttach(Sockets::Socket& socket, Sockets::Socketable&) {
  // SnapsBy compares the anchor type of the socket's snapper, so a socket with neither of these
  // two anchors leaves the legs as they are.
  if (SnapsBy<Core::FootAnchor>(socket)) Lock();
  // A piece can come to a seat without a word from its floor, as one does that was stashed from there.
  if (SnapsBy<Core::ButtAnchor>(socket)) Unlock();
}

void LockStandingLegs::OnDidDetach() {
  // A piece that is already floored when it leaves its socket keeps its legs locked, or the detach
  // would undo what the floor has just asked for.
  if (!Flooring::FloorableUtil::IsFloored(m_Piece)) Unlock();
}

void LockStandingLegs::Lock() {
  for (Rigs::RotatingMotionReactor& reactor : m_MotionReactors) {
    reactor.SetEnabled(false);
    // A spring caught in mid-swing would otherwise stay bent or swing on; the reactor may have no
    // spring.
    if (Core::RotationSpring* spring = reactor.GetSpring()) spring->SnapToRest();
  }
  for (Rigs::PartDriver& driver : m_PartDrivers) driver.SetEnabled(false);
}

void LockStandingLegs::Unlock() {
  for (Rigs::RotatingMotionReactor& reactor : m_MotionReactors) reactor.SetEnabled(true);
  for (Rigs::PartDriver& driver : m_PartDrivers) driver.SetEnabled(true);
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::LockStandingLegs)
