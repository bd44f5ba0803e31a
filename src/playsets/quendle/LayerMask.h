#pragma once

#include "project/settings/PlaysetLayerMask.h"

namespace quendle {

inline constexpr std::string_view ContentInfoName = "quendle/ContentInfo";

// The object layers by the names that the town gives them.
using LayerMask = KippoApp::Content::PlaysetLayerMask<ContentInfoName>;

}  // namespace quendle
