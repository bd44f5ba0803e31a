/*
 * Opens a scene in two calls. InitStagings has to come first: it attaches the pieces of all
 * stagings, settles which one is selected and puts the view to the left of it. PresentStaging
 * starts the reactors of that one and the pan, which gains speed until it can coast the rest of
 * the way.
 */
#include "playset/scene/stagings/StagingController.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "playset/core/parallax/ParallaxProjector.h"
#include "playset/core/parallax/ParallaxTransform.h"

using namespace Engine;

namespace KippoPlayset::Stagings {

void StagingController::Declare(ClassBuilder& c) {
  c.Field("PanController", &StagingController::m_PanController);
  c.Field("PanDistance", &StagingController::m_PanDistance);
  c.Field("PanForce", &StagingController::m_PanForce);
  c.Field("SelectedStaging", &StagingController::m_SelectedStaging);
  c.Field("Stagings", &StagingController::m_Stagings);
}

void StagingController::InitStagings() {
  if (std::exchange(m_IsInitialized, true)) return;
  for (const Staging& staging : m_Stagings) staging.AttachPieces();
  if (!m_SelectedStaging && !m_Stagings.empty())
    m_SelectedStaging =
        m_Stagings[static_cast<size_t>(Random::Range(0, static_cast<int>(m_Stagings.size())))];
  if (m_SelectedStaging && m_PanController)
    m_PanController->GetParallaxTransform().GetProjector()->SetParallaxPosition(
        m_SelectedStaging->GetProjectorPosition() - Vector2(m_PanDistance, 0));
}

void StagingController::PresentStaging() {
  if (std::exchange(m_DidPresent, true) || !m_SelectedStaging) return;
  m_SelectedStaging->StartReactors();
  if (m_PanController) StartTask(UpdatePan());
}

Vector2 StagingController::CalculatePanVelocity() const {
  Vector2 way = m_PanController->GetParallaxTransform().GetProjector()->GetParallaxPosition() -
                m_SelectedStaging->GetProjectorPosition();
  float damping = m_PanController->GetDamper()->GetDamping();
  // If a step first takes the share d from the velocity v and then moves, the coast adds up to v *
  // (1 - d) / d, and this solves that for v. With d = 0.2, a motion scale of 1 and a way of -4, v
  // is -1, and -0.8, -0.64 and so on sum to -4. A damping of 1 would divide by zero.
  return damping < 1 ? way * m_PanController->GetDragger()->GetMotionScale() * damping / (1 - damping)
                     : Vector2();
}

FrameTask StagingController::UpdatePan() {
  Ref<Core::Moveable> pan = m_PanController->GetMoveable();
  // The speed grows while the speed needed shrinks with the way left, so the two meet.
  while (!m_PanController->GetDragger()->IsGrabbed() &&
         pan->GetVelocity().LengthSquared() < CalculatePanVelocity().LengthSquared()) {
    pan->SetVelocity(pan->GetVelocity() - Vector2(m_PanForce, 0));
    co_await NextFrame();
  }
  pan->SetVelocity(CalculatePanVelocity());
}

}  // namespace KippoPlayset::Stagings

ENGINE_CLASS(KippoPlayset::Stagings::StagingController)
