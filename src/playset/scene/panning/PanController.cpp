/*
 * Carries out one step of the pan. Tracker, damper, dragger and limiter act in turn, and ApplyPan
 * then turns the velocity of the pan moveable into a new parallax position.
 */
#include "playset/scene/panning/PanController.h"

#include <stdexcept>

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Panning {

void PanController::Declare(ClassBuilder& c) {
  c.Field("Damper", &PanController::m_Damper);
  c.Field("Dragger", &PanController::m_Dragger);
  c.Field("Limiter", &PanController::m_Limiter);
  c.Field("Tracker", &PanController::m_Tracker);
}

Parallax::ParallaxTransform& PanController::GetParallaxTransform() const {
  const Core::Moveable* moveable = GetMoveable();
  auto* parallax = moveable ? moveable->GetComponent<Parallax::ParallaxTransform>() : nullptr;
  if (!parallax || !parallax->GetProjector())
    throw std::logic_error(
        "The first Moveable below a PanController needs a ParallaxTransform and a ParallaxProjector.");
  return *parallax;
}

void PanController::UpdatePan() {
  // Fetched first, so that a wrong setup throws before any force has been applied.
  Parallax::ParallaxTransform& parallax = GetParallaxTransform();
  m_Tracker->ApplyTrackingForce();
  // Damping comes before the drag, which sets the velocity outright and so is not weakened by it.
  m_Damper->ApplyDamping(*GetMoveable());
  m_Dragger->ApplyDragForce();
  m_Limiter->ApplyLimiter();
  ApplyPan(*GetMoveable(), parallax);
}

void PanController::ApplyPan(Core::Moveable& moveable, Parallax::ParallaxTransform& parallax) const {
  // The dragger multiplies its velocity by the motion scale, and this takes it out again: at scale
  // 2 and response 0.5, a distance of 10 gives velocity 10 and a step of 5.
  Vector2 next = moveable.GetPosition() + moveable.GetVelocity() / m_Dragger->GetMotionScale();
  // A NaN here would take the whole scene away for good, and anybody may set the velocity.
  if (!std::isfinite(next.X) || !std::isfinite(next.Y)) return moveable.SetLocalVelocity({});
  parallax.SetParallaxPosition(
      parallax.GetProjector()->InverseProjectPoint(next, parallax.GetParallaxDepth()));
  parallax.ApplyParallaxPosition();
}

}  // namespace KippoPlayset::Panning

ENGINE_CLASS(KippoPlayset::Panning::PanController)
