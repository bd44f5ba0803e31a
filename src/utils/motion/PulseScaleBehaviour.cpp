/*
 * Moves the local scale along a sine around the scale at rest, one step per frame. Trigger and
 * OnFrame call Init first, since each result is built from the scale at rest and not from the last
 * frame.
 */
#include "utils/motion/PulseScaleBehaviour.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoUtils {

void PulseScaleBehaviour::Declare(ClassBuilder& c) {
  c.Field("AmplitudeInPercent", &PulseScaleBehaviour::m_AmplitudeInPercent);
  c.Field("PeriodInFrames", &PulseScaleBehaviour::m_PeriodInFrames);
  c.Method("Trigger", &PulseScaleBehaviour::Trigger);
}

void PulseScaleBehaviour::Trigger() {
  Init();
  m_FrameCount = 0;
  GetTransform().SetLocalScale(GetInitialScale());
  SetEnabled(true);
}

void PulseScaleBehaviour::OnFrame() {
  Init();
  // A period of 0 would divide by zero below.
  int period = std::max(m_PeriodInFrames, 1);
  m_FrameCount = (m_FrameCount + 1) % period;
  // With a period of 60 and 10 percent, frame 15 gives 1.1 times the scale at rest and frame 45
  // gives 0.9.
  float swing = std::sin(2 * Pi * static_cast<float>(m_FrameCount) / static_cast<float>(period));
  GetTransform().SetLocalScale(GetInitialScale() *
                               (1 + swing * static_cast<float>(m_AmplitudeInPercent) / 100));
}

}  // namespace KippoUtils

ENGINE_CLASS(KippoUtils::PulseScaleBehaviour)
