/*
 * Turns screen pixels, touch positions and millimetres into points in the scene at an object's
 * depth. The work is done in the overloads that take a camera: ScreenToCameraPoint adds the depth,
 * and ScreenToWorldPoint lets the camera project the result. The overloads without a camera look
 * one up through GetRootCamera on every call, then forward to these.
 */
#include "touch/CameraUtils.h"

#include <stdexcept>

#include "engine/core/Format.h"
#include "engine/device/Device.h"
#include "engine/drawing/Camera.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoTouch {
namespace {

const Camera& GetRootCamera(const Transform& transform) {
  if (const Camera* camera = CameraUtils::FindRootCamera(transform)) return *camera;
  throw std::runtime_error(
      Format("\"{0}\" has no main camera in its tree.", transform.GetSceneObject().GetPath()));
}

}  // namespace

Camera* CameraUtils::FindRootCamera(const Transform& transform, std::string_view tag) {
  Camera* found = nullptr;
  transform.GetSceneObject().GetRoot().VisitComponentsInChildren<Camera>(false, [&](Camera& camera) {
    if (camera.GetSceneObject().GetTag() == tag) found = &camera;
    // True ends the visit, so that a later match can't replace the first one.
    return found != nullptr;
  });
  return found;
}

Vector3 CameraUtils::ScreenToCameraPoint(Vector2 point, const Transform& transform, const Camera& camera) {
  // The depth is the difference along Z alone, not the straight line between the two: a camera at
  // Z -10 and an object at Z 5 give 15, however far apart they are in X and Y.
  return {point, transform.GetPosition().Z - camera.GetTransform().GetPosition().Z};
}
Vector3 CameraUtils::ScreenToWorldPoint(Vector2 point, const Transform& transform, const Camera& camera) {
  return camera.ScreenToScene(ScreenToCameraPoint(point, transform, camera));
}
Vector3 CameraUtils::TouchToCameraPoint(const Touch& touch, const Transform& transform,
                                        const Camera& camera) {
  return ScreenToCameraPoint(touch.GetPosition(), transform, camera);
}
Vector3 CameraUtils::TouchToWorldPoint(const Touch& touch, const Transform& transform, const Camera& camera) {
  return ScreenToWorldPoint(touch.GetPosition(), transform, camera);
}

float CameraUtils::MillimetresToWorld(float millimetres, const Transform& transform, const Camera& camera) {
  constexpr float MillimetresPerInch = 25.4f;
  // At 160 dots per inch, 12.7 mm are half an inch and so 80 pixels.
  const float pixels = millimetres / MillimetresPerInch * Screen::GetDotsPerInch();
  // Both points get the same depth, so only the sideways distance counts. It is measured from
  // pixel 0, 0.
  return Vector3::Distance(ScreenToWorldPoint({pixels, 0}, transform, camera),
                           ScreenToWorldPoint({}, transform, camera));
}

Vector3 CameraUtils::ScreenToCameraPoint(Vector2 point, const Transform& transform) {
  // The camera is searched for in the tree at each call; a caller with many points does better to
  // find it once and pass it.
  return ScreenToCameraPoint(point, transform, GetRootCamera(transform));
}
Vector3 CameraUtils::ScreenToWorldPoint(Vector2 point, const Transform& transform) {
  return ScreenToWorldPoint(point, transform, GetRootCamera(transform));
}
Vector3 CameraUtils::TouchToCameraPoint(const Touch& touch, const Transform& transform) {
  return TouchToCameraPoint(touch, transform, GetRootCamera(transform));
}
Vector3 CameraUtils::TouchToWorldPoint(const Touch& touch, const Transform& transform) {
  return TouchToWorldPoint(touch, transform, GetRootCamera(transform));
}

}  // namespace KippoTouch
