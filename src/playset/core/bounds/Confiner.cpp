/*
 * Works out how far pieces may go from the pan range, the present pan and the size of the view,
 * and holds a moveable within such limits. The two halves are separate: a caller gets a boundary
 * once and can apply it to many items.
 */
#include "playset/core/bounds/Confiner.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Panning {

void Confiner::Declare(ClassBuilder& c) {
  c.Field("Bounds", &Confiner::m_Bounds);
  c.Field("Camera", &Confiner::m_Camera);
  c.Field("Projector", &Confiner::m_Projector);
  c.Field("BoundaryInset", &Confiner::m_BoundaryInset);
  c.Field("ScreenExtents", &Confiner::m_ScreenExtents);
}

Vector2 Confiner::GetScreenExtents() {
  if (!m_ScreenExtents.IsNearZero()) return m_ScreenExtents;
  if (!m_Camera) m_Camera = Camera::GetMain();
  return m_Camera->GetSceneRect().Size() / 2;
}

Confiner::Boundary Confiner::CalculateBoundary(float parallaxDepth) {
  float view = m_Projector->GetParallaxPosition().X;
  // For a pan range of -10 to 20 and a view at 0 these are -10 and 20. When the view has overshot
  // an end, that side becomes 0, so the boundary still takes in the present view.
  float toLeft = std::min(-m_Bounds->GetMarginRight().X - view, 0.0f);
  float toRight = std::max(-m_Bounds->GetMarginLeft().X - view, 0.0f);
  float reach = GetScreenExtents().X - m_BoundaryInset;
  return {m_Projector->ProjectVector({toLeft, 0}, parallaxDepth).X - reach,
          m_Projector->ProjectVector({toRight, 0}, parallaxDepth).X + reach};
}

void Confiner::ApplyConfiner(Core::IMoveable* item, float min, float max, float bounciness) {
  Core::Moveable* moveable = Core::MoveableUtil::GetMoveable(item);
  if (!moveable) return;
  Vector2 position = moveable->GetPosition(), velocity = moveable->GetVelocity();
  float next = position.X + velocity.X;
  if (next >= min && next <= max) return;
  bool isLeft = next < min;
  // Only outward speed is turned round: -1 at the left edge becomes 0.4 with a bounciness of 0.4.
  // A piece already on its way back in keeps its speed.
  if (isLeft ? velocity.X < 0 : velocity.X > 0) velocity.X *= -bounciness;
  moveable->SetPosition({isLeft ? min : max, position.Y});
  moveable->SetVelocity(velocity);
}

}  // namespace KippoPlayset::Panning

ENGINE_CLASS(KippoPlayset::Panning::Confiner)
