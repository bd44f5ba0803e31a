#pragma once

#include "app/scenes/HomeSceneController.h"

namespace Glimmet {

// For a scene that needs no more than the way home. The park has a PlaysetSceneController.
class MainSceneController final : public KippoApp::HomeSceneController {};

}  // namespace Glimmet
