#pragma once

#include "content/submodules/SubmoduleInfo.h"

namespace KippoBiz {

// Marks the module of the business services.
class SubmoduleInfo final : public KippoCore::Submodules::SubmoduleInfo {};

}  // namespace KippoBiz
