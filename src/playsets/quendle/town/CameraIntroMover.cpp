/*
 * Eases the parallax height from m_StartingHeight to 0 and leaves X as it is. OnCreate sets the
 * start, and the scene's controller calls the update while the component is enabled.
 */
#include "playsets/quendle/town/CameraIntroMover.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "utils/math/Easing.h"

using namespace Engine;

namespace Quendle {

void CameraIntroMover::Declare(ClassBuilder& c) {
  c.Field("StartingHeight", &CameraIntroMover::m_StartingHeight);
  c.Field("ParallaxProjector", &CameraIntroMover::m_ParallaxProjector);
  c.Field("Speed", &CameraIntroMover::m_Speed);
}

void CameraIntroMover::SetPosition(float height) {
  m_ParallaxProjector->SetParallaxPosition({m_ParallaxProjector->GetParallaxPosition().X, height});
}

void CameraIntroMover::UpdateCameraIntroMover() {
  m_Progress += Time::GetFrameStep() * m_Speed;
  // At a speed of 0.5 this comes after 2 seconds. The height is then set to exactly 0, as the
  // easing is not asked beyond 1.
  const bool isDown = m_Progress > 1;
  SetPosition(isDown ? 0 : KippoEasing::Cubic::EaseInOut(m_StartingHeight, 0.0f, m_Progress));
  if (isDown) SetEnabled(false);
}

}  // namespace Quendle

ENGINE_CLASS(Quendle::CameraIntroMover)
