/*
 * Keeps sockets filled. The driver registers with the SpotManager and steps its spawners, each of
 * which moves its spring and counts time only while its socket is empty. When the delay is over,
 * the spawner attaches a new piece and lets it grow with sound and particles.
 */
#include "playset/scene/spawning/PieceSpawner.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "playset/core/audio/AudioUtil.h"
#include "playset/core/spots/SpotManager.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

void PieceSpawner::Declare(ClassBuilder& c) {
  c.Field("SpawnDelay", &PieceSpawner::m_SpawnDelay);
  c.Field("Particles", &PieceSpawner::m_Particles);
  c.Field("Audio", &PieceSpawner::m_Audio);
  c.Field("AudioRolloffDistance", &PieceSpawner::m_AudioRolloffDistance);
  c.Field("AudioRolloffOrigin", &PieceSpawner::m_AudioRolloffOrigin);
  c.Field("Socket", &PieceSpawner::m_Socket);
  c.Field("Spawner", &PieceSpawner::m_Spawner);
  c.Field("Spring", &PieceSpawner::m_Spring);
}

void PieceSpawner::OnEnable() {
  Subscribe<&Sockets::Socket::OnDidAttach, &PieceSpawner::OnDidAttach>(m_Socket);
  Subscribe<&Sockets::Socket::OnDidDetach, &PieceSpawner::OnDidDetach>(m_Socket);
}

void PieceSpawner::OnDidDetach() {
  // The piece may be taken while it still grows; this ends the growth.
  m_Spring->RestartAt(1);
  ResetSpawnTimer();
}

void PieceSpawner::UpdateSpawner() {
  m_Spring->UpdateSpring();
  if (!m_Socket->IsEmpty()) return;
  m_TimeSinceSpawn += Engine::Time::GetFixedStep();
  if (m_TimeSinceSpawn <= m_SpawnDelay) return;
  // Reset before the attempt, so if no piece comes, the next try waits a whole delay instead of
  // one step.
  ResetSpawnTimer();
  if (IPiece* piece = m_Spawner->Spawn()) AttachPiece(*piece);
}

void PieceSpawner::AttachPiece(IPiece& piece) {
  Vector2 position = m_Socket->GetPosition();
  Sockets::SocketSnapper::AttachFromBelow(*m_Socket, piece);
  // This has to follow the attaching, whose OnDidAttach sets the spring to 1. A piece that comes
  // in any other way therefore does not grow.
  m_Spring->RestartAt(0);
  // Only x enters the rolloff, so the socket's height does not change the sound.
  Audio::AudioUtil::PlayAudio(m_Audio.Get(), Audio::AudioUtil::GetRolloff(position.X, m_AudioRolloffOrigin.X,
                                                                          m_AudioRolloffDistance));
  if (m_Particles) m_Particles->Play();
}

void PieceSpawnerDriver::Declare(ClassBuilder& c) {
  c.Field("PieceSpawners", &PieceSpawnerDriver::m_PieceSpawners);
}

void PieceSpawnerDriver::OnEnable() { RegisterWith(Spots::SpotManager::GetInstance()); }

void PieceSpawnerDriver::UpdateDriver() {
  for (PieceSpawner& spawner : m_PieceSpawners) spawner.UpdateSpawner();
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::PieceSpawner)
ENGINE_CLASS(KippoPlayset::Pieces::PieceSpawnerDriver)
