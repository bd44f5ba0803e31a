/*
 * Binds the scene's fields of a Stretchable's spring; the limit inherited from SizeSpring gets its
 * field name here.
 */
#include "playset/core/scaling/StretchSpring.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Core {

void StretchSpring::Declare(ClassBuilder& c) {
  SizeSpring::Declare(c);
  c.Field("Stretchable", &StretchSpring::m_Stretchable);
  c.Field("StretchLimit", &StretchSpring::m_Limit);
}

}  // namespace KippoPlayset::Core

ENGINE_CLASS(KippoPlayset::Core::StretchSpring)
