#pragma once

#include <initializer_list>

#include "project/settings/LayerMask.h"

// The object layers by the names in Resources/Kestrow/TagManager.yaml; see KippoApp::Content::LayerMask. The
// table is cached, and asking allocates nothing: contacts do it in every physics step.
namespace Kestrow::LayerMask {

const KippoApp::Content::LayerMask::Table& GetMap();

// -1 for a name that is not in the table.
int NameToLayer(std::string_view name);
std::string LayerToName(int layer);
// Names that are not in the table add nothing.
Engine::LayerMask GetMask(std::initializer_list<std::string_view> names);

}  // namespace Kestrow::LayerMask
