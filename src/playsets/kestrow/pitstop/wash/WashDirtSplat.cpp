/*
 * Keeps the dirt left on one splat and shows it as opacity. Clean takes dirt away, helped by the
 * sponge's bubbles that overlap the splat, and at the minimum tells the scene's controller, which
 * drops the splat from its list and destroys it.
 */
#include "playsets/kestrow/pitstop/wash/WashDirtSplat.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/pitstop/wash/WashSceneController.h"
#include "playsets/kestrow/pitstop/wash/WashSoapBubble.h"
#include "playsets/kestrow/pitstop/wash/WashSponge.h"

using namespace Engine;

namespace Kestrow::PitStop::Wash {

void WashDirtSplat::Declare(ClassBuilder& c) {
  c.Field("InitialDirtValue", &WashDirtSplat::m_InitialDirtValue);
  c.Field("MinimumDirtValue", &WashDirtSplat::m_MinimumDirtValue);
}

void WashDirtSplat::OnEnable() {
  SetDirtValue(m_InitialDirtValue);
  m_Radius = 0;
}

void WashDirtSplat::SetDirtValue(float value) {
  m_DirtValue = Clamp01(value);
  m_Renderer->GetOverrides().SetColor("Color", Color().WithAlpha(m_DirtValue));
}

float WashDirtSplat::GetRadius() {
  // Zero means not measured yet. The scale is read at the first use and not again until OnEnable,
  // so a later change of size goes unseen.
  if (m_Radius == 0) m_Radius = m_Collider->GetRadius() * GetTransform().GetScale().X;
  return m_Radius;
}

bool WashDirtSplat::Contains(Vector2 point) {
  return Vector2::Distance(point, GetTransform().GetPosition().XY()) <= GetRadius();
}

bool WashDirtSplat::Clean(float cleanValue) {
  if (m_DirtValue <= m_MinimumDirtValue) return false;

  float bonus = 0;
  const Vector2 center = GetTransform().GetPosition().XY();
  for (const auto& bubble : m_Scene->GetSponge().GetActiveBubbles())
    if (Vector2::Distance(center, bubble->GetTransform().GetPosition().XY()) <
        GetRadius() + bubble->GetRadius()) {
      // Bubbles of scale 1.5 and 2 give a bonus of 0.5 + 1, so a cleanValue of 0.1 takes 0.25.
      bonus += bubble->GetCleaningScale() - 1;
      bubble->UsedSoapBubble();
    }

  SetDirtValue(m_DirtValue - (1 + bonus) * cleanValue);
  if (m_DirtValue <= m_MinimumDirtValue) {
    SetDirtValue(0);
    // This comes last, as the controller destroys the splat's object.
    m_Scene->OnDirtSplatCleaned(*this);
  }
  return true;
}

}  // namespace Kestrow::PitStop::Wash

ENGINE_CLASS(Kestrow::PitStop::Wash::WashDirtSplat)
