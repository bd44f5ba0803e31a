#pragma once

#include "engine/drawing/Camera.h"
#include "engine/drawing/Renderer.h"
#include "engine/scene/Lookup.h"
#include "layout/Align.h"
#include "touch/ISingleTouchObserver.h"

namespace KippoApp {

// A button on an artboard that keeps the touches that begin on it, within the bounds of its Align, from the
// scene below. A tap does not end the app: on this platform that is up to the back key, or to whoever starts
// WaitAndQuit.
class QuitButton : public Engine::Component, public virtual KippoTouch::ISingleTouchObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Counts from the next time it is enabled.
  int GetPriority() const { return m_Priority; }
  void SetPriority(int priority) { m_Priority = priority; }
  float GetTimeToWaitBeforeQuit() const { return m_TimeToWaitBeforeQuit; }

  // Never without a camera on the artboard, or without a picture.
  bool HitTest(const KippoTouch::Touch& touch);
  // Ends the app after so many seconds of game time.
  Engine::FrameTask WaitAndQuit(float secondsToWait);

  void OnEnable() override;
  bool OnTouchBegan(KippoTouch::Touch& touch) override { return HitTest(touch); }
  void OnTouchMoved(KippoTouch::Touch&) override {}
  void OnTouchEnded(KippoTouch::Touch&) override {}
  void OnTouchCancelled(KippoTouch::Touch&) override {}

 private:
  int m_Priority = 100;
  float m_TimeToWaitBeforeQuit = 0;
  Engine::OnSelf<KippoLayout::Align> m_Align{this};
  Engine::Ref<Engine::Camera> m_Camera;
  Engine::InChildren<Engine::Renderer> m_Renderer{this};
};

}  // namespace KippoApp
