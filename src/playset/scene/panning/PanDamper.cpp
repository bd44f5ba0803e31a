/*
 * Takes a fixed share off the velocity: at 0.1, 10 becomes 9, then 8.1.
 */
#include "playset/scene/panning/PanDamper.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Panning {

void PanDamper::Declare(ClassBuilder& c) { c.Field("Damping", &PanDamper::m_Damping); }

}  // namespace KippoPlayset::Panning

ENGINE_CLASS(KippoPlayset::Panning::PanDamper)
