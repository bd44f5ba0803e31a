#pragma once

#include "project/settings/LayerMask.h"

// The object layers by the names that the terminal gives them; see KippoApp::Content::LayerMask.
namespace Vimmel::LayerMask {

namespace Layers = KippoApp::Content::LayerMask;

inline Layers::Table GetMap() { return Layers::LoadTable("Vimmel/ContentInfo"); }

inline int NameToLayer(std::string_view name) { return Layers::NameToLayer(GetMap(), name); }
inline std::string LayerToName(int layer) { return Layers::LayerToName(GetMap(), layer); }
inline Engine::LayerMask GetMask(const std::vector<std::string>& names) {
  return Layers::GetMask(GetMap(), names);
}

}  // namespace Vimmel::LayerMask
