#pragma once

#include "app/scenes/HomeSceneController.h"

namespace quendle {

// For a scene that needs no more than the way home. The town has its TownSceneController.
class MainSceneController final : public KippoApp::HomeSceneController {};

}  // namespace quendle
