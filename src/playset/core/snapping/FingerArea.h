#pragma once

#include "playset/core/sockets/SocketPart.h"

namespace KippoPlayset::Sockets {

// Where a child sees the place that its socket stands for, such as a whole window or the length of a step: a
// piece whose finger lets go in there goes into the socket, or on top of what it holds. It does not turn with
// the socket.
class FingerArea final : public SocketPart {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // From the socket to the middle of the area, and from there to its edges.
  Engine::Vector2 GetCenter() const { return m_Center; }
  Engine::Vector2 GetExtents() const { return m_Extents; }

 private:
  Engine::Vector2 m_Center, m_Extents{1, 1};
};

}  // namespace KippoPlayset::Sockets
