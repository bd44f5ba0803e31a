#pragma once

#include "content/submodules/SubmoduleInfo.h"

namespace KippoUtils {

// Marks the module that holds what all others share.
class SubmoduleInfo final : public KippoCore::Submodules::SubmoduleInfo {};

}  // namespace KippoUtils
