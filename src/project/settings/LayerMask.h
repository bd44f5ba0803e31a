#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"

// Questions about a playset's own table of layer names; see TagManager.
namespace KippoApp::Content::LayerMask {

using Table = std::vector<std::string>;

// That of the ContentInfo with this name among the resources; empty when the app was built without it.
Table LoadTable(std::string_view contentInfo);

// -1 for a name that is not in the table.
int NameToLayer(const Table& table, std::string_view name);
// Empty for a layer that is not in the table. One that is not from 0 to 31 is logged as well.
std::string LayerToName(const Table& table, int layer);
// The engine's mask of the layers with these names. Names that are not in the table add nothing.
Engine::LayerMask GetMask(const Table& table, std::initializer_list<std::string_view> names);

}  // namespace KippoApp::Content::LayerMask
