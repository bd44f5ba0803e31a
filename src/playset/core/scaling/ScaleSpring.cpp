/*
 * Binds the scene's fields of a Scaleable's spring; the limit inherited from SizeSpring gets its
 * field name here.
 */
#include "playset/core/scaling/ScaleSpring.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Core {

void ScaleSpring::Declare(ClassBuilder& c) {
  SizeSpring::Declare(c);
  c.Field("Scaleable", &ScaleSpring::m_Scaleable);
  c.Field("ScaleLimit", &ScaleSpring::m_Limit);
}

}  // namespace KippoPlayset::Core

ENGINE_CLASS(KippoPlayset::Core::ScaleSpring)
