#pragma once

#include "engine/core/PerWorld.h"
#include "project/settings/LayerMask.h"

namespace KippoApp::Content {

// The questions of LayerMask, put to the table of the playset whose ContentInfo has this name among the
// resources. The table is cached, and asking allocates nothing: contacts do it in every physics step.
template <const std::string_view& ContentInfoName>
struct PlaysetLayerMask {
  // Empty when the app was built without the playset.
  static const LayerMask::Table& GetMap() {
    static Engine::PerWorld<LayerMask::Table> s_Map;
    if (s_Map->empty()) *s_Map = LayerMask::LoadTable(ContentInfoName);
    return *s_Map;
  }
  static int NameToLayer(std::string_view name) { return LayerMask::NameToLayer(GetMap(), name); }
  static std::string LayerToName(int layer) { return LayerMask::LayerToName(GetMap(), layer); }
  static Engine::LayerMask GetMask(std::initializer_list<std::string_view> names) {
    return LayerMask::GetMask(GetMap(), names);
  }
};

}  // namespace KippoApp::Content
