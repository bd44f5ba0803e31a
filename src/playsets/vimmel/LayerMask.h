#pragma once

#include "project/settings/PlaysetLayerMask.h"

namespace Vimmel {

inline constexpr std::string_view ContentInfoName = "Vimmel/ContentInfo";

// The object layers by the names that the terminal gives them.
using LayerMask = KippoApp::Content::PlaysetLayerMask<ContentInfoName>;

}  // namespace Vimmel
