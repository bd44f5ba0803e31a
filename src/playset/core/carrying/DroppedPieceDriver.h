#pragma once

#include "playset/core/bounds/Confiner.h"
#include "playset/core/carrying/TossedPieceDiscarder.h"
#include "playset/core/flooring/Floorer.h"
#include "playset/core/motion/Dropper.h"
#include "playset/core/sockets/SocketDriver.h"

namespace KippoPlayset::Sockets {

// The driver of the falling socket: pieces fall, bounce off the ends of the scene and land on the floor. With
// a TossedPieceDiscarder beside it, those thrown out of sight come down soon.
class DroppedPieceDriver final : public SocketDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void UpdateDriver() override;

 private:
  void BrakeOffscreen(ISocketable& piece) const;

  Engine::Ref<Panning::Confiner> m_Confiner;
  Engine::Ref<Core::Dropper> m_Dropper;
  Engine::Ref<Flooring::Floorer> m_Floorer;
  Engine::OnSelf<TossedPieceDiscarder> m_Discarder{this};
  float m_BoundaryBounciness = 0.4f;
  // Out of sight: the share of the speed that goes in each step, and how much gravity is added at the sides.
  float m_OffscreenFriction = 0.2f;
  float m_OffscreenGravityScale = 1;
};

}  // namespace KippoPlayset::Sockets
