/*
 * Loads one rule from the scene file and lists the kinds that it takes, which PieceSKUMap enters
 * in its index.
 */
#include "playset/core/inventory/PieceSKUMapping.h"

#include "engine/core/Fields.h"

namespace KippoPlayset::Pieces {

void PieceSKUMapping::Declare(Engine::ClassBuilder& c) {
  c.Field("HasMultipleInput", &PieceSKUMapping::m_HasMultipleInput);
  c.Field("InputSKU", &PieceSKUMapping::m_InputSKU);
  c.Field("InputList", &PieceSKUMapping::m_InputList);
  c.Field("HasMultipleOutput", &PieceSKUMapping::m_HasMultipleOutput);
  c.Field("OutputSKU", &PieceSKUMapping::m_OutputSKU);
  c.Field("OutputList", &PieceSKUMapping::m_OutputList);
}

// With HasMultipleInput set only the list counts, and InputSKU is ignored even when the list is
// missing. An empty InputSKU gives no input at all, not one empty kind.
std::vector<std::string> PieceSKUMapping::GetInput() const {
  if (m_HasMultipleInput && m_InputList) return m_InputList->GetAll();
  if (m_HasMultipleInput || m_InputSKU.empty()) return {};
  return {m_InputSKU};
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::PieceSKUMapping)
