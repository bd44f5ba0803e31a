#pragma once

#include "playset/scene/water/FloatDriver.h"

namespace Glimmet::Spots::Floating {

// Floats that never quite come to rest, drift sideways when they are pushed, and rock by the
// PeriodicRotationDriver on their object, if they have one. Nothing sinks. Every socket goes with the object
// above it when its piece has left, also those that are there from the start.
class FloatingSocketDriver final : public KippoPlayset::Spots::Water::FloatDriver {
 public:
  using Socket = KippoPlayset::Sockets::Socket;

  static void Declare(Engine::ClassBuilder& c);
  Socket& TemporarilySocketPiece(KippoPlayset::Pieces::IPiece& piece) override;
  void UpdateSockets() override;
  void OnEnable() override;

 private:
  void OnDetach(Socket& socket, KippoPlayset::Sockets::ISocketable& piece) override;
  void OnSplash(Socket& socket, Engine::Vector2 force) override;

  // Below this vertical speed the bobbing is not damped.
  float m_RestForceAmplitude = 0;
  // The push on a piece that is dropped in: downwards, and at most to either side.
  float m_VerticalForce = 0, m_HorizontalForce = 0;
};

}  // namespace Glimmet::Spots::Floating
