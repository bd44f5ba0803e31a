#pragma once

#include <utility>
#include <vector>

#include "playset/core/flooring/IFloor.h"
#include "playset/core/sockets/ISocket.h"
#include "playset/core/sockets/SocketPart.h"

namespace KippoPlayset::Flooring {

// A straight floor between the leftmost and the rightmost of its points: the children of its object that have
// a Moveable and are no pieces. They are gathered once, and may move. Its socket holds what stands on it.
// Nothing catches a piece that falls beside it.
class FloorSegment final : public Sockets::SocketPart,
                           public virtual IFloor,
                           public virtual Sockets::ISocket {
 public:
  // The floor whose socket that is, or null.
  static FloorSegment* FindInstance(Sockets::Socket* socket) {
    return socket ? socket->FindPart<FloorSegment>() : nullptr;
  }

  Sockets::Socket* GetSocket() const override { return SocketPart::GetSocket(); }
  FloorPoint GetFloorAt(float x) override;
  FloorPoint GetFloorBetween(Engine::Vector2 a, Engine::Vector2 b) override;

 private:
  // Its left end, and the way from there to the right one; no way when it is no floor.
  std::pair<Engine::Vector2, Engine::Vector2> GetLine();

  std::vector<Engine::Ref<Core::Moveable>> m_Points;
};

}  // namespace KippoPlayset::Flooring
