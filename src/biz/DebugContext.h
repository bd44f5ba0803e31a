#pragma once

#include "engine/core/Object.h"

// Files the log lines of the business services under one group of the console.
namespace KippoBiz::DebugContext {

// The context to log them with. Main thread only. Null when there is no console to ask.
Engine::Object* GetKippoBiz();

}  // namespace KippoBiz::DebugContext
