/*
 * Moves the door between two positions taken from the bounds of the mask, and tells listeners
 * about it. Open and Close start a Roll, which waits, moves the door over the frames and reports
 * through SetState, where m_State changes and the events are raised. The first SetState out of
 * Unknown measures the two positions instead of raising an event, so it must come before they are
 * used. OnStart sees to that unless a Roll has done so already.
 */
#include "playsets/kestrow/story/garage/DoorController.h"

#include "audio/AudioSet.h"
#include "engine/core/Log.h"
#include "engine/drawing/Renderer.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "utils/components/RendererExtensions.h"
#include "utils/math/Easing.h"

using namespace Engine;

namespace Kestrow::Garage {

namespace {

// In seconds.
constexpr float RollDuration = 1.5f;

}  // namespace

void DoorController::OnStart() {
  if (m_State == DoorState::Unknown) SetState(DoorState::Closed);
}

float DoorController::GetOpenness() const {
  // With the shut door at -2 and the open one at 2, a height of 1 gives 0.75.
  return InverseLerp(m_ClosedPosition.Y, m_OpenPosition.Y, GetTransform().GetPosition().Y);
}

void DoorController::Open(bool animated, float delay) {
  // The state changes only after the delay, so a second Open during the wait gets past this line
  // and starts the wait anew.
  if (m_State == DoorState::Open || m_State == DoorState::Opening) return;
  StopAllTasks();
  StartTask(Roll(true, animated, delay));
}

void DoorController::Close(bool animated, float delay) {
  if (m_State == DoorState::Closed || m_State == DoorState::Closing) return;
  StopAllTasks();
  StartTask(Roll(false, animated, delay));
}

FrameTask DoorController::Roll(bool opens, bool animated, float delay) {
  if (delay > 0) {
    co_await Seconds(delay);
  }
  // Must come before the positions are read: on a door that is still Unknown this call measures
  // them.
  SetState(opens ? DoorState::Opening : DoorState::Closing);
  const Vector3 start = GetTransform().GetPosition();
  const Vector3 target = opens ? m_OpenPosition : m_ClosedPosition;

  if (animated && m_AudioSet) m_AudioSet->Play(opens ? "Open" : "Close");
  // Without animation the loop is skipped, and the "will" and "did" events follow each other with
  // no frame between them.
  for (float elapsed = 0; animated && elapsed < RollDuration;) {
    elapsed += Time::GetFrameStep();
    // The last step may overshoot: 1.52 seconds of 1.5 still count as 1.
    float way = Clamp01(elapsed / RollDuration);
    GetTransform().SetPosition(opens ? KippoEasing::Cubic::EaseIn(start, target, way)
                                     : KippoEasing::Bounce::EaseOut(start, target, way));
    co_await NextFrame();
  }
  GetTransform().SetPosition(target);
  SetState(opens ? DoorState::Open : DoorState::Closed);
}

void DoorController::SetState(DoorState state) {
  // Stored before the events are raised, so a listener that asks GetState gets the new state.
  DoorState old = std::exchange(m_State, state);
  if (old == state) return;
  if (old == DoorState::Unknown) return InitOpenAndClosedPositions();
  switch (state) {
    case DoorState::Closed:
      return OnDoorDidClose.Raise(*this);
    case DoorState::Closing:
      return OnDoorWillClose.Raise(*this);
    case DoorState::Open:
      return OnDoorDidOpen.Raise(*this);
    case DoorState::Opening:
      return OnDoorWillOpen.Raise(*this);
    case DoorState::Unknown:
      return;
  }
}

void DoorController::InitOpenAndClosedPositions() {
  SceneObject* mask = FindSceneObject("GarageMask");
  Renderer* renderer = mask ? mask->GetComponent<Renderer>() : nullptr;
  if (!renderer) return Log::Message(this, "Could not find garage mask");

  Bounds bounds = KippoUtils::RendererExtensions::GetBounds(*renderer);
  float depth = GetTransform().GetPosition().Z;
  m_ClosedPosition = {bounds.Center.X, bounds.Min().Y, depth};
  m_OpenPosition = {bounds.Center.X, bounds.Max().Y, depth};
}

}  // namespace Kestrow::Garage

ENGINE_CLASS(Kestrow::Garage::DoorController)
