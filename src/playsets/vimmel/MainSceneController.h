#pragma once

#include "app/scenes/HomeSceneController.h"

namespace Vimmel {

// For a scene that needs no more than the way home. The terminal has a PlaysetSceneController.
class MainSceneController final : public KippoApp::HomeSceneController {
 public:
  // Nothing happens while the way is not open.
  void OnHomeButtonClick() override;
};

}  // namespace Vimmel
