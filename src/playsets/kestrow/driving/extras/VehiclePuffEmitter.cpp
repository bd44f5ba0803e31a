/*
 * Counts down to the next puff of exhaust, faster the more the vehicle moves, and sends it off
 * with the vehicle's motion and a push along the pipe.
 */
#include "playsets/kestrow/driving/extras/VehiclePuffEmitter.h"

#include <cmath>

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"

using namespace Engine;

namespace Kestrow::Driving {

void VehiclePuffEmitter::OnFrame() {
  const Vector2 motion = m_Vehicle->GetRigidbody().GetVelocity() * Time::GetFixedStep();
  // A motion of 0.05 units a step takes off 5, so a puff comes every 20 frames.
  m_FramesBeforePuff -= std::clamp(static_cast<int>(std::lrint(motion.Length() * 100)), 1, 20);
  if (m_FramesBeforePuff >= 1) return;
  ResetFramesBeforePuff();

  Vector3 velocity = Vector3(motion, 0) + 0.03f * GetTransform().GetUp();
  // When the vehicle drops fast, its puffs sink more slowly and are left above it.
  velocity.Y = std::max(velocity.Y, -0.05f);
  PooledParticle::Spawn<VehiclePuff>(*m_PuffPool, m_Vehicle->GetEffectsContainer(),
                                     GetTransform().GetPosition(), velocity);
}

}  // namespace Kestrow::Driving

ENGINE_CLASS(Kestrow::Driving::VehiclePuffEmitter)
