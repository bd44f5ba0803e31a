#pragma once

#include "playset/core/sockets/ISocketable.h"
#include "playset/core/sockets/SocketPart.h"
#include "playset/scene/effects/ParallaxParticles.h"

namespace KippoPlayset::Effects {

// Hands an effect to each piece that enters or leaves its socket, such as the drops of one that comes out of
// the water. The piece keeps it, and plays it again when any giver hands it the same template.
class ParticleGiver final : public Sockets::SocketPart {
 public:
  enum class TriggerType { None, Give };

  static void Declare(Engine::ClassBuilder& c);
  void GiveSocketableParticles(Sockets::ISocketable& piece);
  void OnEnable() override;

 private:
  void OnDidAttach(Sockets::Socket&, Sockets::ISocketable& piece);
  void OnDidDetach(Sockets::Socket&, Sockets::ISocketable& piece);
  ParallaxParticles& CreateGift(Sockets::Socketable& piece) const;

  TriggerType m_OnAttach = TriggerType::None, m_OnDetach = TriggerType::None;
  // In front of the piece's other layers, and not behind them.
  bool m_AddToFront = false;
  Engine::Ref<ParallaxParticles> m_ParallaxParticles;
};

}  // namespace KippoPlayset::Effects
