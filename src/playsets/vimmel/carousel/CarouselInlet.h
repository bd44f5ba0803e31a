#pragma once

#include "playset/core/spawning/PieceSpawnerLists.h"
#include "playsets/vimmel/carousel/CarouselSlot.h"

namespace Vimmel::Spots {

// Tosses new baggage up and into a moving slot. It flies in a carrier, the first Moveable and Socket on this
// object or below, which starts from a local place of 0, 0. Until it has landed or was caught, nothing snaps
// into the slot, nor onto the baggage.
class CarouselInlet final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // That share of the attempts succeeds. Those at a taken slot, or during a flight, do not count.
  void AttemptSpawn(CarouselSlot& destination, float frequency);
  // One step.
  void UpdateInlet();

  void OnEnable() override;

 private:
  void Spawn(CarouselSlot& destination);
  void SetOpen(KippoPlayset::Sockets::ISocketable& piece, bool isOpen) const;
  void OnDidDetach(KippoPlayset::Sockets::Socket&, KippoPlayset::Sockets::ISocketable& piece);

  // Above the slot.
  float m_TossedHeight = 0;
  float m_Gravity = 0;
  Engine::InChildren<KippoPlayset::Core::Moveable> m_Moveable{this};
  Engine::InChildren<KippoPlayset::Sockets::Socket> m_Socket{this};
  Engine::InChildren<KippoPlayset::Pieces::PieceSpawnerLists> m_Spawner{this};
  Engine::Ref<CarouselSlot> m_Destination;
  int m_SpawnAttemptCount = 0;
};

}  // namespace Vimmel::Spots
