/*
 * Draws debug shapes as short-lived scene objects. Every shape ends up in DrawLine, which makes
 * one object with a two-point polyline and starts the task on it that later destroys it. A ray
 * costs one such object, a cross two and a box twelve, and nothing is kept for reuse between
 * calls.
 */
#include "devui/log/Debug.h"

#include "engine/frame/FrameTask.h"
#include "engine/lines/Polyline.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoDebug::Debug {
namespace {

FrameTask Vanish(Ref<SceneObject> line, float duration) {
  co_await EndOfFrame();
  if (duration > 0) co_await Seconds(duration);
  Destroy(line.Get());
}

}  // namespace

void DrawLine(Vector3 start, Vector3 end, Color color, float duration, bool depthTest) {
  constexpr float width = 0.03f;
  SceneObject& object = SceneObject::Create("Debug Line");
  object.GetTransform().SetPosition(start);
  auto& line = object.AddComponent<Polyline>();
  // The object stands at the start, so the points are offsets from there: a line from (1, 2, 0) to
  // (4, 6, 0) gets (0, 0) and (3, 4).
  line.SetPoints({Vector2(), (end - start).XY()});
  line.SetWidths(width, width);
  line.GetOverrides().SetColor("Color", color);
  if (!depthTest) line.SetSortingLayer(SortingLayer::Foreground);
  line.StartTask(Vanish(&object, duration));
}

void DrawRay(Vector3 start, Vector3 direction, Color color, float duration, bool depthTest) {
  DrawLine(start, start + direction, color, duration, depthTest);
}

void DrawCross(Vector3 position, float size, Color color, float duration, bool depthTest) {
  for (Vector3 arm : {Vector3(0, size), Vector3(size, 0)})
    DrawLine(position - arm, position + arm, color, duration, depthTest);
}

void DrawBounds(const Bounds& bounds, Color color, float duration, bool depthTest) {
  const Vector3 low = bounds.Min(), high = bounds.Max();
  // The bits of a corner tell on which axes it is high; an edge joins two that differ in one.
  auto corner = [&](int bits) {
    return Vector3(bits & 1 ? high.X : low.X, bits & 2 ? high.Y : low.Y, bits & 4 ? high.Z : low.Z);
  };
  // Skipping axes that are already high draws each edge once, from its low end: corner 1 leads to
  // 3 and 5, but not back to 0.
  for (int from = 0; from < 8; ++from)
    for (int axis : {1, 2, 4})
      if (!(from & axis)) DrawLine(corner(from), corner(from | axis), color, duration, depthTest);
}

}  // namespace KippoDebug::Debug
