/*
 * Steps the floats of a pond and takes litter through its stages. Attaching a trashable piece
 * records the time; once the delay is over, its float sinks instead of being buoyed up. When the
 * top of the piece reaches the submerged socket, the piece moves there and its rider inherits the
 * float. Deeper down it is stashed, or, if the inventory refuses it, put into a new float for
 * good.
 */
#include "playset/scene/water/PondSocketDriver.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "playset/core/inventory/PieceManager.h"
#include "playset/core/proximity/SocketProximityPoint.h"
#include "playset/scene/trash/SwallowingSlot.h"

using namespace Engine;

namespace KippoPlayset::Spots::Water {

using namespace KippoPlayset::Sockets;
using Core::Moveable;

static ISocketable* GetRider(ISocketable& piece) {
  // The rider is in the socket that the piece itself carries, not in the one that holds the piece.
  return Ask<&Socket::GetFirstContent>(SocketUtil::GetSocket(piece));
}

static void AllowRiders(ISocketable& piece, bool isAllowed) {
  if (auto* point = SocketProximityPoint::FindInstance(SocketUtil::GetSocket(piece)))
    point->SetEnabled(isAllowed);
}

void PondSocketDriver::Declare(ClassBuilder& c) {
  FloatDriver::Declare(c);
  c.Field("SinkDelay", &PondSocketDriver::m_SinkDelay);
  c.Field("SinkWeightLimit", &PondSocketDriver::m_SinkWeightLimit);
  c.Field("SinkDamping", &PondSocketDriver::m_SinkDamping);
  c.Field("SubmergedSocket", &PondSocketDriver::m_SubmergedSocket);
  c.Field("SubmergedDepth", &PondSocketDriver::m_SubmergedDepth);
}

void PondSocketDriver::OnAttach(Socket& socket, ISocketable& piece) {
  FloatDriver::OnAttach(socket, piece);
  // An existing time is kept, so litter that inherits a sinking float goes on down without a new
  // delay. Any other piece clears it, and the float rises again.
  if (CanSink(&piece))
    m_SinkingSince.try_emplace(&socket, Engine::Time::GetPhysicsTime());
  else
    m_SinkingSince.erase(&socket);
}

void PondSocketDriver::OnDetach(Socket& socket, ISocketable& piece) {
  // Its rider is about to take over the float, and, if it is litter too, the time.
  if (IsSinking(socket) && GetDepth(piece) >= 0 && GetRider(piece)) return;
  // Reached by a piece that leaves in any other way, so the next litter in this socket waits for
  // the full delay.
  m_SinkingSince.erase(&socket);
  FloatDriver::OnDetach(socket, piece);
}

void PondSocketDriver::OnSplash(Socket& socket, Vector2 force) {
  Push(Require<Moveable>(socket), {0, force.Y});
}

void PondSocketDriver::Sink(Moveable& moveable, float mass) const {
  // Damping before weight gives a steady final speed: a weight that adds 0.004 in each step levels
  // off at 0.004 / 0.2 = 0.02.
  moveable.SetVelocity(moveable.GetVelocity() * (1 - m_SinkDamping));
  ApplyWeight(moveable, mass, m_SinkWeightLimit);
  moveable.ApplyVelocity();
}

bool PondSocketDriver::CanSink(ISocketable* piece) const {
  return m_SubmergedSocket && Trashing::TrashableUtil::IsTrashable(piece) && !m_Refused.Contains(*piece);
}

bool PondSocketDriver::IsSinking(Socket& socket) const {
  auto since = m_SinkingSince.find(&socket);
  // A float that bobs above its rest height of 0 stays buoyant until it comes down, even when the
  // delay is over.
  return since != m_SinkingSince.end() && Engine::Time::GetPhysicsTime() - since->second > m_SinkDelay &&
         socket.GetTransform().GetLocalPosition().Y < 0;
}

float PondSocketDriver::GetDepth(ISocketable& piece) const {
  const Socket* top = SocketUtil::GetSocket(piece);
  // Grows downwards, and is 0 when the top is level with the submerged socket: a socket at -1 and
  // a top at -1.2 give 0.2.
  return m_SubmergedSocket->GetPosition().Y -
         (top ? top->GetPosition() : piece.GetMoveable()->GetPosition()).Y;
}

void PondSocketDriver::UpdateSockets() {
  // Before the floats, so a piece that is submerged in this step starts to sink by itself in the
  // next one.
  if (m_SubmergedSocket)
    m_SubmergedSocket->ForEachContent([&](ISocketable& piece) { UpdateSubmerged(piece); });
  m_Floating.ForEach([&](Socket& socket) { UpdateFloat(socket); });
}

void PondSocketDriver::UpdateFloat(Socket& socket) {
  Moveable& buoy = Require<Moveable>(socket);
  if (!IsSinking(socket)) {
    buoy.SetVelocity(buoy.GetVelocity() * (1 - m_FloatDamping));
    return Buoy(socket);
  }
  Sink(buoy, socket.GetNestedChildMass());
  if (ISocketable* piece = socket.GetFirstContent(); piece && GetDepth(*piece) >= 0) Submerge(socket, *piece);
}

void PondSocketDriver::Submerge(Socket& socket, ISocketable& piece) {
  // From here on the piece moves by its own Moveable, so it takes over the speed of the float to
  // go down evenly.
  piece.GetMoveable()->SetVelocity(Require<Moveable>(socket).GetVelocity());
  m_SubmergedSocket->Attach(&piece);
  if (ISocketable* rider = GetRider(piece)) {
    MeetPiece(socket, *rider);
    socket.Attach(rider);
  }
  // Last, since a stack that loses a piece allows riders again.
  AllowRiders(piece, false);
}

void PondSocketDriver::UpdateSubmerged(ISocketable& sinker) {
  Sink(*sinker.GetMoveable(), sinker.GetMass());
  auto* piece = As<Pieces::IPiece>(sinker);
  if (!piece || GetDepth(sinker) < m_SubmergedDepth) return;
  if (!Ask<&Pieces::PieceManager::StashPiece>(Pieces::PieceManager::GetInstance(), piece)) {
    // Has to come before the new socket, whose OnAttach asks CanSink: otherwise the piece would be
    // timed as litter and sink again.
    m_Refused.Add(sinker);
    TemporarilySocketPiece(*piece);
  }
  // Lifts the ban that Submerge set, whether the piece was stashed or floats again.
  AllowRiders(sinker, true);
}

}  // namespace KippoPlayset::Spots::Water

ENGINE_CLASS(KippoPlayset::Spots::Water::PondSocketDriver)
