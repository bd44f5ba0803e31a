/*
 * Places an object by its two bases and the effects on it. A changed base runs ApplyEffects, which
 * takes both bases through the list of effects and writes the result to the transform. The list is
 * looked up once and kept, so an effect added later counts only after RefreshEffects.
 */
#include "app/views/TransformController.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoApp {

void TransformController::Declare(ClassBuilder& c) {
  c.Field("LocalPosition", &TransformController::m_LocalPosition);
  c.Field("LocalScale", &TransformController::m_LocalScale);
}

void TransformController::SetBase(Vector3& base, Vector3 value) {
  // Measured from the last base that was taken, so tiny steps still add up until they count.
  if (Vector3::Distance(base, value) < 1e-5f) return;
  base = value;
  ApplyEffects();
}

const TransformController::Effects& TransformController::GetEffects() {
  if (!m_Effects) RefreshEffects();
  return *m_Effects;
}

TransformController::Effects TransformController::FindEffects() const {
  std::vector<ITransformEffect*> effects = GetSceneObject().GetComponents<ITransformEffect>();
  return {effects.begin(), effects.end()};
}

void TransformController::ApplyEffects() {
  Vector3 position = m_LocalPosition, scale = m_LocalScale;
  for (const auto& effect : GetEffects()) {
    if (!effect) continue;
    position += effect->GetLocalPositionOffset();
    scale = scale * effect->GetLocalScaleFactor();
  }
  GetTransform().SetLocalPosition(position);
  GetTransform().SetLocalScale(scale);
}

}  // namespace KippoApp

ENGINE_CLASS(KippoApp::TransformController)
