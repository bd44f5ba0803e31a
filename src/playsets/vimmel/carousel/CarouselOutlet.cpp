/*
 * Splits each arriving stack at its lowest piece that is not trash. Add throws that part to the
 * destination socket and tosses the trash beneath it into the outlet's own socket. From then on
 * UpdateOutlet has to be called each step: it pulls the tossed stacks down, moves them and stashes
 * those that have dropped out of sight. OnStack covers what is put on a stack in flight.
 */
#include "playsets/vimmel/carousel/CarouselOutlet.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "playset/core/inventory/PieceManager.h"
#include "playset/core/motion/Dropper.h"
#include "playsets/vimmel/carousel/Toss.h"

using namespace Engine;

namespace Vimmel::Spots {

using namespace KippoPlayset::Sockets;
using KippoPlayset::Trashing::TrashableUtil::IsTrashable;

namespace {

// Null at the top of a stack, which ends the walks below.
ISocketable* GetPieceAbove(ISocketable& piece) {
  return Ask<&Socket::GetFirstContent>(SocketUtil::GetSocket(piece));
}

// The lowest of a stack.
ISocketable* FindNonTrashInChildren(ISocketable* piece) {
  while (piece && IsTrashable(piece)) piece = GetPieceAbove(*piece);
  return piece;
}

// From the top down, or the upper ones would be re-homed.
void TrashStack(ISocketable& piece) {
  using namespace KippoPlayset::Pieces;
  if (ISocketable* above = GetPieceAbove(piece)) TrashStack(*above);
  Ask<&PieceManager::StashPiece>(PieceManager::GetInstance(), As<IPiece>(piece));
}

}  // namespace

void CarouselOutlet::Declare(ClassBuilder& c) {
  c.Field("NonTrashDestination", &CarouselOutlet::m_NonTrashDestination);
  c.Field("EjectVelocityRange", &CarouselOutlet::m_EjectVelocityRange);
  c.Field("TossedHeight", &CarouselOutlet::m_TossedHeight);
  c.Field("Gravity", &CarouselOutlet::m_Gravity);
}

void CarouselOutlet::OnEnable() {
  // Hears of attachments higher up the stack too, not just of those to the socket itself.
  Subscribe<&Socket::OnDidAttachInChildren, &CarouselOutlet::OnStack>(m_Socket);
}

void CarouselOutlet::Add(ISocketable* piece) {
  if (!piece) return;
  // Speeds are per step: gravity 0.02 and height 1 give sqrt(0.04) = 0.2 upwards.
  const Vector2 toss = CalculateTossVelocity(m_Gravity, m_TossedHeight);
  // Comes before the trash is attached, so that only trash enters the socket. If the lowest piece
  // is itself no trash, the whole stack goes here and the next line ends the call.
  Eject(FindNonTrashInChildren(piece), toss + Vector2(Random::Range(0.0f, m_EjectVelocityRange), 0));
  if (!IsTrashable(piece)) return;
  m_Socket->Attach(piece);
  piece->GetMoveable()->SetVelocity(toss);
}

void CarouselOutlet::Eject(ISocketable* piece, Vector2 velocity) const {
  if (!piece) return;
  m_NonTrashDestination->Attach(piece);
  piece->GetMoveable()->SetVelocity(velocity);
}

void CarouselOutlet::OnStack(Socket& socket, ISocketable& piece) {
  // Takes over the speed of the stack it was put on. A socket that belongs to no piece has none to
  // give.
  if (Socketable* below = socket.GetSocketable())
    Eject(FindNonTrashInChildren(&piece), below->GetRoot().GetMoveable()->GetVelocity());
}

void CarouselOutlet::UpdateOutlet() {
  m_Socket->ForEachContent([&](ISocketable& piece) {
    KippoPlayset::Core::Dropper::ApplyDropForce(&piece, {0, -m_Gravity});
    piece.GetMoveable()->ApplyVelocity();
    if (IsStackBelowOutlet(piece)) TrashStack(piece);
  });
}

bool CarouselOutlet::IsStackBelowOutlet(ISocketable& piece) const {
  const Socket* top = SocketUtil::GetSocket(piece);
  if (!top) return true;
  while (top->GetChildSocket()) top = top->GetChildSocket();
  // Measured at the topmost socket, so a stack stays while its upper end still shows: with the
  // outlet at 2, a top at 2.5 keeps a piece whose own place is 1.5.
  return top->GetPosition().Y < m_Socket->GetPosition().Y;
}

}  // namespace Vimmel::Spots

ENGINE_CLASS(Vimmel::Spots::CarouselOutlet)
