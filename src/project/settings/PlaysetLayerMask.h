#pragma once

#include "project/settings/LayerMask.h"

namespace KippoApp::Content {

// The questions of LayerMask, put to the table of the playset whose ContentInfo has this name among the
// resources. Nothing is cached: for many look-ups keep the result of GetMap.
template <const std::string_view& ContentInfoName>
struct PlaysetLayerMask {
  // Empty when the app was built without the playset.
  static LayerMask::Table GetMap() { return LayerMask::LoadTable(ContentInfoName); }
  static int NameToLayer(std::string_view name) { return LayerMask::NameToLayer(GetMap(), name); }
  static std::string LayerToName(int layer) { return LayerMask::LayerToName(GetMap(), layer); }
  static Engine::LayerMask GetMask(const std::vector<std::string>& names) {
    return LayerMask::GetMask(GetMap(), names);
  }
};

}  // namespace KippoApp::Content
