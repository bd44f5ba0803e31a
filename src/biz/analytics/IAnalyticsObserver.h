#pragma once

#include <string_view>

#include "engine/core/Json.h"

namespace KippoBiz {

// Sees each event before it is tracked, and may add to it.
class IAnalyticsObserver {
 public:
  virtual ~IAnalyticsObserver() = default;
  // Lower ones are asked first.
  virtual int GetPriority() const = 0;
  // The event's properties are the members of a JSON object.
  virtual void OnTrackEvent(std::string_view eventName, Engine::Json& eventInfo) = 0;
};

}  // namespace KippoBiz
