#pragma once

#include "engine/core/As.h"
#include "playset/core/sockets/Socket.h"

namespace KippoPlayset::Sockets {

// Look-up interface of what owns a Socket: a piece that carries others, or a floor.
class ISocket {
 public:
  virtual ~ISocket() = default;
  virtual Socket* GetSocket() const = 0;
};

// Null-safe look-ups; an item is given in any form (see engine/core/As.h).
namespace SocketUtil {

Socket* GetSocket(const auto& item) { return Engine::Ask<&ISocket::GetSocket>(item); }
int GetNestedChildCount(const auto& item) {
  return Engine::Ask<&Socket::GetNestedChildCount>(GetSocket(item));
}
float GetNestedChildMass(const auto& item) {
  return Engine::Ask<&Socket::GetNestedChildMass>(GetSocket(item));
}

}  // namespace SocketUtil

}  // namespace KippoPlayset::Sockets
