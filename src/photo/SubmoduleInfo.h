#pragma once

#include "content/submodules/SubmoduleInfo.h"

namespace KippoPhoto {

// Marks the module that takes photos.
class SubmoduleInfo final : public KippoCore::Submodules::SubmoduleInfo {};

}  // namespace KippoPhoto
