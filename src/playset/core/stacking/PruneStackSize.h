#pragma once

#include "playset/core/stacking/StackSizeLimit.h"

namespace KippoPlayset::Sockets {

// Limits the height of a stack. Unless the scene names a destination, what is too much goes to the socket of
// the AirSpot called "air", in any case of letters, or else to that of the first AirSpot.
class PruneStackSize final : public StackSizeLimit {
 private:
  Socket* FindDestination() override;
};

}  // namespace KippoPlayset::Sockets
