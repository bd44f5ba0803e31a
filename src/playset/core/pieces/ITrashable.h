#pragma once

#include "playset/core/sockets/ISocketable.h"

namespace KippoPlayset::Trashing {

// What a bin or a pond may swallow.
class ITrashable : public virtual Sockets::ISocketable {
 public:
  virtual bool IsTrashable() const = 0;
};

// Null-safe look-ups; an item is given in any form (see engine/core/As.h).
namespace TrashableUtil {

bool IsTrashable(const auto& item) { return Engine::Ask<&ITrashable::IsTrashable>(item); }

}  // namespace TrashableUtil

}  // namespace KippoPlayset::Trashing
