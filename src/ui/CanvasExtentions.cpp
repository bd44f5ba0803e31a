/*
 * Projects two opposite corners of a UI rectangle through the canvas camera and builds a screen
 * rectangle from them.
 */
#include "ui/CanvasExtentions.h"

#include "engine/device/Device.h"
#include "engine/drawing/Camera.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoUI {

Rect CanvasExtentions::GetScreenRect(const Canvas& canvas, const RectTransform& rectangle) {
  // One inside another is shown by that one's camera.
  const Camera& camera = Canvas::Find(canvas.GetSceneObject())->GetCamera();
  auto toScreen = [&](Vector2 corner) {
    Vector3 point = camera.SceneToScreen(rectangle.GetTransform().PointToScene(corner));
    // Flips y to count from the top: on a screen 1080 high, a top edge at 1000 becomes 80 and a
    // bottom edge at 900 becomes 180.
    return Vector2(point.X, static_cast<float>(Screen::GetHeight()) - point.Y);
  };
  Rect rect = rectangle.GetRect();
  Vector2 topLeft = toScreen({rect.X, rect.Top()}), bottomRight = toScreen({rect.Right(), rect.Y});
  return {topLeft.X, topLeft.Y, bottomRight.X - topLeft.X, bottomRight.Y - topLeft.Y};
}

}  // namespace KippoUI
