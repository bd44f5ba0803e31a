#pragma once

#include "playset/core/motion/IMass.h"
#include "playset/core/motion/IMoveable.h"
#include "playset/core/sockets/Socketable.h"

namespace KippoPlayset::Sockets {

// Look-up interface of what a Socket can hold.
class ISocketable : public virtual Core::IMoveable, public virtual Core::IMass {
 public:
  virtual Socketable* GetSocketable() const = 0;
};

// Null-safe look-ups; an item is given in any form (see engine/core/As.h).
namespace SocketableUtil {

Socketable* GetSocketable(const auto& item) { return Engine::Ask<&ISocketable::GetSocketable>(item); }
// The socket that holds the item. The one that it carries is SocketUtil::GetSocket.
Socket* GetHolder(const auto& item) { return Engine::Ask<&Socketable::GetSocket>(GetSocketable(item)); }

}  // namespace SocketableUtil

}  // namespace KippoPlayset::Sockets
