/*
 * Extends a line behind its moveable: each step measures how far this is from the last point and
 * adds a new one once it is beyond the increment.
 */
#include "playsets/glimmet/rocket/TrailRendererLocal.h"

#include "engine/core/Fields.h"
#include "playset/core/spots/SpotManager.h"

using namespace Engine;

namespace Glimmet::Spots::RocketRider {

void TrailRendererLocal::Declare(ClassBuilder& c) {
  c.Field("Moveable", &TrailRendererLocal::m_Moveable);
  c.Field("DistanceIncrement", &TrailRendererLocal::m_DistanceIncrement);
  c.Field("LimitTrailLength", &TrailRendererLocal::m_LimitTrailLength);
  c.Field("MaxPositions", &TrailRendererLocal::m_MaxPositions);
  c.Field("LineRenderer", &TrailRendererLocal::m_LineRenderer);
}

void TrailRendererLocal::OnEnable() { RegisterWith(KippoPlayset::Spots::SpotManager::GetInstance()); }

void TrailRendererLocal::UpdateDriver() {
  Vector2 point = m_Moveable->GetLocalPosition();
  // The last position changes only with a new point, so slow motion adds up: at 0.04 a step and an
  // increment of 0.1, every third step adds one.
  if (Vector2::Distance(point, m_LastPosition) <= m_DistanceIncrement) return;
  m_LineRenderer->AddPoint(point);
  // A negative limit counts as 0.
  if (m_LimitTrailLength) m_LineRenderer->KeepNewest(std::max(m_MaxPositions, 0));
  m_LastPosition = point;
}

}  // namespace Glimmet::Spots::RocketRider

ENGINE_CLASS(Glimmet::Spots::RocketRider::TrailRendererLocal)
