/*
 * Takes a bird from its perch into flight and back, as a cycle of states. OnFrame decides when to
 * move on, and SetState shows the animation and notes the time. The takeoff animation plays on the
 * spot until its lift-off frame, when a callback from the animator gives the bird its speed. It
 * returns hidden, and shows itself once the camera is far enough away.
 */
#include "playsets/kestrow/road/creatures/Pigeon.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/drawing/Camera.h"
#include "engine/frame/Clock.h"
#include "mesh/MeshAnimatorObserver.h"
#include "playsets/kestrow/road/creatures/Passing.h"

using namespace Engine;

namespace Kestrow::Driving::Interactive {

void Pigeon::Declare(ClassBuilder& c) {
  c.Field("ReactionDistance", &Pigeon::m_ReactionDistance);
  c.Field("FeathersTemplate", &Pigeon::m_FeathersTemplate);
  c.Field("LiftOffFrame", &Pigeon::m_LiftOffFrame);
}

void Pigeon::OnStart() {
  // Recorded before any flight, since Reset puts the bird back here.
  m_StartingPosition = GetTransform().GetPosition();
  SetState(State::Standing);
}

void Pigeon::SetState(State state) {
  if (std::exchange(m_CurrentState, state) == state) return;
  m_CurrentStateStartTime = Time::GetTime();
  switch (state) {
    case State::Unknown:
      return;
    case State::Standing:
      CleanUpFeathers();
      return Show("Idle");
    case State::Takeoff:
      return TakeOff();
    case State::Flying:
      return Show("FlyingLoop");
    case State::Reset:
      // The empty animation comes first, so that the jump back to the perch is not seen.
      Show("None");
      return GetTransform().SetPosition(m_StartingPosition);
    case State::Die:
      CleanUpFeathers();
      return Destroy(&GetSceneObject());
  }
}

void Pigeon::TakeOff() {
  // Clears the last flight's motion. UpdatePosition already runs during Takeoff, and would
  // otherwise carry the bird off before its lift-off frame.
  m_Velocity = m_Acceleration = {};
  Play("Takeoff");
  if (KippoMesh::MeshAnimator* animator = GetCurrentAnimator())
    animator->GetSceneObject()
        .GetOrAddComponent<KippoMesh::MeshAnimatorObserver>()
        .JumpDelegate.Add<&Pigeon::OnMeshAnimatorJump>(*this);
  if (!m_FeathersTemplate) return;
  // The feathers go under the root and not under the pigeon, so they stay behind when it flies.
  SceneObject& feathers = Clone(*m_FeathersTemplate, &GetSceneObject().GetRoot());
  feathers.GetTransform().SetPosition(GetTransform().GetPosition());
  feathers.GetTransform().SetRotation(GetTransform().GetRotation());
  m_FeathersAnimator = feathers.GetComponent<KippoMesh::MeshAnimator>();
}

void Pigeon::OnMeshAnimatorJump(KippoMesh::MeshAnimator& animator) {
  if (m_CurrentState != State::Takeoff || animator.GetCurrentIndex() != m_LiftOffFrame) return;
  float direction = GetFacing(GetTransform());
  // Facing left, with both draws at 0.5, the velocity is (-0.75, 1) and the acceleration (-0.5,
  // 1.25).
  m_Velocity = {direction * (Random::Value() + 1) / 2, 1};
  m_Acceleration = {direction * 0.5f, 0.5f * Random::Value() + 1};
}

void Pigeon::OnFrame() {
  constexpr float UnwatchedDistance = 8;
  if (m_CurrentState == State::Unknown) {
    SetState(State::Standing);
  } else if (m_CurrentState == State::Standing) {
    if (GetVehicleDistance().value_or(INFINITY) < m_ReactionDistance) SetState(State::Takeoff);
  } else if (m_CurrentState == State::Takeoff) {
    UpdatePosition();
    if (IsAnimationComplete()) SetState(State::Flying);
  } else if (m_CurrentState == State::Flying) {
    UpdatePosition();
    if (HasFlownAway()) SetState(State::Reset);
  } else if (const Camera* camera = Camera::GetMain(); camera && m_CurrentState == State::Reset) {
    // Measured from the perch, not from the bird. Without a main camera the bird stays hidden.
    if (Vector2::Distance(camera->GetTransform().GetPosition().XY(), m_StartingPosition.XY()) >
        UnwatchedDistance)
      SetState(State::Standing);
  }
}

void Pigeon::UpdatePosition() {
  m_Velocity += m_Acceleration * Time::GetFrameStep();
  GetTransform().SetPosition(GetTransform().GetPosition() + m_Velocity * Time::GetFrameStep());
}

bool Pigeon::HasFlownAway() const {
  constexpr float MinFlightTime = 5;
  // The time counts from the start of Flying, not from the takeoff. Playing feathers also hold the
  // bird here, because the return to Standing destroys them.
  return Time::GetTime() - m_CurrentStateStartTime > MinFlightTime &&
         !(GetCurrentAnimator() && GetCurrentAnimator()->IsVisible()) &&
         !(m_FeathersAnimator && m_FeathersAnimator->IsPlaying());
}

void Pigeon::CleanUpFeathers() {
  if (m_FeathersAnimator) Destroy(&m_FeathersAnimator->GetSceneObject());
}

}  // namespace Kestrow::Driving::Interactive

ENGINE_CLASS(Kestrow::Driving::Interactive::Pigeon)
