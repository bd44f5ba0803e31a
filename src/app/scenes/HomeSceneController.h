#pragma once

#include "navigation/SceneController.h"

namespace KippoApp {

// Base of the controllers that only make the home button of their scene lead back to the hub. It does not
// show the button: give that AutoShow.
class HomeSceneController : public KippoNavigation::SceneController {
 public:
  // Throws when the way is not open.
  virtual void OnHomeButtonClick();

  void OnSceneDidTransitionIn(SceneController*, KippoNavigation::SceneTransition*) override;
};

}  // namespace KippoApp
