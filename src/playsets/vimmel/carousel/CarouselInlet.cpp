/*
 * Spawns baggage into a carrier and flies that to a slot chosen by the caller. AttemptSpawn starts
 * a flight, UpdateInlet steers it, and OnDidDetach ends it, whether the baggage landed or was
 * taken out on the way.
 */
#include "playsets/vimmel/carousel/CarouselInlet.h"

#include "engine/core/Fields.h"
#include "playset/core/proximity/SocketProximityPoint.h"
#include "playsets/vimmel/carousel/Toss.h"

using namespace Engine;

namespace Vimmel::Spots {

using namespace KippoPlayset::Sockets;

void CarouselInlet::Declare(ClassBuilder& c) {
  c.Field("TossedHeight", &CarouselInlet::m_TossedHeight);
  c.Field("Gravity", &CarouselInlet::m_Gravity);
}

void CarouselInlet::OnEnable() { Subscribe<&Socket::OnDidDetach, &CarouselInlet::OnDidDetach>(m_Socket); }

void CarouselInlet::AttemptSpawn(CarouselSlot& destination, float frequency) {
  if (!m_Spawner || !m_Socket->IsEmpty() || !destination.GetSocket().IsEmpty()) return;
  // A frequency of 0.25 spawns at the fourth attempt, and 0 never does. The count is reset after a
  // successful spawn, so a failed one is tried again at the next attempt.
  if (static_cast<float>(++m_SpawnAttemptCount) * frequency >= 1) Spawn(destination);
}

void CarouselInlet::Spawn(CarouselSlot& destination) {
  KippoPlayset::Pieces::IPiece* piece = m_Spawner->Spawn();
  if (!piece) return;
  m_SpawnAttemptCount = 0;
  m_Destination = &destination;
  m_Moveable->SetLocalPosition({});
  m_Socket->Attach(piece);
  const float climb = destination.GetMoveable().GetPosition().Y - m_Moveable->GetPosition().Y;
  // The toss height counts from the slot: 2 above a slot that lies 1 above the carrier makes a
  // toss of 3.
  m_Moveable->SetVelocity(CalculateTossVelocity(m_Gravity, m_TossedHeight + climb));
  SetOpen(*piece, false);
}

void CarouselInlet::UpdateInlet() {
  if (!m_Destination || m_Socket->IsEmpty()) return;
  const Vector2 slot = m_Destination->GetMoveable().GetPosition();
  const float rise = m_Moveable->GetVelocity().Y - m_Gravity;
  // Covers the whole distance in x at once, which keeps the carrier above the moving slot.
  m_Moveable->SetVelocity({slot.X - m_Moveable->GetPosition().X, rise});
  m_Moveable->ApplyVelocity();
  // A carrier that starts below the slot is still rising there and must not land yet.
  if (rise > 0 || m_Moveable->GetPosition().Y > slot.Y) return;
  m_Moveable->SetVelocity({});
  m_Destination->GetSocket().Attach(m_Socket->GetFirstContent());
}

void CarouselInlet::OnDidDetach(Socket&, ISocketable& piece) {
  // Has to come before the destination is cleared, since SetOpen reads it.
  if (m_Destination) SetOpen(piece, true);
  m_Destination = nullptr;
}

void CarouselInlet::SetOpen(ISocketable& piece, bool isOpen) const {
  for (Socket* socket : {&m_Destination->GetSocket(), SocketUtil::GetSocket(piece)})
    if (auto* point = SocketProximityPoint::FindInstance(socket)) point->SetEnabled(isOpen);
}

}  // namespace Vimmel::Spots

ENGINE_CLASS(Vimmel::Spots::CarouselInlet)
