#pragma once

#include "project/settings/ContentInfo.h"

namespace quendle {

// Describes the town of blocks. It is the settings file Resources/quendle/ContentInfo.yaml.
class ContentInfo final : public KippoApp::Content::ContentInfo {};

}  // namespace quendle
