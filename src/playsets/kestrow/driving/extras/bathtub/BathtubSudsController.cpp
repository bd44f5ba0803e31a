/*
 * Counts frames down and then spawns a bubble at a random point near the line between m_Left and
 * m_Right, with the vehicle's motion as its velocity. Each wait is set from the speed at that
 * moment, so the faster the vehicle goes, the sooner the next bubble comes.
 */
#include "playsets/kestrow/driving/extras/bathtub/BathtubSudsController.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"
#include "utils/math/MathUtil.h"

using namespace Engine;

namespace Kestrow::Driving::Bathtub {

void BathtubSudsController::Declare(ClassBuilder& c) {
  c.Field("Left", &BathtubSudsController::m_Left);
  c.Field("Right", &BathtubSudsController::m_Right);
}

Vector2 BathtubSudsController::GetMotion() const {
  return m_Vehicle->GetRigidbody().GetVelocity() * Time::GetFixedStep();
}

void BathtubSudsController::ResetFramesBeforeBubble() {
  // A motion of 0.05 units a step gives 25 - 17 = 8 frames, as the fraction is cut off. From about
  // 0.07 the result is 1 or less, which OnFrame takes as a bubble in every frame.
  m_FramesBeforeBubble = 25 - static_cast<int>(GetMotion().Length() * 350);
}

void BathtubSudsController::OnFrame() {
  if (--m_FramesBeforeBubble > 0) return;
  ResetFramesBeforeBubble();
  const Vector2 motion = GetMotion();
  PooledParticle::Spawn<BathtubBubble>(*m_BubblePool, m_Vehicle->GetEffectsContainer(),
                                       RandomBubblePosition(), {motion.X, std::max(motion.Y, -0.09f), 0});
}

// On the rim or a little above it, in front of the tub or behind.
Vector3 BathtubSudsController::RandomBubblePosition() const {
  const Vector3 left = m_Left->GetPosition(), rim = m_Right->GetPosition() - left;
  // The rim turned by a quarter, so that it leans with the tub: a rim of (2, 0) gives (0, 1).
  const Vector3 up = Vector3(-rim.Y, rim.X, 0).Normalized();
  const float along = Random::Value(), above = 0.1f * Random::Value();
  return left + along * rim + above * up + Vector3(0, 0, 0.03f * KippoUtils::MathUtil::RandomSign());
}

}  // namespace Kestrow::Driving::Bathtub

ENGINE_CLASS(Kestrow::Driving::Bathtub::BathtubSudsController)
