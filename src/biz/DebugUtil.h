#pragma once

#include "biz/DebugContext.h"
#include "engine/core/Log.h"

// The trace of the business services, which is discarded: a server that is away is no fault of the app.
namespace KippoBiz::DebugUtil {

// Set it to see why the promotion stays away.
constexpr bool IsOn = false;

template <class... T>
void Log(std::string_view format, const T&... values) {
  if (IsOn) Engine::Log::Message(DebugContext::GetKippoBiz(), format, values...);
}

}  // namespace KippoBiz::DebugUtil
