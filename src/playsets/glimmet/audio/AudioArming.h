#pragma once

#include "engine/scene/Component.h"
#include "playset/core/audio/AudioGate.h"

namespace Glimmet::Audio {

// A member of the games that keep quiet until the AudioGate has been open for half a second.
class AudioArming {
 public:
  bool IsArmed() const { return m_IsArmed; }
  // Call it in each OnEnable: switching the owner's object off ends the wait.
  void Start(Engine::Component& owner) {
    if (!m_IsArmed && !m_Task.IsRunning()) m_Task = owner.StartTask(WaitAndArm());
  }

 private:
  Engine::FrameTask WaitAndArm() {
    while (!KippoPlayset::Audio::AudioGate::IsOpen()) co_await Engine::NextFrame();
    co_await Engine::Seconds(0.5f);
    m_IsArmed = true;
  }

  bool m_IsArmed = false;
  Engine::TaskHandle m_Task;
};

}  // namespace Glimmet::Audio
