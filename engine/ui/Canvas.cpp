/*
 * Fits the object of an outermost canvas to what its camera shows, so that everything below it can
 * be laid out in canvas units. Arrange does this work: it runs in each late frame, after a setter
 * and when the object becomes present. With a target camera the canvas is put in front of that
 * camera and shares its angles. Without one it drives a camera on its own object, and a unit of
 * the scene is a pixel.
 */
#include "engine/ui/Canvas.h"

#include <algorithm>

#include "engine/core/Fields.h"
#include "engine/device/Device.h"
#include "engine/drawing/Camera.h"
#include "engine/scene/Transform.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/RectTransform.h"

namespace Engine {
namespace {

// Above the cameras of all scenes and transitions.
constexpr float CameraDepth = 10000;
// How far things in a canvas may stand out of it.
constexpr float Depth = 10000;

}  // namespace

void Canvas::Declare(ClassBuilder& c) {
  c.Field("ReferenceSize", &Canvas::m_ReferenceSize);
  c.Field("TargetCamera", &Canvas::m_TargetCamera);
  c.Field("Distance", &Canvas::m_Distance);
  c.Field("Order", &Canvas::m_Order);
}

Canvas* Canvas::Find(const SceneObject& object) {
  Canvas* canvas = nullptr;
  // The walk goes on to the top instead of ending at the first hit, so the last canvas found is
  // the outermost. The object itself counts too.
  for (const SceneObject* above = &object; above; above = above->GetParent())
    if (Canvas* outer = above->GetComponent<Canvas>()) canvas = outer;
  return canvas;
}

Camera& Canvas::GetCamera() const {
  if (Camera* target = m_TargetCamera.Get()) return *target;
  Camera* own = GetComponent<Camera>();
  // The camera is added at the first call that needs it, so even this const method can change the
  // object.
  return own ? *own : GetSceneObject().AddComponent<Camera>();
}

RectTransform& Canvas::GetRectTransform() const { return RectTransform::Of(GetSceneObject()); }

float Canvas::GetScale() const {
  if (m_ReferenceSize.X <= 0 || m_ReferenceSize.Y <= 0) return 1;
  Vector2 pixels = GetPixelSize();
  // The smaller ratio lets the whole reference size fit. For 1920 x 1200 on 960 x 800 pixels it is
  // min(0.5, 0.67) = 0.5, and the rectangle becomes 1920 x 1600 units.
  return std::min(pixels.X / m_ReferenceSize.X, pixels.Y / m_ReferenceSize.Y);
}

Vector2 Canvas::GetPixelSize() const {
  const Camera* target = m_TargetCamera.Get();
  return target ? target->GetPixelSize()
                : Vector2(static_cast<float>(Screen::GetWidth()), static_cast<float>(Screen::GetHeight()));
}

void Canvas::Arrange() {
  if (!IsRoot()) return;
  Camera& camera = GetCamera();
  Vector2 pixels = GetPixelSize();
  Vector3 position, angles;
  // The length of a pixel in the scene.
  float pixel = 1;
  if (m_TargetCamera) {
    const Transform& transform = camera.GetTransform();
    position = transform.GetPosition() + transform.DirectionToScene({0, 0, m_Distance});
    angles = transform.GetAngles();
    // The camera's size is half the height that it sees. If that is 5 at this distance and the
    // screen is 1000 pixels high, a pixel is 0.01 long.
    pixel = 2 * camera.GetSizeAt(m_Distance) / pixels.Y;
  } else {
    // The scene's units are pixels here, and only the canvas's own camera looks at it.
    position = pixels / 2;
    // The camera sits on this same object, so moving the object to the middle of the pixels
    // centres the view as well. The near plane is negative because the canvas lies at the camera's
    // own depth, and things may stand out to both sides.
    camera.SetSize(pixels.Y / 2);
    camera.SetNear(-Depth);
    camera.SetFar(Depth);
    camera.SetDepth(CameraDepth + static_cast<float>(m_Order));
    camera.SetClear(CameraClear::DepthOnly);
    camera.SetLayerMask({});
  }
  Transform& transform = GetTransform();
  const SceneObject* parent = GetSceneObject().GetParent();
  Vector3 above = parent ? parent->GetTransform().GetScale() : Vector3::One();
  float scale = GetScale(), unit = pixel * scale;
  transform.SetAngles(angles);
  // Dividing by the parent's scale makes the scale in the scene come out as the unit: 0.5 below a
  // parent of 2 gives 0.25. A parent scaled to 0 gives 0 instead of a division by zero.
  auto ratio = [&](float part) { return part == 0 ? 0 : unit / part; };
  transform.SetLocalScale({ratio(above.X), ratio(above.Y), ratio(above.Z)});
  transform.SetPosition(position);
  RectTransform& rectangle = GetRectTransform();
  rectangle.SetPivot({0.5f, 0.5f});
  // The size is in canvas units, which the transform's scale turns back into pixels. The pivot is
  // in the middle because the position is the middle of the view.
  rectangle.SetSize(pixels / scale);
  rectangle.Arrange();
}

void Canvas::SetReferenceSize(Vector2 size) {
  m_ReferenceSize = size;
  Arrange();
}
void Canvas::SetTargetCamera(Camera* camera) {
  m_TargetCamera = camera;
  Arrange();
}
void Canvas::SetDistance(float distance) {
  m_Distance = distance;
  Arrange();
}
void Canvas::SetOrder(int order) {
  m_Order = order;
  Arrange();
}

// Called only for its effect: it makes the event system if there is none.
void Canvas::OnEnable() { EventSystem::Get(); }
void Canvas::OnLateFrame() { Arrange(); }
void Canvas::OnPresenceChanged(bool isPresent) {
  if (isPresent) Arrange();
}

}  // namespace Engine

ENGINE_CLASS(Engine::Canvas)
