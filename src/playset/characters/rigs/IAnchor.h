#pragma once

#include "playset/characters/rigs/IDock.h"

namespace KippoPlayset::Rigs {

// Something that follows a dock.
class IAnchor {
 public:
  virtual ~IAnchor() = default;
  // May be null.
  virtual IDock* GetDock() const = 0;
  // Raised after each following, also without a dock.
  virtual Engine::Event<IAnchor&>& OnDidApplyAnchor() = 0;
};

}  // namespace KippoPlayset::Rigs
