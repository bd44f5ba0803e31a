/*
 * Brings a view to the middle of its canvas, or away from it, by alpha, height and scale. Each
 * transition hands Run a duration, a start, an end and a function that turns progress into a Look,
 * and Run passes one Look per frame to Show. Show writes all three values each time, so nothing of
 * an earlier transition remains, but two at once would overwrite each other.
 */
#include "app/views/TransitionUtil.h"

#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "utils/math/Easing.h"

using namespace Engine;
using KippoEasing::Cubic;

namespace KippoApp {
namespace {

constexpr float ShortTime = 0.3f, PopTime = 0.7f, PopScale = 0.7f, SlideWay = 40;

// How a view looks at one moment.
struct Look {
  float Alpha = 1;
  // From the middle of the canvas.
  float Y = 0;
  float Scale = 1;
};

struct Transition {
  float Duration;
  Look Start, End;
  // For t from 0 to 1.
  Look (*At)(float t);
};

// The form for vectors, whose amplitude is a part of the way.
float Spring(float from, float to, float t) {
  return KippoEasing::Elastic::EaseOut(Vector3::One() * from, Vector3::One() * to, t, 0.5f, 0.7f).X;
}

void Show(View& view, Look look) {
  const Canvas* canvas = view.GetCanvas();
  // Read anew for each look, so the view stays centred if the canvas changes its size meanwhile.
  Vector2 center = canvas ? canvas->GetRectTransform().GetRect().Center() : Vector2();
  view.GetGroup().SetAlpha(look.Alpha);
  view.GetTransform().SetLocalPosition(center + Vector2(0, look.Y));
  view.GetTransform().SetLocalScale(Vector3::One() * look.Scale);
}

// The transition is taken by value because the task outlives the call that made it. The view is
// only referred to and must last until the end.
FrameTask Run(View& view, bool animated, Transition transition) {
  if (animated) {
    Show(view, transition.Start);
    co_await NextFrame();
    // With steps of 0.25 seconds, a duration of 0.3 gives 0.83 and then 1.67, which is clamped to
    // 1.
    for (float elapsed = 0; elapsed < transition.Duration;) {
      elapsed += Time::GetFrameStep();
      Show(view, transition.At(Clamp01(elapsed / transition.Duration)));
      co_await NextFrame();
    }
  }
  // Sets the exact end, whatever the easing gave last; without animation this is all that happens.
  Show(view, transition.End);
}

}  // namespace

FrameTask TransitionUtil::FadeIn(View& view, bool animated) {
  auto at = [](float t) { return Look{.Alpha = Cubic::EaseOut(0, 1, t)}; };
  return Run(view, animated, {ShortTime, {.Alpha = 0}, {}, at});
}

FrameTask TransitionUtil::FadeOut(View& view, bool animated) {
  auto at = [](float t) { return Look{.Alpha = Cubic::EaseOut(1, 0, t)}; };
  return Run(view, animated, {ShortTime, {}, {.Alpha = 0}, at});
}

// The alpha is full after 0.3 of the time, 0.21 seconds, while the scale springs on.
FrameTask TransitionUtil::PopIn(View& view, bool animated) {
  auto at = [](float t) {
    return Look{.Alpha = Cubic::EaseOut(0, 1, Shift(0, 0.3f, t)), .Scale = Spring(PopScale, 1, t)};
  };
  return Run(view, animated, {PopTime, {.Alpha = 0, .Scale = PopScale}, {}, at});
}

// The view stays opaque for 0.49 seconds, so that the spring is seen, and fades in the last 0.21.
FrameTask TransitionUtil::PopOut(View& view, bool animated) {
  auto at = [](float t) {
    return Look{.Alpha = Cubic::EaseOut(1, 0, Shift(0.7f, 1, t)), .Scale = Spring(1, PopScale, t)};
  };
  return Run(view, animated, {PopTime, {}, {.Alpha = 0, .Scale = PopScale}, at});
}

FrameTask TransitionUtil::SlideIn(View& view, bool animated) {
  auto at = [](float t) {
    return Look{.Alpha = Cubic::EaseOut(0, 1, Shift(0, 0.666f, t)), .Y = Cubic::EaseOut(-SlideWay, 0, t)};
  };
  return Run(view, animated, {ShortTime, {.Alpha = 0, .Y = -SlideWay}, {}, at});
}

// The alpha waits for the first third, 0.1 seconds, while the view already starts to sink.
FrameTask TransitionUtil::SlideOut(View& view, bool animated) {
  auto at = [](float t) {
    return Look{.Alpha = Cubic::EaseIn(1, 0, Shift(0.333f, 1, t)), .Y = Cubic::EaseIn(0, -SlideWay, t)};
  };
  return Run(view, animated, {ShortTime, {}, {.Alpha = 0, .Y = -SlideWay}, at});
}

}  // namespace KippoApp
