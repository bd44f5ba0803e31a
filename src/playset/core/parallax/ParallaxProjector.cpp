/*
 * Converts between the place of the view and that of the transform beside it by a change of sign,
 * and works out the scale that belongs to a depth.
 */
#include "playset/core/parallax/ParallaxProjector.h"

#include "engine/core/Fields.h"
#include "playset/core/parallax/ParallaxTransform.h"

using namespace Engine;

namespace KippoPlayset::Parallax {

void ParallaxProjector::Declare(ClassBuilder& c) {
  c.Field("FocalLength", &ParallaxProjector::m_FocalLength);
  c.Field("FocalPoint", &ParallaxProjector::m_FocalPoint);
  c.Field("ParallaxTransform", &ParallaxProjector::m_ParallaxTransform);
}

Vector2 ParallaxProjector::GetParallaxPosition() const { return -m_ParallaxTransform->GetParallaxPosition(); }

void ParallaxProjector::SetParallaxPosition(Vector2 position) {
  m_ParallaxTransform->SetParallaxPosition(-position);
  m_ParallaxTransform->ApplyParallaxPosition();
}

// With a focal length of 2, a depth of 2 gives 2 / 4 = 0.5 and a depth of -1 gives 2 / 1 = 2.
float ParallaxProjector::CalculateParallaxRatio(float depth) const {
  constexpr float Nearest = 0.001f;
  // The lower bound keeps the ratio positive and finite where the depth cancels the focal length
  // or goes beyond it.
  return std::max(Nearest, m_FocalLength) / std::max(Nearest, m_FocalLength + depth);
}

}  // namespace KippoPlayset::Parallax

ENGINE_CLASS(KippoPlayset::Parallax::ParallaxProjector)
