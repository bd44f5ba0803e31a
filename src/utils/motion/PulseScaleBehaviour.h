#pragma once

#include "utils/motion/ScaleBehaviour.h"

namespace KippoUtils {

// Lets its object swell and shrink for as long as it is enabled, to say "touch me". It counts frames, not
// seconds. When it is switched off, the scale stays as it was in that moment.
class PulseScaleBehaviour final : public ScaleBehaviour {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Starts with a new pulse.
  void Trigger();

  int GetAmplitudeInPercent() const { return m_AmplitudeInPercent; }
  void SetAmplitudeInPercent(int percent) { m_AmplitudeInPercent = percent; }
  // The frames of one pulse, at least 1.
  int GetPeriodInFrames() const { return m_PeriodInFrames; }
  void SetPeriodInFrames(int frames) { m_PeriodInFrames = frames; }

  void OnFrame() override;

 private:
  int m_AmplitudeInPercent = 10;
  int m_PeriodInFrames = 60;
};

}  // namespace KippoUtils
