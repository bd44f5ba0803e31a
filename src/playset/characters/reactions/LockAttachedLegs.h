#pragma once

#include "playset/characters/reactions/TiltSittingLegs.h"
#include "playset/core/sockets/SocketPart.h"

namespace KippoPlayset::Pieces {

// Keeps the legs of those in its socket still, or out of sight: for a seat that they would stick out of.
class LockAttachedLegs final : public Sockets::SocketPart {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;

 private:
  void OnDidAttach(Sockets::Socket& socket, Sockets::ISocketable& piece);
  void OnDidDetach(Sockets::Socket& socket, Sockets::ISocketable& piece);

  bool m_HideLegsToo = false;
};

}  // namespace KippoPlayset::Pieces
