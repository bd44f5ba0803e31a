#pragma once

#include "engine/scene/Component.h"
#include "playset/core/spots/ISpotDriver.h"
#include "playset/scene/periodic/SineWave.h"

namespace KippoPlayset::Spots::PeriodicMotion {

// Base of the spot drivers that move something by a sine wave. It counts steps: a frequency of 1 takes two
// seconds.
class PeriodicDriver : public Engine::Component, public virtual ISpotDriver {
 public:
  static constexpr int FRAME_COUNT_PERIOD = 120;

  static void Declare(Engine::ClassBuilder& c);

  // To read and to change.
  Utils::SineWave& GetWave() { return m_Wave; }
  // For a scene's own events.
  void SetAmplitude(float amplitude) { m_Wave.Amplitude = amplitude; }
  void SetFrequency(float frequency) { m_Wave.Frequency = frequency; }
  int64_t GetFrameCount() const { return m_FrameCount; }
  void SetFrameCount(int64_t count) { m_FrameCount = count; }

  void OnEnable() override;
  void UpdateDriver() override;

 protected:
  virtual void Apply(float wave) = 0;
  // Flipped, it counts backwards.
  void Run(bool flipDirection) {
    m_IsRunning = true;
    m_FlipDirection = flipDirection;
  }

  Utils::SineWave m_Wave;
  bool m_StartEnabled = true;
  bool m_IsRunning = false;

 private:
  bool m_FlipDirection = false;
  int64_t m_FrameCount = 0;
};

}  // namespace KippoPlayset::Spots::PeriodicMotion
