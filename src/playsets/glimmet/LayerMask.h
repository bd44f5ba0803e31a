#pragma once

#include "project/settings/PlaysetLayerMask.h"

namespace Glimmet {

inline constexpr std::string_view ContentInfoName = "Glimmet/ContentInfo";

// The object layers by the names that the park gives them.
using LayerMask = KippoApp::Content::PlaysetLayerMask<ContentInfoName>;

}  // namespace Glimmet
