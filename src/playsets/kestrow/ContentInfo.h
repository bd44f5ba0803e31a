#pragma once

#include "project/settings/ContentInfo.h"

namespace Kestrow {

// Describes the journey by car. It is the settings file Resources/Kestrow/ContentInfo.yaml.
class ContentInfo final : public KippoApp::Content::ContentInfo {
 public:
  // Ends the story, so that the next visit starts a new one.
  void OnProjectNavigatorDidDeactivateContent() override;
};

}  // namespace Kestrow
