/*
 * Hands forces on to whatever GetTarget finds, which is looked up again for each force. When it
 * finds nothing, the force is dropped.
 */
#include "playset/core/motion/ForceRouting.h"

#include "engine/core/Fields.h"
#include "playset/core/springs/ISpring.h"

using namespace Engine;

namespace KippoPlayset::Core {

void ForceRouting::Declare(ClassBuilder& c) { c.Field("Target", &ForceRouting::m_Target); }

IForceable* ForceRouting::GetTarget() const { return PreferSpring(m_Target.Get()); }

void ForceRouting::ApplyForce(Vector2 force) {
  if (IForceable* target = GetTarget()) target->ApplyForce(force);
}

}  // namespace KippoPlayset::Core

ENGINE_CLASS(KippoPlayset::Core::ForceRouting)
