/*
 * Swings the lid in a task that runs over several frames and moves the state from Opening to Open,
 * or from Closing to Closed. Open and Close stop the task before they start another, so two never
 * pull at the angle together, and a lid caught halfway turns back from where it is.
 */
#include "playsets/kestrow/driving/vehicle/VehicleTrunk.h"

#include "audio/AudioSet.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "utils/math/Easing.h"

using namespace Engine;

namespace Kestrow::Driving {

void VehicleTrunk::Declare(ClassBuilder& c) {
  c.Field("ClosedRotation", &VehicleTrunk::m_ClosedRotation);
  c.Field("OpenRotation", &VehicleTrunk::m_OpenRotation);
  c.Field("State", &VehicleTrunk::m_State);
}

void VehicleTrunk::Open(bool isAnimated) {
  if (IsOpenOrOpening()) return;
  StopAllTasks();
  StartTask(OpenAsync(isAnimated));
  OnOpen.Raise(*this);
}

void VehicleTrunk::Close(bool isAnimated) {
  if (m_State == VehicleTrunkState::Closed || m_State == VehicleTrunkState::Closing) return;
  StopAllTasks();
  StartTask(CloseAsync(isAnimated));
  OnClose.Raise(*this);
}

void VehicleTrunk::OnVehicleDidChange(const VehicleTrunk* oldTrunk) {
  // Without animation, so that the new vehicle appears with its lid already in place.
  if (oldTrunk && oldTrunk->IsOpenOrOpening())
    Open(false);
  else
    Close(false);
}

FrameTask VehicleTrunk::OpenAsync(bool isAnimated) {
  m_State = VehicleTrunkState::Opening;
  if (isAnimated) co_await Seconds(0.5f);
  if (m_AudioSet) m_AudioSet->Play("Trunk Open");
  // The target is counted on from the current angle, so it may pass 360: from 350 to 10 the lid
  // turns 20 degrees, to 370, and not 340 back.
  float from = GetTransform().GetLocalAngle(), to = from + DeltaAngle(from, m_OpenRotation);
  for (float elapsed = 0; isAnimated && elapsed < 2;) {
    elapsed += Time::GetFrameStep();
    GetTransform().SetLocalAngle(KippoEasing::Elastic::EaseOut(from, to, Clamp01(elapsed / 2)));
    co_await NextFrame();
  }
  // Also the whole movement when it isn't animated, as the loop is then skipped.
  GetTransform().SetLocalAngle(to);
  m_State = VehicleTrunkState::Open;
}

FrameTask VehicleTrunk::CloseAsync(bool isAnimated) {
  m_State = VehicleTrunkState::Closing;
  float from = GetTransform().GetLocalAngle(), to = from + DeltaAngle(from, m_ClosedRotation);
  for (float elapsed = 0; isAnimated && elapsed < 0.75f;) {
    elapsed += Time::GetFrameStep();
    GetTransform().SetLocalAngle(KippoEasing::Elastic::EaseIn(from, to, Clamp01(elapsed / 0.75f), 30, 0.7f));
    co_await NextFrame();
  }
  if (m_AudioSet) m_AudioSet->Play("Trunk Close");
  GetTransform().SetLocalAngle(to);
  // The lid is already shut, but the state stays Closing for another half second.
  if (isAnimated) co_await Seconds(0.5f);
  m_State = VehicleTrunkState::Closed;
}

}  // namespace Kestrow::Driving

ENGINE_CLASS(Kestrow::Driving::VehicleTrunk)
