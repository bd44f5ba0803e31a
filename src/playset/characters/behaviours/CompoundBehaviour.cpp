/*
 * Forwards each call to its parts in order, and stops once a part's own action has deactivated the
 * whole.
 */
#include "playset/characters/behaviours/CompoundBehaviour.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Rigs::Behaviours {

void CompoundBehaviour::Declare(ClassBuilder& c) { c.Field("Behaviours", &CompoundBehaviour::m_Behaviours); }

void CompoundBehaviour::Deactivate() {
  // Raised before the parts are called, so a Call already running further up the stack notices,
  // while the one below starts from the new count.
  ++m_DeactivationCount;
  Call(&IRigBehaviour::Deactivate);
}

void CompoundBehaviour::Call(void (IRigBehaviour::*operation)()) {
  uint32_t before = m_DeactivationCount;
  for (const Ref<IRigBehaviour>& part : m_Behaviours) {
    if (part) (part.Get()->*operation)();
    if (m_DeactivationCount != before) return;
  }
}

}  // namespace KippoPlayset::Rigs::Behaviours

ENGINE_CLASS(KippoPlayset::Rigs::Behaviours::CompoundBehaviour)
