/*
 * Shifts renderers by the difference to the shift they already have, so repeated calls do not pile
 * up.
 */
#include "playsets/vimmel/hall/SortOrderOffset.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Vimmel::Rendering {

void SortOrderOffset::Declare(ClassBuilder& c) {
  c.Field("Offset", &SortOrderOffset::m_Offset);
  c.Field("Renderers", &SortOrderOffset::m_Renderers);
}

void SortOrderOffset::SetOffset(int offset) {
  // Order 10 with offset 5 becomes 15; offset 2 then gives 15 + 2 - 5 = 12.
  for (const Ref<Renderer>& renderer : m_Renderers)
    if (renderer) renderer->SetSortingOrder(renderer->GetSortingOrder() + offset - m_AppliedOffset);
  m_Offset = m_AppliedOffset = offset;
}

}  // namespace Vimmel::Rendering

ENGINE_CLASS(Vimmel::Rendering::SortOrderOffset)
