#pragma once

#include "content/submodules/SubmoduleInfo.h"

namespace KippoCore {

// Marks the module that finds and loads content.
class SubmoduleInfo final : public Submodules::SubmoduleInfo {};

}  // namespace KippoCore
