#pragma once

#include "playset/core/pieces/IPieceTaker.h"
#include "playset/core/sockets/SocketPart.h"

namespace KippoPlayset::Sockets {

// Where a child sees the place that its socket stands for, such as a whole window or the length of a step: a
// piece whose finger lets go in there goes into the socket, or on top of what it holds. It does not turn with
// the socket. A machine has the area for the pieces that it takes: a coin let go on its face is paid, and an
// animal that is put down in front of it stays there.
class FingerArea final : public SocketPart {
 public:
  static void Declare(Engine::ClassBuilder& c);

  bool IsFor(const ISocketable& piece) const;

  // From the socket to the middle of the area, and from there to its edges.
  Engine::Vector2 GetCenter() const { return m_Center; }
  Engine::Vector2 GetExtents() const { return m_Extents; }

 private:
  Engine::Vector2 m_Center, m_Extents{1, 1};
  Engine::Ref<Pieces::IPieceTaker> m_Machine;
};

}  // namespace KippoPlayset::Sockets
