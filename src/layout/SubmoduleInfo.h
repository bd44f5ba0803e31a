#pragma once

#include "content/submodules/SubmoduleInfo.h"

namespace KippoLayout {

// Marks the module that fits scenes to the screen.
class SubmoduleInfo final : public KippoCore::Submodules::SubmoduleInfo {};

}  // namespace KippoLayout
