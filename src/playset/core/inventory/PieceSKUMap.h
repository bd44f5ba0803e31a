#pragma once

#include <map>

#include "playset/core/inventory/PieceSKUMapping.h"

namespace KippoPlayset::Pieces {

// The rules on its object and below, by the kinds that they take. It is built on first use; of two rules for
// one kind the first holds.
class PieceSKUMap final : public Engine::Component {
 public:
  // Null when no rule takes that kind.
  PieceSKUMapping* GetMapping(std::string_view sku);

 private:
  std::map<std::string, Engine::Ref<PieceSKUMapping>, std::less<>> m_Mappings;
  bool m_HasMappings = false;
};

}  // namespace KippoPlayset::Pieces
