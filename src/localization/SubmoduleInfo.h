#pragma once

#include "content/submodules/SubmoduleInfo.h"

namespace KippoLocalization {

// Marks the module that speaks the user's language.
class SubmoduleInfo final : public KippoCore::Submodules::SubmoduleInfo {};

}  // namespace KippoLocalization
