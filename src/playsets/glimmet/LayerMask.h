#pragma once

#include "project/settings/LayerMask.h"

// The object layers by the names that the park gives them; see KippoApp::Content::LayerMask.
namespace Glimmet::LayerMask {

// Empty when the app was built without the park.
KippoApp::Content::LayerMask::Table GetMap();

int NameToLayer(std::string_view name);
std::string LayerToName(int layer);
Engine::LayerMask GetMask(const std::vector<std::string>& names);

}  // namespace Glimmet::LayerMask
