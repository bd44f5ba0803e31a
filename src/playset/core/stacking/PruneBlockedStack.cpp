/*
 * Adds the blocker map to the fields of StackCutter. While no map is found, nothing is cut.
 */
#include "playset/core/stacking/PruneBlockedStack.h"

#include "engine/core/Fields.h"

namespace KippoPlayset::Sockets {

void PruneBlockedStack::Declare(Engine::ClassBuilder& c) {
  StackCutter::Declare(c);
  c.Field("BlockerMap", &PruneBlockedStack::m_BlockerMap);
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::PruneBlockedStack)
