#pragma once

#include "content/submodules/SubmoduleInfo.h"

namespace KippoAudio {

// Marks the module that plays the sounds.
class SubmoduleInfo final : public KippoCore::Submodules::SubmoduleInfo {};

}  // namespace KippoAudio
