/*
 * Works out where an object appears on the screen, and puts that into words for messages.
 * FindCamera picks the camera, GetScreenPoint projects with it, and Describe joins the scene
 * position with the result.
 */
#include "engine/app/play/Whereabouts.h"

#include "engine/core/Format.h"
#include "engine/device/Device.h"
#include "engine/drawing/Camera.h"
#include "engine/scene/Transform.h"

namespace Engine::Whereabouts {
namespace {

// The main camera if it shows the object's layer, else the nearest in the tree that does.
const Camera* FindCamera(const SceneObject& object) {
  auto shows = [&](const Camera* camera) {
    // A camera qualifies if it is enabled, has no target of its own, and has the bit of the
    // object's layer in its mask.
    return camera && camera->IsEnabled() && !camera->GetTarget() &&
           (camera->GetLayerMask().Value & LayerMask::Of(object.GetLayer()).Value);
  };
  if (const Camera* main = Camera::GetMain(); shows(main)) return main;
  // Starts at the object and widens the search by one parent at a time, so a camera close by in
  // the tree wins.
  for (const SceneObject* above = &object; above; above = above->GetParent())
    for (const Camera* camera : above->GetComponentsInChildren<Camera>())
      if (shows(camera)) return camera;
  // The last resort may not show the layer, and is null when there is no camera.
  return FindComponent<Camera>();
}

}  // namespace

Vector2 GetScreenSize() {
  return {static_cast<float>(Screen::GetWidth()), static_cast<float>(Screen::GetHeight())};
}

bool IsOnScreen(Vector2 point) {
  const Vector2 size = GetScreenSize();
  return point.X >= 0 && point.Y >= 0 && point.X <= size.X && point.Y <= size.Y;
}

Vector2 GetScreenPoint(const SceneObject& object, Vector2 offset) {
  const Camera* camera = FindCamera(object);
  // Without a camera the point is (-1, -1), which IsOnScreen turns down.
  return camera ? camera->SceneToScreen(object.GetTransform().GetPosition() + Vector3(offset)).XY()
                : Vector2(-1, -1);
}

std::string Describe(const SceneObject& object) {
  const Vector3 position = object.GetTransform().GetPosition();
  const Vector2 point = GetScreenPoint(object), size = GetScreenSize();
  // The screen position is printed as a fraction of its size: 0.50 0.50 is the middle.
  return Format("{0} ({1}at {2:F2} {3:F2}, {4} the screen at {5:F2} {6:F2})", object.GetPath(),
                object.IsActive() ? "" : "switched off, ", position.X, position.Y,
                IsOnScreen(point) ? "on" : "off", point.X / size.X, point.Y / size.Y);
}

}  // namespace Engine::Whereabouts
