/*
 * Moves a cup along its local x between two ends. UpdateMovement takes one step: a grab overrides
 * the velocity, friction is applied, the cup moves, and at an end it turns round. m_IsActive,
 * switched by the two public calls, is passed to the friction and decides whether a release may
 * send the cup off again.
 */
#include "playsets/glimmet/teacups/TeaCupMovement.h"

#include "engine/core/Fields.h"

using namespace Engine;
using namespace KippoPlayset::Core;

namespace Glimmet::Spots::TeaCupRide {

void TeaCupMovement::Declare(ClassBuilder& c) {
  Cruiser::Declare(c);
  c.Field("Moveable", &TeaCupMovement::m_Moveable);
  c.Field("Grabbable", &TeaCupMovement::m_Grabbable);
  c.Field("Left", &TeaCupMovement::m_Left);
  c.Field("Right", &TeaCupMovement::m_Right);
}

void TeaCupMovement::OnEnable() {
  Subscribe<&Grabbable::OnGrab, &TeaCupMovement::OnGrab>(m_Grabbable);
  Subscribe<&Grabbable::OnRelease, &TeaCupMovement::OnRelease>(m_Grabbable);
}

void TeaCupMovement::EnableTeacupMovement() {
  // A repeated call changes nothing, so a cup under way keeps its speed when another rider sits
  // down.
  if (std::exchange(m_IsActive, true)) return;
  m_Moveable->SetLocalVelocity({GetStartingVelocity(), 0});
  m_TeaCupAudio->EnableVelocityBasedAudio();
}

void TeaCupMovement::DisableTeacupMovement() {
  if (std::exchange(m_IsActive, false)) m_TeaCupAudio->DisableVelocityBasedAudio();
}

void TeaCupMovement::OnRelease() {
  // The grab turned the sound on even with the ride stopped, so the release has to turn it off.
  if (!m_IsActive) return m_TeaCupAudio->DisableVelocityBasedAudio();
  // A finger at rest leaves a speed that is only nearly 0, from which the cup would take many seconds.
  if (std::abs(m_Moveable->GetLocalVelocity().X) < m_StartingSpeed)
    m_Moveable->SetLocalVelocity({GetStartingVelocity(), 0});
}

void TeaCupMovement::UpdateMovement() {
  if (m_Grabbable && m_Grabbable->IsGrabbed()) {
    float pull = GetDrag(*m_Grabbable, *m_Moveable).X, x = m_Moveable->GetLocalPosition().X;
    // At an end a pull may only lead back inwards: at m_Right a pull of 2 becomes 0, and one of -2
    // stays.
    if (x <= m_Left) pull = std::max(pull, 0.0f);
    if (x >= m_Right) pull = std::min(pull, 0.0f);
    m_Moveable->SetVelocity({pull, 0});
  }
  ApplyFriction(*m_Moveable, m_IsActive);
  NoteDirection(m_Moveable->GetLocalVelocity().X);
  m_Moveable->ApplyVelocity();

  // Only on the way out: a slow cup needs several steps to come back from beyond its end.
  constexpr float Overshoot = 0.01f;
  Vector2 position = m_Moveable->GetLocalPosition(), velocity = m_Moveable->GetLocalVelocity();
  if (velocity.X < 0 ? position.X < m_Left : velocity.X > 0 && position.X > m_Right) {
    // With m_Right at 3, a cup at 3.2 moving right is put at 3.01 and sent left.
    m_Moveable->SetLocalPosition({velocity.X < 0 ? m_Left - Overshoot : m_Right + Overshoot, position.Y});
    m_Moveable->SetLocalVelocity(-velocity);
  }
}

}  // namespace Glimmet::Spots::TeaCupRide

ENGINE_CLASS(Glimmet::Spots::TeaCupRide::TeaCupMovement)
