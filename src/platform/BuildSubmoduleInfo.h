#pragma once

#include "content/submodules/SubmoduleInfo.h"

namespace KippoBuild {

// Marks the module of what describes a build.
class SubmoduleInfo final : public KippoCore::Submodules::SubmoduleInfo {};

}  // namespace KippoBuild
