#pragma once

#include "playset/core/flooring/Floorer.h"
#include "playset/core/sockets/SocketPart.h"

namespace KippoPlayset::Sockets {

// Lifts a piece that enters its socket below the floor onto the floor, or it would fall for ever.
class StartAboveFloor final : public SocketPart {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // Nothing happens without a floor under the piece, or without a foot anchor.
  static void ApplyFloor(Flooring::IFloor* floor, ISocketable& piece);

  void OnEnable() override;

 private:
  void OnDidAttach(Socket& socket, ISocketable& piece);

  Engine::Ref<Flooring::Floorer> m_Floorer;
};

}  // namespace KippoPlayset::Sockets
