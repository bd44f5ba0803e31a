#pragma once

#include "project/settings/ContentInfo.h"

namespace Glimmet {

// Describes the amusement park. It is the settings file Resources/Glimmet/ContentInfo.yaml.
class ContentInfo final : public KippoApp::Content::ContentInfo {};

}  // namespace Glimmet
