#pragma once

#include "playset/core/bounds/Confiner.h"
#include "playset/core/flooring/Floorer.h"
#include "playset/core/grabbing/Dragger.h"
#include "playset/core/sockets/SocketDriver.h"

namespace KippoPlayset::Sockets {

// The driver of the drag socket: pulls each piece after its finger, but not out of the scene or into the
// floor. While a reference is missing it logs all four in every frame, and moves nothing.
class PieceDragger final : public SocketDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void UpdateDriver() override;

 private:
  void Drag(ISocketable& piece, Panning::Confiner::Boundary boundary);

  Engine::Ref<Panning::Confiner> m_Confiner;
  Engine::Ref<Core::Dragger> m_Dragger;
  Engine::Ref<Flooring::Floorer> m_Floorer;
};

}  // namespace KippoPlayset::Sockets
