/*
 * Blends the backdrop from night to day colours and fades the stars out, by how far its own object
 * is from the road's end. OnStart has to keep the night colours before OnFrame overwrites them on
 * the backdrop.
 */
#include "playsets/kestrow/road/sky/Daybreak.h"

#include "engine/core/Fields.h"
#include "engine/drawing/Renderer.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/driving/vehicle/DrivingUtil.h"

using namespace Engine;

namespace Kestrow::Terrain {

void Daybreak::Declare(ClassBuilder& c) {
  c.Field("Backdrop", &Daybreak::m_Backdrop);
  c.Field("Stars", &Daybreak::m_Stars);
  c.Field("DayTop", &Daybreak::m_DayTop);
  c.Field("DayBottom", &Daybreak::m_DayBottom);
}

void Daybreak::OnStart() {
  m_NightTop = m_Backdrop->GetFrom();
  m_NightBottom = m_Backdrop->GetTo();
}

void Daybreak::OnFrame() {
  // Metres before the road's end. The last tile begins at 30, and its hills are seen well before.
  constexpr float FirstLight = 100, FullDay = 50;
  const std::optional<Bounds> road = Driving::FindRoadBounds();
  if (!road) return;
  // FirstLight is the larger bound, so the share grows as the distance shrinks: 100 gives 0, 75
  // gives 0.5 and 50 gives 1.
  const float day = InverseLerp(FirstLight, FullDay, road->Max().X - GetTransform().GetPosition().X);
  // Blends from the kept night colours, not from the current ones, or the change would pile up
  // frame by frame.
  m_Backdrop->SetFrom(Color::Lerp(m_NightTop, m_DayTop, day));
  m_Backdrop->SetTo(Color::Lerp(m_NightBottom, m_DayBottom, day));
  m_Stars->SetActive(day < 1);
  m_Stars->VisitComponentsInChildren<Renderer>(false, [&](Renderer& stars) {
    stars.GetOverrides().SetColor("Color", Color().WithAlpha(1 - day));
    return false;
  });
}

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::Daybreak)
