#pragma once

#include "playset/core/snapping/SocketScaleSpring.h"
#include "playset/core/spawning/MapPieceSpawner.h"
#include "playset/scene/effects/ParallaxParticles.h"
#include "playset/scene/trash/SwallowingSlot.h"
#include "playset/scene/vehicles/VehicleMover.h"
#include "playset/scene/vehicles/VehicleSuspension.h"
#include "playsets/glimmet/treats/JuicerLightsDriver.h"

namespace Glimmet::Spots::FrozenTreatMachine {

// Turns food into treats, by the rules of the MapPieceSpawner on its object: it swallows the food in its
// slot, lights its lamps in that colour, and lets the treat grow in the output socket. It waits while a treat
// is still there, and while a finger holds the food. Its body rides on a vehicle's mover and suspension.
class JuicerMapPieceSpawnerDriver final : public KippoPlayset::Spots::SwallowingSlot {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;
  void UpdateDriver() override;

 private:
  using Socket = KippoPlayset::Sockets::Socket;
  using ISocketable = KippoPlayset::Sockets::ISocketable;
  using IPiece = KippoPlayset::Pieces::IPiece;

  bool CanSwallow(const IPiece& piece) const override { return m_Spawner->IsMapped(&piece); }
  void OnAttach(Socket& socket, ISocketable& piece) override;
  void OnDetach(Socket& socket, ISocketable& piece) override;
  void OnForceAt(Engine::Vector2 force, Engine::Vector2 position) override;
  void OnSwallowed(IPiece& food) override;
  void RestartDelay();
  void DispensePiece();

  // Seconds from a food's arrival to the start of the swallow, and from its end to the treat.
  float m_StartDelay = 0.3f, m_DispenseDelay = 2;
  Engine::Ref<Socket> m_OutputSocket;
  float m_OutputRecoil = 0;
  Engine::Ref<Engine::SceneObject> m_InputAudio, m_OutputAudio;
  Engine::Ref<KippoPlayset::Effects::ParallaxParticles> m_InputParticles, m_OutputParticles;
  Engine::InChildren<JuicerLightsDriver> m_JuicerLightsDriver{this};
  Engine::InChildren<KippoPlayset::Sockets::SocketScaleSpring> m_OutputSpring{this};
  Engine::OnSelf<KippoPlayset::Pieces::MapPieceSpawner> m_Spawner{this};
  Engine::OnSelf<KippoPlayset::Spots::Vehicles::VehicleMover> m_Mover{this};
  Engine::InChildren<KippoPlayset::Spots::Vehicles::VehicleSuspension> m_Suspension{this};

  bool m_IsSwallowing = false;
  // From the swallow to the treat. It is back in its pool, and only tells its kind and its colour.
  Engine::Ref<IPiece> m_Food;
  float m_TimeAttached = 0, m_TimeStarted = 0;
};

}  // namespace Glimmet::Spots::FrozenTreatMachine
