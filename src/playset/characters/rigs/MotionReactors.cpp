/*
 * Holds the shared bodies of the reactors that pass a moveable's acceleration, negated, to a
 * spring. OnEnable subscribes to the motion source, and SetMotionSource moves the subscription to
 * another.
 */
#include "playset/characters/rigs/MotionReactors.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Rigs {

template <class Spring>
void MotionReactor<Spring>::Declare(ClassBuilder& c) {
  c.Field("MotionSource", &MotionReactor::m_MotionSource);
  c.Field("Spring", &MotionReactor::m_Spring);
}

template <class Spring>
void MotionReactor<Spring>::OnEnable() {
  Subscribe<&Core::Moveable::OnDidAccelerate, &MotionReactor::OnAccelerate>(m_MotionSource);
}

template <class Spring>
void MotionReactor<Spring>::SetMotionSource(Core::Moveable* source) {
  // Must run before the source is replaced, or the old moveable would keep pushing the spring.
  Unsubscribe<&Core::Moveable::OnDidAccelerate, &MotionReactor::OnAccelerate>(m_MotionSource);
  m_MotionSource = source;
  if (IsActiveAndEnabled()) OnEnable();
}

// The template's bodies are not in the header, so each spring type needs its line here; a reactor
// for a new type would fail to link without one.
template class MotionReactor<Core::RotationSpring>;
template class MotionReactor<Core::ScaleSpring>;
template class MotionReactor<Core::StretchSpring>;

}  // namespace KippoPlayset::Rigs

ENGINE_CLASS(KippoPlayset::Rigs::RotatingMotionReactor)
ENGINE_CLASS(KippoPlayset::Rigs::ScalingMotionReactor)
ENGINE_CLASS(KippoPlayset::Rigs::StretchingMotionReactor)
