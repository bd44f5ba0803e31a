/*
 * Adds nothing to LoadingIndicator but a way to make one.
 */
#pragma once

#include "navigation/LoadingIndicator.h"

namespace KippoNavigation {

// Shows nothing.
class EmptyLoadProgressIndicator final : public LoadingIndicator {
 public:
  static EmptyLoadProgressIndicator& Create();
};

}  // namespace KippoNavigation
