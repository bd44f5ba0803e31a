/*
 * Each dock update places the moveable at the curve progress and tilts the rotatable by the slope
 * there. Both are worked out from the curve's control points at that moment, not from the drawn
 * mesh.
 */
#include "playset/characters/bezier/BezierAnchor.h"

#include "engine/core/Fields.h"
#include "playset/characters/rigs/Following.h"

using namespace Engine;

namespace KippoPlayset::Rigs {

void BezierAnchor::Declare(ClassBuilder& c) {
  c.Field("Dock", &BezierAnchor::m_Dock);
  c.Field("Moveable", &BezierAnchor::m_Moveable);
  c.Field("Rotatable", &BezierAnchor::m_Rotatable);
  c.Field("CurveProgress", &BezierAnchor::m_CurveProgress);
  c.Field("InvertedRotation", &BezierAnchor::m_InvertedRotation);
  c.Field("RotationAmount", &BezierAnchor::m_RotationAmount);
}

void BezierAnchor::OnEnable() { Subscribe<&BezierDock::OnDidUpdate, &BezierAnchor::ApplyAnchor>(m_Dock); }

void BezierAnchor::ApplyAnchor() {
  if (const Bezier::BezierRenderer* curve = Ask<&BezierDock::GetBezierRenderer>(m_Dock)) {
    if (m_Moveable)
      MoveTowardsAnchor(*m_Moveable,
                        m_Dock->GetTransform().PointToScene(curve->PointAt(m_CurveProgress).XY()).XY());
    if (m_Rotatable) {
      Vector3 tangent = curve->TangentAt(m_CurveProgress);
      // Dropping the sign of X makes leftward and rightward tangents tilt alike. A tangent of (1,
      // 1) gives 45 degrees, or 135 when inverted; an amount of 0.5 then sets 22.5 or 67.5.
      float slope = std::atan2(tangent.Y, m_InvertedRotation ? -std::abs(tangent.X) : std::abs(tangent.X));
      m_Rotatable->SetGlobalDegrees(std::abs(slope) * RadiansToDegrees * m_RotationAmount);
    }
  }
  // Raised even when there is no curve and nothing has moved.
  OnDidApplyAnchor.Raise(*this);
}

}  // namespace KippoPlayset::Rigs

ENGINE_CLASS(KippoPlayset::Rigs::BezierAnchor)
