#pragma once

#include "playset/core/bounds/Confiner.h"
#include "playset/core/parallax/ParallaxTransform.h"
#include "playset/core/sockets/SocketDriver.h"

namespace KippoPlayset::Sockets {

// The driver of a floor's socket: pieces slide to a halt, and bounce off the ends of the scene as they are at
// the floor's own parallax depth.
class FlooredPieceDriver final : public SocketDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void UpdateDriver() override;
  // How far a piece with a speed of 1 slides before it rests.
  float GetSlideLength() const { return (1 - m_Friction) / m_Friction; }

 private:
  Engine::Ref<Panning::Confiner> m_Confiner;
  Engine::InParents<Parallax::ParallaxTransform> m_ParallaxTransform{this};
  float m_BoundaryBounciness = 0.4f;
  // The share of the speed that goes in each step.
  float m_Friction = 0.1f;
};

}  // namespace KippoPlayset::Sockets
