/*
 * Checks the squared distance on each frame and raises an event only when the report changes.
 */
#include "playsets/quendle/utilities/ProximityReporter.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Quendle {

void ProximityReporter::Declare(ClassBuilder& c) {
  c.Field("Target", &ProximityReporter::m_Target);
  c.Field("CloseDistance", &ProximityReporter::m_CloseDistance);
  c.Field("FarDistance", &ProximityReporter::m_FarDistance);
}

float ProximityReporter::GetDistanceSquared() const {
  return m_Target ? (m_Target->GetPosition() - GetTransform().GetPosition()).XY().LengthSquared() : 0;
}

void ProximityReporter::OnFrame() {
  if (m_Reported != Report::Close && IsClose()) {
    m_Reported = Report::Close;
    OnBecomeClose.Raise(*this);
  }
  // The close distance must stay below the far one: with both at 2, a target at exactly 2 would
  // raise both events on every frame.
  if (m_Reported != Report::Far && IsFar()) {
    m_Reported = Report::Far;
    OnBecomeFar.Raise(*this);
  }
}

}  // namespace Quendle

ENGINE_CLASS(Quendle::ProximityReporter)
