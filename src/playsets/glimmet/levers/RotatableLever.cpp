/*
 * Keeps a lever at one of two angles and tells listeners when it changes over. Drags move the
 * target directly in UpdateDriver, while releases, socket events and the two timed tasks go
 * through Activate and Deactivate; all of them end in SetTipped, which alone changes m_IsActive. A
 * grab stops the running task, and the release decides afresh which one to start.
 */
#include "playsets/glimmet/levers/RotatableLever.h"

#include "engine/core/Fields.h"
#include "playset/core/audio/AudioUtil.h"

using namespace Engine;
using namespace KippoPlayset;

namespace Glimmet::Spots::DunkTank {

void RotatableLever::Declare(ClassBuilder& c) {
  Lever::Declare(c);
  c.Field("LeverSocket", &RotatableLever::m_LeverSocket);
  c.Field("ActiveAngle", &RotatableLever::m_ActiveAngle);
  c.Field("ActiveTimeout", &RotatableLever::m_ActiveTimeout);
  c.Field("PauseAfterDeactivationTap", &RotatableLever::m_PauseAfterDeactivationTap);
  c.Field("LeverTriggerWeight", &RotatableLever::m_LeverTriggerWeight);
  c.Field("ActivateAudio", &RotatableLever::m_ActivateAudio);
  c.Field("DeactivateAudio", &RotatableLever::m_DeactivateAudio);
  c.Method("NotifyDidActivate", &RotatableLever::NotifyDidActivate);
  c.Method("NotifyDidDeactivate", &RotatableLever::NotifyDidDeactivate);
}

void RotatableLever::OnEnable() {
  Lever::OnEnable();
  Subscribe<&Core::Grabbable::OnGrab, &RotatableLever::OnGrab>(m_Grabbable);
  Subscribe<&Sockets::Socket::OnDidAttachInChildren, &RotatableLever::OnLoaded>(m_LeverSocket);
  Subscribe<&Sockets::Socket::OnDidDetachInChildren, &RotatableLever::OnUnloaded>(m_LeverSocket);
}

void RotatableLever::UpdateDriver() {
  if (!m_RotationSpring) return;
  if (IsGrabbed()) {
    // The active angle may lie on either side of the rest angle, so the limits are sorted first.
    // Between them m_IsActive keeps its last value.
    DragLever(std::min(m_RestAngle, m_ActiveAngle), std::max(m_RestAngle, m_ActiveAngle));
    // The limits are met exactly, by clamping. No timeout runs while the finger holds it down.
    if (GetTargetAngle() == m_ActiveAngle) {
      SetTipped(true);
      StopAllTasks();
    } else if (GetTargetAngle() == m_RestAngle) {
      SetTipped(false);
    }
  }
  // Runs without a finger too, since the spring is what brings the lever to a target set by a tap,
  // a weight or a timeout.
  m_RotationSpring->ApplySpring();
}

void RotatableLever::AdjustLeverOnRelease(KippoTouch::Touch& touch) {
  float fromRest = std::abs(GetTargetAngle() - m_RestAngle),
        fromActive = std::abs(GetTargetAngle() - m_ActiveAngle);
  // A tap switches to the other position. A drag goes to the nearer one: with rest 0 and active
  // 40, a release at 25 tips it and one at 15 does not, unless the socket is heavy. At exactly 0
  // even a heavy lever goes back, until the pause is over.
  if (touch.IsTap() ? !m_IsActive : fromRest > 0 && (fromActive < fromRest || IsHeavy()))
    return Activate(true);
  Deactivate(true);
  StopAllTasks();
  if (GetSceneObject().IsActive()) StartTask(WaitAndActivate());
}

void RotatableLever::Activate(bool isForced) {
  if (isForced || (!m_IsActive && IsHeavy())) SetTipped(true);
  StopAllTasks();
  if (GetSceneObject().IsActive()) StartTask(WaitAndDeactivate());
}

void RotatableLever::Deactivate(bool isForced) {
  // If the weight keeps it down when the timeout ends, no new wait begins; the detaching of the
  // weight brings it back.
  if (isForced || (m_IsActive && !IsHeavy())) SetTipped(false);
}

void RotatableLever::SetTipped(bool isActive) {
  // The target is set even when the state stays the same, so a lever let go between the angles
  // still goes to one of them, without sound or event.
  SetTargetAngle(isActive ? m_ActiveAngle : m_RestAngle);
  if (std::exchange(m_IsActive, isActive) == isActive) return;
  KippoPlayset::Audio::AudioUtil::PlayAudio((isActive ? m_ActivateAudio : m_DeactivateAudio).Get());
  isActive ? NotifyDidActivate() : NotifyDidDeactivate();
}

FrameTask RotatableLever::WaitAndActivate() {
  co_await Seconds(m_PauseAfterDeactivationTap);
  Activate(false);
}

FrameTask RotatableLever::WaitAndDeactivate() {
  co_await Seconds(m_ActiveTimeout);
  Deactivate(false);
}

}  // namespace Glimmet::Spots::DunkTank

ENGINE_CLASS(Glimmet::Spots::DunkTank::RotatableLever)
