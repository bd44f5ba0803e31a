/*
 * Swaps the piece in a bouncing socket for another. Attaching a piece arms the machine if the
 * spawner has a rule for it, and plucking disarms it. UpdateDriver moves the spring in each step
 * and, once armed, calls SwapPiece when the delay is over and the piece is let go. SwapPiece
 * stashes the old piece before it spawns the new one, and carries over what stood on top.
 */
#include "playset/scene/spawning/MapPieceSpawnerDriver.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "playset/core/audio/AudioUtil.h"
#include "playset/core/detaching/DetacherUtil.h"
#include "playset/core/inventory/PieceManager.h"
#include "playset/core/spots/SpotManager.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

void MapPieceSpawnerDriver::Declare(ClassBuilder& c) {
  c.Field("Mass", &MapPieceSpawnerDriver::m_Mass);
  c.Field("SpringStiffness", &MapPieceSpawnerDriver::m_SpringStiffness);
  c.Field("SpringDamping", &MapPieceSpawnerDriver::m_SpringDamping);
  c.Field("Delay", &MapPieceSpawnerDriver::m_Delay);
  c.Field("Particles", &MapPieceSpawnerDriver::m_Particles);
  c.Field("InputAudio", &MapPieceSpawnerDriver::m_InputAudio);
  c.Field("OutputAudio", &MapPieceSpawnerDriver::m_OutputAudio);
  c.Field("Pluck", &MapPieceSpawnerDriver::m_Pluck);
}

void MapPieceSpawnerDriver::OnEnable() {
  RegisterWith(Spots::SpotManager::GetInstance());
  Subscribe<&Sockets::SnappingForce::OnForceAt, &MapPieceSpawnerDriver::OnForceAt>(m_SnappingForce);
  Subscribe<&Sockets::Socket::OnDidAttach, &MapPieceSpawnerDriver::OnDidAttach>(GetSocket());
  Subscribe<&Sockets::DetachOnPluck::OnDetach, &MapPieceSpawnerDriver::OnPlucked>(m_Pluck);
}

void MapPieceSpawnerDriver::OnForceAt(Vector2 force, Vector2) {
  Core::Moveable& moveable = GetSocketMoveable();
  // Only the vertical part counts: a force of 2 on a mass of 4 adds 0.5.
  moveable.SetVelocity(moveable.GetVelocity() + Vector2(0, force.Y) / m_Mass);
}

void MapPieceSpawnerDriver::OnDidAttach(Sockets::Socket&, Sockets::ISocketable& piece) {
  // Taken before the checks, so a piece that arrives while the machine is armed starts the delay
  // anew.
  m_TimeAttached = Engine::Time::GetPhysicsTime();
  if (m_IsArmed || !m_Spawner->IsMapped(As<IPiece>(piece))) return;
  m_IsArmed = true;
  Audio::AudioUtil::PlayAudio(m_InputAudio.Get());
}

void MapPieceSpawnerDriver::UpdateDriver() {
  Core::Moveable& moveable = GetSocketMoveable();
  Vector2 pull = (m_SocketRestPoint - moveable.GetLocalPosition()) * m_SpringStiffness / m_Mass;
  // Neither part contains the time, so the bounce depends on the step rate. With the default
  // values a socket at rest, 1 away from its rest point, gains 1 * 0.6 / 4 = 0.15, and each step
  // takes a fifth of the velocity it had.
  moveable.SetLocalVelocity(moveable.GetLocalVelocity() * (1 - m_SpringDamping) + pull);
  moveable.ApplyVelocity();

  if (!m_IsArmed || Engine::Time::GetPhysicsTime() - m_TimeAttached <= m_Delay) return;
  auto* piece = As<IPiece>(GetSocket().GetFirstContent());
  // The machine stays armed, so the swap follows in the first step after the release.
  if (Core::GrabbableUtil::IsGrabbed(piece)) return;
  // It is still armed meanwhile, so what comes out is not taken for the next piece to swap.
  if (piece) SwapPiece(*piece);
  m_IsArmed = false;
}

void MapPieceSpawnerDriver::SwapPiece(IPiece& piece) {
  PieceManager* manager = PieceManager::GetInstance();
  if (!manager) return;
  Sockets::Socket* top = piece.GetSocket();
  Sockets::ISocketable* rider = top ? top->GetFirstContent() : nullptr;
  // What stands on top comes off before the stash, and goes back on if the stash is refused, so it
  // stays in the scene either way.
  if (rider) top->Detach(rider);
  if (!manager->StashPiece(&piece)) {
    if (rider) top->Attach(rider);
    return;
  }

  IPiece* output = m_Spawner->Spawn(piece);
  // If the spawner gives nothing, a piece of the old kind is fetched in its place.
  if (!output) output = manager->GetPiece(piece.GetSKU());
  if (output) {
    // The snap from below kicks the socket upwards.
    output->GetMoveable()->SetPosition(GetSocket().GetPosition() - Vector2(0, 1));
    GetSocket().Attach(output);
    if (m_Particles) m_Particles->Play();
    Audio::AudioUtil::PlayAudio(m_OutputAudio.Get());
  }
  if (Sockets::Socket* seat = Sockets::SocketUtil::GetSocket(output))
    seat->Attach(rider);
  else
    Sockets::DetacherUtil::Detach(nullptr, rider);
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::MapPieceSpawnerDriver)
