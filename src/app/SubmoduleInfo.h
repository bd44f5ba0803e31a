#pragma once

#include "content/submodules/SubmoduleInfo.h"

namespace KippoApp {

// Marks the module of the app's shell.
class SubmoduleInfo final : public KippoCore::Submodules::SubmoduleInfo {};

}  // namespace KippoApp
