/*
 * Passes a torque on to the target set in its field, and drops it if there is none.
 */
#include "playset/core/rotation/TorqueRouting.h"

#include "engine/core/Fields.h"
#include "playset/core/springs/ISpring.h"

using namespace Engine;

namespace KippoPlayset::Core {

void TorqueRouting::Declare(ClassBuilder& c) { c.Field("Target", &TorqueRouting::m_Target); }

// Asked again for each torque, so no choice of PreferSpring is kept.
ITorqueable* TorqueRouting::GetTarget() const { return PreferSpring(m_Target.Get()); }

void TorqueRouting::ApplyTorque(float torque) {
  if (ITorqueable* target = GetTarget()) target->ApplyTorque(torque);
}

}  // namespace KippoPlayset::Core

ENGINE_CLASS(KippoPlayset::Core::TorqueRouting)
