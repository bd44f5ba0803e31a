#pragma once

#include "engine/drawing/Camera.h"
#include "playset/core/stacking/StackCutter.h"

namespace KippoPlayset::Sockets {

// Cuts a stack where it reaches above the view, so that no piece stands where no finger can get at it. Give
// it a Destination, or what is cut off may snap right back.
class PruneOffscreenStack final : public StackCutter {
 public:
  static void Declare(Engine::ClassBuilder& c);

 private:
  bool IsCutAt(Socket& socket) override;

  // The main camera unless the scene names one.
  Engine::Ref<Engine::Camera> m_Camera;
};

}  // namespace KippoPlayset::Sockets
