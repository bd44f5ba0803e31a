#pragma once

#include "app/scenes/HomeSceneController.h"

namespace Glimmet {

// Stands for a scene of the park.
class MainSceneController final : public KippoApp::HomeSceneController {};

}  // namespace Glimmet
