/*
 * Measures a finger's speed from frame to frame and smooths it, for the stroke's width.
 */
#include "drawing/LineVelocity.h"

#include "engine/frame/Clock.h"

using namespace Engine;

namespace KippoDrawing {

void LineVelocity::Reset(Vector2 position, float min, float max, float smoothing) {
  *this = {.Max = max, .Min = min, .Position = position, .Smoothing = smoothing};
}

void LineVelocity::Update(Vector2 position) {
  // Current is still the last speed here: with a smoothing of 0.2, an average of 10 and a speed of
  // 60 give 20.
  Average = Lerp(Average, Current, Smoothing);
  if (float step = Time::GetFrameStep(); step > 0) Current = Vector2::Distance(position, Position) / step;
  Position = position;
}

float LineVelocity::GetFactor() const {
  if (Max == Min) return Average > Min ? 1 : 0;
  return Clamp01((Average - Min) / (Max - Min));
}

}  // namespace KippoDrawing
