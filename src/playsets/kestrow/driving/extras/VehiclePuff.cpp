/*
 * Moves, turns and scales one exhaust puff in each frame. The pool hands the same object out
 * again, so OnEnable sets the frame count and the scales back.
 */
#include "playsets/kestrow/driving/extras/VehiclePuff.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

namespace Kestrow::Driving {

void VehiclePuff::OnEnable() {
  m_FrameCount = 0;
  Init(0.4f, 1);
}

void VehiclePuff::OnFrame() {
  constexpr int Lifetime = 100;
  constexpr float Lift = 0.0005f, Friction = 0.92f, Spin = 1.5f, BaseScaleResponse = 0.03f;
  if (++m_FrameCount >= Lifetime) Wither();
  // The rise settles where friction takes away what the lift adds: 0.0005 * 0.92 / 0.08, or about
  // 0.006 units a frame.
  UpdatePosition(Lift, Friction);
  GetTransform().SetLocalAngle(Engine::WrapAngle(GetTransform().GetLocalAngle() + Spin));
  UpdateScale(BaseScaleResponse);
  CheckExpired();
}

}  // namespace Kestrow::Driving

ENGINE_CLASS(Kestrow::Driving::VehiclePuff)
ENGINE_CLASS(Kestrow::Driving::VehiclePuffPool)
