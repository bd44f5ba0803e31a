#pragma once

#include <limits>
#include <optional>

#include "devui/stats/StatsWindow.h"
#include "engine/assets/AssetHandle.h"

namespace KippoDebug {

// Measures the frame rate on request, in real time: a moving average, and its lowest value after a warm-up.
class FrameRateStatsWindow final : public StatsWindow {
 public:
  enum class SamplingState { Unavailable = 0, WarmingUp = 1, Sampling = 2, Done = 3 };

  // It also stops when the window is switched off.
  void StartSampling();
  void StopSampling();
  SamplingState GetState() const { return m_SamplingState; }
  float GetAvgFPS() const { return m_AvgFPS; }
  float GetMinFPS() const { return m_MinFPS; }

  void OnStart() override;
  void OnDisable() override;

 private:
  std::string GetTitle() const override;
  void DrawContents() override;
  const Engine::GuiSkin* GetSkin() override;
  Engine::FrameTask Sample();

  SamplingState m_SamplingState = SamplingState::Unavailable;
  float m_AvgFPS = 0, m_MinFPS = std::numeric_limits<float>::infinity();
  // Lazy, and the app need not have one.
  std::optional<Engine::AssetHandle<Engine::GuiSkin>> m_Skin;
};

}  // namespace KippoDebug
