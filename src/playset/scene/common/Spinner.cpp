#include "playset/scene/common/Spinner.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoPlayset::Spots::Common {

void Spindle::ApplySweep(Vector2 from, Vector2 to) const {
  Vector2 a = GetTransform().PointFromScene(from).XY(), b = GetTransform().PointFromScene(to).XY();
  float inner = m_Rotatable->GetLocalLength();
  if (a.IsNearZero() || b.IsNearZero() || inner <= 0) return;
  float angle = std::atan2(a.X * b.Y - a.Y * b.X, Vector2::Dot(a, b));
  float falloff = 1 - InverseLerp(inner, 2 * inner, std::max(a.Length(), b.Length()));
  m_Rotatable->ApplyTorque(angle * falloff * Engine::Time::GetFrameStep());
}

}  // namespace KippoPlayset::Spots::Common

ENGINE_CLASS(KippoPlayset::Spots::Common::Spinner)
ENGINE_CLASS(KippoPlayset::Spots::Common::SpinningRotatable)
