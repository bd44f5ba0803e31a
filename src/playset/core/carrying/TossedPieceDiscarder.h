#pragma once

#include "engine/drawing/Camera.h"
#include "playset/core/sockets/ISocketable.h"

namespace KippoPlayset::Sockets {

// Tells the DroppedPieceDriver beside it which pieces were thrown out of sight. It never discards one.
class TossedPieceDiscarder final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // The camera's view, wider by the padding at both sides.
  Engine::Rect GetScreenRect() const;
  bool IsOffscreenSide(ISocketable& piece) const;
  // Its foot is above the view.
  bool IsOffscreenTop(ISocketable& piece) const;

 private:
  Engine::Ref<Engine::Camera> m_Camera;
  float m_ScreenRectPadding = 0;
};

}  // namespace KippoPlayset::Sockets
