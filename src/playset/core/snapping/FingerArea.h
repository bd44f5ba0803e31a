#pragma once

#include "playset/core/sockets/SocketPart.h"

namespace KippoPlayset::Sockets {

// Where a child sees the place that its socket stands for, such as a whole window or the length of a step: a
// piece whose finger lets go in there goes into the socket, or on top of what it holds. It does not turn with
// the socket. For a machine that takes only certain pieces there is the MouthArea.
class FingerArea : public SocketPart {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Else only the usual area around the socket counts.
  virtual bool IsFor(const ISocketable&, Engine::Vector2 /*finger*/) const { return true; }

  // From the socket to the middle of the area, and from there to its edges.
  Engine::Vector2 GetCenter() const { return m_Center; }
  Engine::Vector2 GetExtents() const { return m_Extents; }

 private:
  Engine::Vector2 m_Center, m_Extents{1, 1};
};

}  // namespace KippoPlayset::Sockets
