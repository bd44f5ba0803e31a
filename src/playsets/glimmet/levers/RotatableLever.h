#pragma once

#include "playset/core/sockets/Socket.h"
#include "playsets/glimmet/levers/Lever.h"

namespace Glimmet::Spots::DunkTank {

// A lever with two positions. A drag, a tap, or enough weight in its socket tips it; after a while it comes
// back by itself, unless the weight is still there.
class RotatableLever final : public Lever {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Event<> OnDidActivate, OnDidDeactivate;

  void OnEnable() override;
  void UpdateDriver() override;

  // Tell the listeners that it has tipped, or come back, while it stays as it is.
  void NotifyDidActivate() { OnDidActivate.Raise(); }
  void NotifyDidDeactivate() { OnDidDeactivate.Raise(); }

 private:
  void AdjustLeverOnRelease(KippoTouch::Touch& touch) override;
  void OnGrab() { StopAllTasks(); }
  void OnLoaded() { Activate(false); }
  void OnUnloaded() { Deactivate(false); }
  bool IsHeavy() const {
    return m_LeverSocket && m_LeverSocket->GetNestedChildMass() >= m_LeverTriggerWeight;
  }
  // Unless they are forced, both go by the weight. Activate restarts the timeout in any case.
  void Activate(bool isForced);
  void Deactivate(bool isForced);
  void SetTipped(bool isActive);
  Engine::FrameTask WaitAndActivate();
  Engine::FrameTask WaitAndDeactivate();

  Engine::InChildren<KippoPlayset::Sockets::Socket> m_LeverSocket{this};
  float m_ActiveAngle = 0;
  // Seconds until it tries to come back; and until it tips again after a finger has lifted its weight.
  float m_ActiveTimeout = 1.5f, m_PauseAfterDeactivationTap = 1;
  float m_LeverTriggerWeight = 1;
  Engine::Ref<Engine::SceneObject> m_ActivateAudio, m_DeactivateAudio;

  bool m_IsActive = false;
};

}  // namespace Glimmet::Spots::DunkTank
