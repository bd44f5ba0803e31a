#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Kestrow {

// A label with the mean frame rate, the target rate and the physics step. Every scene's controller has one.
// It switches itself off at its start: a developer enables it afterwards.
class FramesPerSecond final : public Engine::Component {
 public:
  const std::string& GetLabel() const { return m_Label; }

  void OnEnable() override;
  void OnStart() override { SetEnabled(false); }
  void OnFrame() override;

 private:
  // In seconds.
  static constexpr float UpdateInterval = 0.5f;

  void OnGui();

  float m_SummedRates = 0;
  int m_Frames = 0;
  float m_TimeLeft = UpdateInterval;
  std::string m_Label;
};

}  // namespace Kestrow
