/*
 * Puts a factor on both axes alike and only then raises the event, so that listeners find the new
 * scale on the transform.
 */
#include "playset/core/scaling/Scaleable.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoPlayset::Core {

void Scaleable::Declare(ClassBuilder& c) {
  Resizable::Declare(c);
  c.Field("UnscaledSize", &Scaleable::m_Size);
}

void Scaleable::Show(float factor) {
  GetTransform().SetLocalScale(Vector2(factor, factor));
  OnDidScale.Raise(*this);
}

}  // namespace KippoPlayset::Core

ENGINE_CLASS(KippoPlayset::Core::Scaleable)
