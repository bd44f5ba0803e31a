#pragma once

#include "playset/core/detaching/DetachOnPluck.h"
#include "playset/core/pieces/IPieceTaker.h"
#include "playset/core/snapping/SnappingForce.h"
#include "playset/core/spawning/MapPieceSpawner.h"
#include "playset/core/spots/ISpotDriver.h"
#include "playset/scene/effects/ParallaxParticles.h"

namespace KippoPlayset::Pieces {

// A machine: a piece that is put into its socket becomes what its MapPieceSpawner makes of it, after a delay
// and once nobody holds it. What stood on the old piece stands on the new one. The socket is the first of its
// SnappingForce, and bounces on the Moveable of its own object.
class MapPieceSpawnerDriver final : public Engine::Component,
                                    public virtual Spots::ISpotDriver,
                                    public virtual IPieceTaker {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;
  void OnStart() override { m_SocketRestPoint = GetSocketMoveable().GetLocalPosition(); }
  void UpdateDriver() override;
  bool Takes(const IPiece& piece) const override { return m_Spawner->IsMapped(&piece); }

 private:
  Sockets::Socket& GetSocket() const { return *m_SnappingForce->GetSockets()[0]; }
  Core::Moveable& GetSocketMoveable() const {
    return GetSocket().GetSceneObject().GetOrAddComponent<Core::Moveable>();
  }
  void OnForceAt(Engine::Vector2 force, Engine::Vector2);
  void OnDidAttach(Sockets::Socket&, Sockets::ISocketable& piece);
  void OnPlucked() { m_IsArmed = false; }
  void SwapPiece(IPiece& piece);

  // Of the socket's bounce.
  float m_Mass = 4, m_SpringStiffness = 0.6f, m_SpringDamping = 0.2f;
  // In seconds.
  float m_Delay = 1;
  Engine::Ref<Effects::ParallaxParticles> m_Particles;
  Engine::Ref<Engine::SceneObject> m_InputAudio, m_OutputAudio;
  Engine::InChildren<Sockets::DetachOnPluck> m_Pluck{this};
  Engine::OnSelf<Sockets::SnappingForce> m_SnappingForce{this};
  Engine::OnSelf<MapPieceSpawner> m_Spawner{this};
  // A piece with a rule waits in the socket.
  bool m_IsArmed = false;
  Engine::Vector2 m_SocketRestPoint;
  float m_TimeAttached = 0;
};

}  // namespace KippoPlayset::Pieces
