/*
 * Looks up the rule for a kind of piece in an index that the first call fills from the mappings
 * found below; one added or changed after that is not taken up.
 */
#include "playset/core/inventory/PieceSKUMap.h"

#include <utility>

#include "engine/core/Log.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

PieceSKUMapping* PieceSKUMap::GetMapping(std::string_view sku) {
  if (!std::exchange(m_HasMappings, true))
    for (auto* mapping : GetComponentsInChildren<PieceSKUMapping>())
      for (const std::string& input : mapping->GetInput())
        if (!m_Mappings.emplace(input, mapping).second) Log::Warning(mapping, "{0} is already mapped", input);
  // The map's std::less<> takes the string_view as it is, without a temporary string.
  auto found = m_Mappings.find(sku);
  return found == m_Mappings.end() ? nullptr : found->second.Get();
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::PieceSKUMap)
