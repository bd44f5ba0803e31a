#pragma once

#include "playset/core/grabbing/IGrabbable.h"
#include "playset/core/sockets/SocketPart.h"

namespace KippoPlayset::Sockets {

// Base of the components that decide when a finger takes a piece out of a socket. It watches the pieces that
// arrive while it is enabled, for as long as they stay; disabling it does not lock them in. One that a finger
// holds already, because a machine passes it on, counts as grabbed when it arrives.
class Detacher : public SocketPart {
 public:
  void OnEnable() override;

 protected:
  virtual void OnPieceGrabbed(ISocketable&, Core::Grabbable&, KippoTouch::Touch&) {}
  virtual void OnPieceReleased(ISocketable&, Core::Grabbable&, KippoTouch::Touch&) {}

  // From where the finger took hold to where it is.
  static Engine::Vector2 GetPull(const Core::Grabbable& grabbable);

 private:
  void OnDidAttach(Socket&, ISocketable& piece);
  void OnDidDetach(Socket&, ISocketable& piece);
  void StopWatching(Core::Grabbable& grabbable);
  // Null for one that has left unnoticed, which is then forgotten.
  ISocketable* FindPiece(Core::Grabbable& grabbable);
  void HearGrab(Core::Grabbable& grabbable, KippoTouch::Touch& touch);
  void HearRelease(Core::Grabbable& grabbable, KippoTouch::Touch& touch);
};

}  // namespace KippoPlayset::Sockets
