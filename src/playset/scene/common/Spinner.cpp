#include "playset/scene/common/Spinner.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoPlayset::Spots::Common {

void Spindle::ApplySweep(Vector2 from, Vector2 to) const {
  ApplyTorque(GetTransform().PointFromScene(from).XY(), GetTransform().PointFromScene(to).XY());
}

void Spindle::ApplyTorque(Vector2 a, Vector2 b) const {
  // In seconds: a frame that hangs must not hurl the wheel round.
  constexpr float MaxFrameStep = 1.0f / 20;
  float inner = m_Rotatable->GetLocalLength();
  if (a.IsNearZero() || b.IsNearZero() || inner <= 0) return;
  float angle = std::atan2(Vector2::Cross(a, b), Vector2::Dot(a, b));
  float falloff = 1 - InverseLerp(inner, 2 * inner, std::max(a.Length(), b.Length()));
  m_Rotatable->ApplyTorque(angle * falloff * std::min(Engine::Time::GetFrameStep(), MaxFrameStep));
}

}  // namespace KippoPlayset::Spots::Common

ENGINE_CLASS(KippoPlayset::Spots::Common::Spinner)
ENGINE_CLASS(KippoPlayset::Spots::Common::SpinningRotatable)
