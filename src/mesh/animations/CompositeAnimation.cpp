/*
 * Declares the two halves of the asset, sound and picture, as its fields; the rest is inline in
 * the header.
 */
#include "mesh/animations/CompositeAnimation.h"

#include "engine/core/Fields.h"

namespace KippoAnimation {

void CompositeAnimation::Declare(Engine::ClassBuilder& c) {
  c.Field("AudioAnimation", &CompositeAnimation::m_AudioAnimation);
  c.Field("MeshAnimation", &CompositeAnimation::m_MeshAnimation);
}

}  // namespace KippoAnimation

ENGINE_CLASS(KippoAnimation::CompositeAnimation)
