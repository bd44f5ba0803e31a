#pragma once

#include <vector>

#include "playset/core/sockets/ISocketable.h"

namespace KippoPlayset::Eating {

// What may be food.
class IEdible : public virtual Sockets::ISocketable {
 public:
  virtual bool IsEdible() const = 0;
  // Of its crumbs and its juice.
  virtual const std::vector<Engine::Color>& GetEdibleColors() const = 0;
};

// Null-safe look-ups; an item is given in any form (see engine/core/As.h).
namespace EdibleUtil {

bool IsEdible(const auto& item) { return Engine::Ask<&IEdible::IsEdible>(item); }

}  // namespace EdibleUtil

}  // namespace KippoPlayset::Eating
