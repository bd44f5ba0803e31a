/*
 * Turns the hint's ratio into opacity and the touch flag into size, afresh in each frame.
 */
#include "playsets/kestrow/driving/scene/HintButtonController.h"

#include "engine/core/Fields.h"
#include "engine/drawing/Renderer.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/driving/scene/HintController.h"
#include "utils/math/Easing.h"

using namespace Engine;

namespace Kestrow::Driving {

void HintButtonController::Declare(ClassBuilder& c) { c.Field("Picture", &HintButtonController::m_Picture); }

void HintButtonController::OnFrame() {
  float alpha = KippoEasing::Cubic::EaseInOut(0.0f, 1.0f, m_Hint->GetRatio());
  m_Picture->SetActive(alpha > 0);
  for (Renderer& renderer : m_Renderers) renderer.GetOverrides().SetColor("Color", Color().WithAlpha(alpha));
  Vector3 scale = Vector3::One() * (m_IsTouched ? 1.25f : 1);
  // Covers a fifth of the remaining way in each frame: from 1 towards 1.25 it goes to 1.05, then
  // 1.09, and so on.
  GetTransform().SetLocalScale(Vector3::Lerp(GetTransform().GetLocalScale(), scale, 0.2f));
}

}  // namespace Kestrow::Driving

ENGINE_CLASS(Kestrow::Driving::HintButtonController)
