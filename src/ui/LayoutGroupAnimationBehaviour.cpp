/*
 * Makes the spacing of a layout group bounce again and again. OnStart remembers the spacing, and
 * OnFrame starts a new Bounce whenever none is running; without a layout nothing happens.
 */
#include "ui/LayoutGroupAnimationBehaviour.h"

#include "engine/frame/Clock.h"

using namespace Engine;

namespace KippoUI {

void LayoutGroupAnimationBehaviour::Declare(ClassBuilder& c) {
  c.Field("TimeBeforeBounce", &LayoutGroupAnimationBehaviour::m_TimeBeforeBounce);
  c.Field("BounceDuration", &LayoutGroupAnimationBehaviour::m_BounceDuration);
  c.Field("BounceCurve", &LayoutGroupAnimationBehaviour::m_BounceCurve);
  c.Field("BounceDistance", &LayoutGroupAnimationBehaviour::m_BounceDistance);
}

void LayoutGroupAnimationBehaviour::OnStart() {
  m_Layout = GetComponent<LayoutGroup>();
  if (m_Layout) m_StartingWidth = m_Layout->GetSpacing();
}

void LayoutGroupAnimationBehaviour::OnFrame() {
  if (m_Layout && !m_BounceTask.IsRunning()) m_BounceTask = StartTask(Bounce());
}

FrameTask LayoutGroupAnimationBehaviour::Bounce() {
  // The last bounce may have been cut short, when the object was switched off.
  m_Layout->SetSpacing(m_StartingWidth);
  for (float time = 0; time < m_TimeBeforeBounce; time += Time::GetFrameStep()) co_await NextFrame();
  // With a duration of 0 the loop is skipped, so the division is never by zero. Halfway through,
  // the curve is read at 0.5.
  for (float time = 0; time < m_BounceDuration; time += Time::GetFrameStep()) {
    m_Layout->SetSpacing(m_StartingWidth +
                         m_BounceCurve.Evaluate(time / m_BounceDuration) * m_BounceDistance);
    co_await NextFrame();
  }
  // The loop ends without reading the curve at 1, so the spacing is put back here.
  m_Layout->SetSpacing(m_StartingWidth);
}

}  // namespace KippoUI

ENGINE_CLASS(KippoUI::LayoutGroupAnimationBehaviour)
