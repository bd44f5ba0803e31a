#include "biz/ImmersiveModeUtil.h"

#include "navigation/SceneNavigator.h"

using namespace KippoNavigation;

namespace KippoBiz::ImmersiveModeUtil {

void RegisterWithSceneNavigator() {
  if (SceneNavigator* navigator = SceneNavigator::GetInstance())
    navigator->OnWillNavigateToScene.Add([](SceneController*) { ActivateImmersiveMode(); });
}

void ActivateImmersiveMode() { Engine::Log::Message(nullptr, "[ImmersiveModeUtil] ActivateImmersiveMode"); }

}  // namespace KippoBiz::ImmersiveModeUtil
