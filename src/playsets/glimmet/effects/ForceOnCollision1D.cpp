/*
 * Watches the x of a moveable and sends a force whenever it crosses into or out of a stretch. The
 * check runs on enabling and after each move of the moveable, and m_IsArmed remembers the last
 * result, so that staying on one side sends nothing more.
 */
#include "playsets/glimmet/effects/ForceOnCollision1D.h"

#include "engine/scene/Transform.h"

using namespace Engine;

namespace Glimmet::Effects {

void ForceOnCollision1D::Declare(ClassBuilder& c) {
  c.Field("Moveable", &ForceOnCollision1D::m_Moveable);
  c.Field("Bounds", &ForceOnCollision1D::m_Bounds);
  c.Field("ForceMagnitude", &ForceOnCollision1D::m_ForceMagnitude);
  c.Field("Targets", &ForceOnCollision1D::m_Targets);
  c.Field("ForceDirectionOnEnter", &ForceOnCollision1D::m_ForceDirectionOnEnter);
  c.Field("ForceDirectionOnExit", &ForceOnCollision1D::m_ForceDirectionOnExit);
}

void ForceOnCollision1D::OnEnable() {
  // Sends the leaving force whatever the old state was. If the moveable is already inside, the
  // check below follows it with the entering one.
  SetArmed(false);
  Subscribe<&KippoPlayset::Core::Moveable::OnDidMove, &ForceOnCollision1D::CollisionDetection>(m_Moveable);
  CollisionDetection();
}

void ForceOnCollision1D::CollisionDetection() {
  // Converted on each check, so the stretch goes along when this object moves. Both edges count as
  // inside.
  auto edge = [&](float x) { return GetTransform().PointToScene({x, 0, 0}).X; };
  const float x = m_Moveable->GetPosition().X;
  if (bool isInside = edge(m_Bounds.X) <= x && x <= edge(m_Bounds.Y); isInside != m_IsArmed)
    SetArmed(isInside);
}

void ForceOnCollision1D::SetArmed(bool isArmed) {
  m_IsArmed = isArmed;
  Vector2 way = ForceUtil::GetForceVector(isArmed ? m_ForceDirectionOnEnter : m_ForceDirectionOnExit);
  // With the default magnitudes, up gives (0, 2) and right gives (0.25, 0).
  ForceUtil::Send(m_Targets, {way.X * m_ForceMagnitude.X, way.Y * m_ForceMagnitude.Y});
}

}  // namespace Glimmet::Effects

ENGINE_CLASS(Glimmet::Effects::ForceOnCollision1D)
