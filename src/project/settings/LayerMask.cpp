/*
 * Looks up layer names and numbers in a table that the caller passes in; only LoadTable touches
 * the resources.
 */
#include "project/settings/LayerMask.h"

#include <algorithm>

#include "engine/assets/Resources.h"
#include "engine/core/Log.h"
#include "project/settings/ContentInfo.h"

namespace KippoApp::Content::LayerMask {

Table LoadTable(std::string_view contentInfo) {
  // A missing ContentInfo and one without a TagManager both end in an empty table.
  const ContentInfo* content = Engine::Resources::Load<ContentInfo>(contentInfo);
  const TagManager* tags = content ? content->GetTagManager() : nullptr;
  return tags ? tags->GetLayers() : Table();
}

// The first match wins, so an empty name finds the first unnamed layer: 3 in a new TagManager.
int NameToLayer(const Table& table, std::string_view name) {
  auto found = std::ranges::find(table, name);
  return found == table.end() ? -1 : static_cast<int>(found - table.begin());
}

std::string LayerToName(const Table& table, int layer) {
  if (layer < 0 || layer > 31) Engine::Log::Error(nullptr, "Layer index is out of bounds: {0}", layer);
  // The table's own size is checked too: layer 10 of an 8-entry table gives an empty name without
  // a log entry.
  return layer < 0 || layer >= static_cast<int>(table.size()) ? "" : table[static_cast<size_t>(layer)];
}

Engine::LayerMask GetMask(const Table& table, std::initializer_list<std::string_view> names) {
  Engine::LayerMask mask;
  // An unknown name comes back as -1 and must not reach Of. A repeated name changes nothing, as
  // the bits are merged with or.
  for (std::string_view name : names)
    if (int layer = NameToLayer(table, name); layer >= 0 && layer <= 31)
      mask.Value |= Engine::LayerMask::Of(layer).Value;
  return mask;
}

}  // namespace KippoApp::Content::LayerMask
