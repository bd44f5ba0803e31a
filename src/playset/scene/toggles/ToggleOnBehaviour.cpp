/*
 * Passes each activation of a rig behaviour on to its Toggle, and does nothing if there is none.
 */
#include "playset/scene/toggles/ToggleOnBehaviour.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Rigs::Behaviours {

void ToggleOnBehaviour::Declare(ClassBuilder& c) { c.Field("Toggle", &ToggleOnBehaviour::m_Toggle); }

void ToggleOnBehaviour::Activate() {
  if (m_Toggle) m_Toggle->ToggleNext();
}

}  // namespace KippoPlayset::Rigs::Behaviours

ENGINE_CLASS(KippoPlayset::Rigs::Behaviours::ToggleOnBehaviour)
