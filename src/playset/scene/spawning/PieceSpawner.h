#pragma once

#include "playset/core/snapping/SocketScaleSpring.h"
#include "playset/core/snapping/SocketSnapper.h"
#include "playset/core/spawning/PieceSpawnerLists.h"
#include "playset/core/spots/ISpotDriver.h"
#include "playset/scene/effects/ParallaxParticles.h"

namespace KippoPlayset::Pieces {

// Refills a socket a moment after its piece was taken: the new one grows from nothing. The socket needs a
// SocketSnapper, this object a SocketScaleSpring, and a PieceSpawnerDriver on it or above steps it.
class PieceSpawner final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // One step.
  void UpdateSpawner();
  // The next piece takes its whole delay again.
  void ResetSpawnTimer() { m_TimeSinceSpawn = 0; }

  void OnEnable() override;

 private:
  void AttachPiece(IPiece& piece);
  void OnDidAttach() { m_Spring->RestartAt(1); }
  void OnDidDetach();

  // Seconds for which the socket stays empty.
  float m_SpawnDelay = 1;
  Engine::Ref<Effects::ParallaxParticles> m_Particles;
  Engine::Ref<Engine::SceneObject> m_Audio;
  // See AudioUtil::GetRolloff.
  float m_AudioRolloffDistance = 5;
  Engine::Vector2 m_AudioRolloffOrigin;
  Engine::InChildren<Sockets::Socket> m_Socket{this};
  Engine::InParents<PieceSpawnerLists> m_Spawner{this};
  Engine::OnSelf<Sockets::SocketScaleSpring> m_Spring{this};
  float m_TimeSinceSpawn = 0;
};

// Steps the PieceSpawners on its object and below.
class PieceSpawnerDriver final : public Engine::Component, public virtual Spots::ISpotDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;
  void UpdateDriver() override;

 private:
  Engine::AllInChildren<PieceSpawner> m_PieceSpawners{this};
};

}  // namespace KippoPlayset::Pieces
