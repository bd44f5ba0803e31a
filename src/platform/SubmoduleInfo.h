#pragma once

#include "content/submodules/SubmoduleInfo.h"

namespace KippoPlatform {

// Marks the module of the platforms and their settings.
class SubmoduleInfo final : public KippoCore::Submodules::SubmoduleInfo {};

}  // namespace KippoPlatform
