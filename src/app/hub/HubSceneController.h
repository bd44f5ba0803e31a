#pragma once

#include "app/scenes/TitleSceneController.h"

namespace KippoApp {

// The scene between the title and the playsets, where every home button leads. It is a title with a Door for
// each playset in place of the one start button.
class HubSceneController final : public TitleSceneController {
 public:
  // Only the first of several fingers counts: false when the child is on the way already.
  bool Enter(Content::ContentInfo* playset, KippoTouch::TouchArea& door, KippoTouch::Touch& touch);

  // The parents' button stays on the title: here it would lie under a finger that still drums on a home
  // button.
  void KippoBizWillAppear(bool) override {}
  void KippoBizDidAppear(bool) override {}
  void KippoBizWillDisappear(bool) override {}
  void KippoBizDidDisappear(bool) override {}
};

}  // namespace KippoApp
