#pragma once

#include "app/views/View.h"

namespace KippoApp {

// Ways for a view to come into the middle of its canvas, and to go. Run them on the view, one at a time. One
// that is not animated is over in its first step.
class TransitionUtil {
 public:
  // 0.3 seconds.
  static Engine::FrameTask FadeIn(View& view, bool animated);
  static Engine::FrameTask FadeOut(View& view, bool animated);
  // 0.7 seconds: it springs to its size, or to 0.7 of it.
  static Engine::FrameTask PopIn(View& view, bool animated);
  static Engine::FrameTask PopOut(View& view, bool animated);
  // 0.3 seconds: from 40 units below, and back there.
  static Engine::FrameTask SlideIn(View& view, bool animated);
  static Engine::FrameTask SlideOut(View& view, bool animated);

  // Goes from 0 to 1 while t goes from start to end, and stands still before and after.
  static float Shift(float start, float end, float t) { return Engine::Clamp01((t - start) / (end - start)); }
};

}  // namespace KippoApp
