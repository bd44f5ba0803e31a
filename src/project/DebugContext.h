#pragma once

#include "engine/core/Object.h"

// Files the log lines of the app's shell and of the ways into playsets under one group of the console:
//
//   Log::Message(DebugContext::GetKippoApp(), "ProjectNavigator-> ...");
namespace KippoApp::DebugContext {

// Made on first use, and the same from then on. Main thread only. Null when there is no console to ask.
Engine::Object* GetKippoApp();
// Runs by itself when the app starts.
void Init();

}  // namespace KippoApp::DebugContext
