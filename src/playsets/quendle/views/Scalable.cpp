#include "playsets/quendle/views/Scalable.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Quendle::Components {

void Scalable::Declare(ClassBuilder& c) {
  c.Field("Response", &Scalable::m_Response);
  c.Field("Damping", &Scalable::m_Damping);
  c.Field("Target", &Scalable::m_Target);
}

void Scalable::UpdateScalable(ScaleFeel feel) {
  m_Velocity += (m_Target - GetCurrent()) * feel.Response;
  GetTransform().SetLocalScale(GetCurrent() + m_Velocity);
  m_Velocity *= 1 - feel.Damping;
  if (!OnTargetScaleReached.IsEmpty()) CheckTarget();
}

void Scalable::CheckTarget() {
  auto isNear = [](float a, float b) {
    return std::abs(a - b) <= 1e-6f * std::max(std::abs(a), std::abs(b));
  };
  if (!isNear(GetCurrent().X, m_Target.X) || !isNear(GetCurrent().Y, m_Target.Y)) return;
  SetCurrent(m_Target);
  OnTargetScaleReached.Raise(*this, m_Target);
}

}  // namespace Quendle::Components

ENGINE_CLASS(Quendle::Components::Scalable)
