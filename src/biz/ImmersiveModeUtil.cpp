/*
 * Restores full screen through the DrawingSystem, on request or from a handler on the navigator's
 * OnWillNavigateToScene event.
 */
#include "biz/ImmersiveModeUtil.h"

#include "engine/drawing/DrawingSystem.h"
#include "navigation/SceneNavigator.h"

using namespace KippoNavigation;

namespace KippoBiz::ImmersiveModeUtil {

// Call it once the navigator exists: without one it registers nothing and does not try again.
void RegisterWithSceneNavigator() {
  if (SceneNavigator* navigator = SceneNavigator::GetInstance())
    navigator->OnWillNavigateToScene.Add([](SceneController*) { ActivateImmersiveMode(); });
}

void ActivateImmersiveMode() { Engine::DrawingSystem::Get().RestoreFullScreen(); }

}  // namespace KippoBiz::ImmersiveModeUtil
