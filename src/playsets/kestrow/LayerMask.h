#pragma once

#include "project/settings/PlaysetLayerMask.h"

namespace Kestrow {

inline constexpr std::string_view ContentInfoName = "Kestrow/ContentInfo";

// The object layers by the names in Resources/Kestrow/TagManager.yaml.
using LayerMask = KippoApp::Content::PlaysetLayerMask<ContentInfoName>;

}  // namespace Kestrow
