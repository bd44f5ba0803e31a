/*
 * Walks a creature along one road tile and draws it in when the vehicle comes near, when it is
 * tapped or when the tile ends. SetState starts the animation and sound of a state, and OnFrame
 * waits for that animation before it goes on. Each walk begins by adopting the tile underfoot and
 * measuring the height above it, which later steps keep.
 */
#include "playsets/kestrow/road/creatures/Turtle.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Queries.h"
#include "playsets/kestrow/LayerMask.h"
#include "playsets/kestrow/road/creatures/Passing.h"

using namespace Engine;

namespace Kestrow::Driving::Interactive {

void Turtle::Declare(ClassBuilder& c) {
  c.Field("HideDistance", &Turtle::m_HideDistance);
  c.Field("UnhideDistance", &Turtle::m_UnhideDistance);
  c.Field("MaxSpeed", &Turtle::m_MaxSpeed);
  c.Field("MaxAcceleration", &Turtle::m_MaxAcceleration);
}

void Turtle::SetState(State state) {
  if (std::exchange(m_CurrentState, state) == state) return;
  m_CurrentStateStartTime = Time::GetTime();
  if (state == State::Walking) return StartWalking();
  Show("Hit");
  if (KippoMesh::MeshAnimator* animator = GetCurrentAnimator()) {
    // Hide and TurnAround both draw it in, and Unhide plays the same animation backwards.
    state == State::Unhide ? animator->Reverse() : animator->Forward();
    animator->Play();
  }
  if (state == State::Hide) PlayHideSound();
}

void Turtle::StartWalking() {
  GetTouchArea().SetEnabled(true);
  m_RoadMask = Kestrow::LayerMask::GetMask({"Road"});
  // Must be cleared before GetRoadY is asked, which adopts the first tile it hits. At height 1.3
  // over a road at 1, the offset kept is 0.3.
  m_StartingTile = nullptr;
  Vector3 position = GetTransform().GetPosition();
  m_OffsetY = position.Y - GetRoadY(position.X).value_or(0);
  m_Speed = 0;
  Show("Idle");
}

void Turtle::OnFrame() {
  if (m_CurrentState == State::Walking) {
    if (!UpdateMovement())
      SetState(State::TurnAround);
    else if (ShouldHide())
      SetState(State::Hide);
    return;
  }
  // With nothing shown yet this counts as complete, so Unknown passes straight on to Walking.
  if (!IsAnimationComplete()) return;
  if (m_CurrentState == State::Unknown || m_CurrentState == State::Unhide) return SetState(State::Walking);
  if (GetVehicleDistance().value_or(INFINITY) <= m_UnhideDistance) return;
  // Turned while drawn in, just before it comes out.
  if (m_CurrentState == State::TurnAround)
    GetTransform().RotateAround(GetTransform().GetPosition(), GetTransform().GetUp(), 180);
  SetState(State::Unhide);
}

bool Turtle::UpdateMovement() {
  float seconds = Time::GetFrameStep();
  // With the defaults, a frame of 0.02 seconds would add 0.2, so the cap of 0.1 is reached at
  // once.
  m_Speed = std::min(m_Speed + m_MaxAcceleration * seconds, m_MaxSpeed);
  Vector3 position = GetTransform().GetPosition();
  float x = position.X + GetFacing(GetTransform()) * m_Speed * seconds;
  std::optional<float> roadY = GetRoadY(x);
  if (roadY) GetTransform().SetPosition({x, *roadY + m_OffsetY, position.Z});
  return roadY.has_value();
}

std::optional<float> Turtle::GetRoadY(float x) {
  // The ray rises from below and covers heights from -200 to 200.
  RayHit road = Engine::Physics::Raycast({x, -200}, {0, 1}, m_RoadMask, 400);
  if (!road) return std::nullopt;
  SceneObject& tile = road.Target->GetSceneObject();
  if (!m_StartingTile) m_StartingTile = &tile;
  // A neighbouring tile counts as no road, which ends the walk.
  if (m_StartingTile.Get() != &tile) return std::nullopt;
  return road.Point.Y;
}

bool Turtle::ShouldHide() const {
  // Gives a turtle that was tapped out beside the vehicle time to walk before it hides again.
  constexpr float MinWalkTime = 2;
  return Time::GetTime() - m_CurrentStateStartTime > MinWalkTime &&
         GetVehicleDistance().value_or(INFINITY) < m_HideDistance;
}

void Turtle::PlayHideSound() {
  if (m_HideSound) m_HideSound->PlayAfter(0.2f);
}

void Turtle::OnTouchDown() {
  if (m_CurrentState == State::Walking) {
    // SetState plays the sound for Hide alone, so a tapped turn plays it here, while a turn at the
    // tile's end is silent.
    PlayHideSound();
    SetState(State::TurnAround);
  } else if (m_CurrentState == State::Hide || m_CurrentState == State::TurnAround) {
    // Only OnFrame rotates the turtle, so a tap during TurnAround brings it out facing the same
    // way as before.
    SetState(State::Unhide);
  }
}

}  // namespace Kestrow::Driving::Interactive

ENGINE_CLASS(Kestrow::Driving::Interactive::Turtle)
