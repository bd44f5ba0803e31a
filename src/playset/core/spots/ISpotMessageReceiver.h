#pragma once

#include "playset/core/spots/SpotMessage.h"

namespace KippoPlayset::Spots {

// A part of a piece that a SpotMessageRouting can name.
class ISpotMessageReceiver {
 public:
  virtual ~ISpotMessageReceiver() = default;
  virtual void ReceiveMessage(const SpotMessage& message) = 0;
};

}  // namespace KippoPlayset::Spots
