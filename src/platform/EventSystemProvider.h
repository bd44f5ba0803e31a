#pragma once

#include "engine/ui/EventSystem.h"

// Sees to it that the canvases have their one event system before the first scene is there.
namespace KippoCore::EventSystems::EventSystemProvider {

// A copy of the template Resources/EventSystem.yaml, if the app has that, else a plain one. It outlives all
// scenes.
Engine::EventSystem& GetEventSystem();
// Runs by itself when the app starts.
void InitializeOnLoad();

}  // namespace KippoCore::EventSystems::EventSystemProvider
