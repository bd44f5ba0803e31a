/*
 * Claims the touches that begin within the bounds of its Align, and offers a task that quits the
 * app after a delay.
 */
#include "app/buttons/QuitButton.h"

#include "engine/frame/World.h"
#include "layout/Artboard.h"
#include "touch/CameraUtils.h"
#include "touch/TouchDispatcher.h"

using namespace Engine;
using namespace KippoTouch;

namespace KippoApp {

void QuitButton::Declare(ClassBuilder& c) {
  c.Field("Priority", &QuitButton::m_Priority);
  c.Field("TimeToWaitBeforeQuit", &QuitButton::m_TimeToWaitBeforeQuit);
}

void QuitButton::OnEnable() { RegisterWith(TouchDispatcher::GetInstance(), m_Priority, true); }

bool QuitButton::HitTest(const Touch& touch) {
  // The artboard is searched only until a camera is found, which is then kept.
  if (const auto* artboard = m_Camera ? nullptr : GetComponentInParents<KippoLayout::Artboard>())
    m_Camera = artboard->GetComponentInChildren<Camera>();
  if (!m_Camera || !m_Renderer || !m_Align) return false;
  const Bounds bounds = m_Align->GetBounds();
  const Vector3 offset = CameraUtils::TouchToWorldPoint(touch, GetTransform(), *m_Camera) - bounds.Center;
  // Extents are half sizes and the edges count: with a centre of 5 and an extent of 2, X hits from
  // 3 to 7.
  return std::abs(offset.X) <= bounds.Extents.X && std::abs(offset.Y) <= bounds.Extents.Y;
}

FrameTask QuitButton::WaitAndQuit(float secondsToWait) {
  co_await Seconds(secondsToWait);
  World::Current().RequestQuit();
}

}  // namespace KippoApp

ENGINE_CLASS(KippoApp::QuitButton)
