#pragma once

#include "playset/core/sockets/SocketPart.h"

namespace KippoPlayset::Sockets {

// For the falling socket: what a machine has thrown slides on after its landing, until it stands clear of the
// other pieces on that floor. Else all riders of a machine would merge into one figure. What a finger has let
// go stays where it falls.
class LandBesideOthers final : public SocketPart {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;

 private:
  void OnDidAttach(Socket& socket, ISocketable& piece);
  void OnArrival(Socket& socket, Socketable& piece);

  // Between the middles of two pieces.
  float m_Spacing = 2;
};

}  // namespace KippoPlayset::Sockets
