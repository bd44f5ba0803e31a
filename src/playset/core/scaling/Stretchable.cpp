/*
 * Shows a stretch factor on the transform, then tells the listeners, who so find the new scale
 * there.
 */
#include "playset/core/scaling/Stretchable.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoPlayset::Core {

void Stretchable::Declare(ClassBuilder& c) {
  Resizable::Declare(c);
  c.Field("UnstretchedSize", &Stretchable::m_Size);
  c.Field("IsInverted", &Stretchable::m_IsInverted);
}

void Stretchable::Show(float factor) {
  // A factor of 2 gives 0.5 by 2. SetFactor keeps 0 out.
  GetTransform().SetLocalScale(Vector2(1 / factor, factor));
  OnDidStretch.Raise(*this);
}

}  // namespace KippoPlayset::Core

ENGINE_CLASS(KippoPlayset::Core::Stretchable)
