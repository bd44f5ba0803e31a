#pragma once

#include "navigation/SceneController.h"

namespace Glimmet {

// Stands for a scene of the park, and makes its home button lead back to the hub. It does not show the
// button: give that AutoShow.
class MainSceneController final : public KippoNavigation::SceneController {
 public:
  // Throws when the way is not open.
  void OnHomeButtonClick();

  void OnSceneDidTransitionIn(SceneController*, KippoNavigation::SceneTransition*) override;
};

}  // namespace Glimmet
