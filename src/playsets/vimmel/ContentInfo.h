#pragma once

#include "project/settings/ContentInfo.h"

namespace Vimmel {

// Describes the air terminal. It is the settings file Resources/Vimmel/ContentInfo.yaml.
//
// Depth layers do not register one by one while it loads. Each of its scenes needs a LayerRootHelper, which
// builds their tree at once and switches the registration on again.
class ContentInfo final : public KippoApp::Content::ContentInfo {
 public:
  void OnProjectNavigatorWillActivateContent() override;
  void OnProjectNavigatorDidDeactivateContent() override;
};

}  // namespace Vimmel
