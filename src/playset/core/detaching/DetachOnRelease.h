#pragma once

#include "playset/core/detaching/Detacher.h"

namespace KippoPlayset::Sockets {

// For the drag socket: re-homes a piece when its finger lets go.
class DetachOnRelease final : public Detacher {
 private:
  void OnPieceReleased(ISocketable& piece, Core::Grabbable&, KippoTouch::Touch&) override;
};

}  // namespace KippoPlayset::Sockets
