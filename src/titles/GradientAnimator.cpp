/*
 * Declares the Animator field, whose progress OnFrame passes to the gradient.
 */
#include "titles/GradientAnimator.h"

#include "engine/core/Fields.h"

void Branding::Fennow::GradientAnimator::Declare(Engine::ClassBuilder& c) {
  c.Field("Animator", &GradientAnimator::m_Animator);
}

ENGINE_CLASS(Branding::Fennow::GradientAnimator)
