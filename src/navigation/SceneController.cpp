/*
 * Passes the controller to the navigator singleton; when there is no navigator, the call does
 * nothing and the scene stays unregistered.
 */
#include "navigation/SceneController.h"

#include "navigation/SceneNavigator.h"

namespace KippoNavigation {

SceneController::~SceneController() = default;

void SceneController::RegisterWithSceneNavigator() {
  if (SceneNavigator* navigator = SceneNavigator::GetInstance()) navigator->RegisterSceneController(*this);
}

}  // namespace KippoNavigation
