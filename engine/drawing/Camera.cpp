#include "engine/drawing/Camera.h"

#include "engine/device/Device.h"
#include "engine/drawing/CameraView.h"
#include "engine/drawing/DrawingSystem.h"
#include "engine/scene/Transform.h"

namespace Engine {
namespace {

// What lies exactly on the near or far end must not be lost to rounding.
float GetEndMargin(const Camera& camera) { return 1e-4f + (camera.GetFar() - camera.GetNear()) * 1e-5f; }

}  // namespace

void Camera::Declare(ClassBuilder& c) {
  c.Field("Size", &Camera::m_Size);
  c.Field("Near", &Camera::m_Near);
  c.Field("Far", &Camera::m_Far);
  c.Field("Depth", &Camera::m_Depth);
  c.Field("LayerMask", &Camera::m_LayerMask);
  c.Field("Clear", &Camera::m_Clear);
  c.Field("Background", &Camera::m_Background);
  c.Field("Viewport", &Camera::m_Viewport);
  c.Field("Target", &Camera::m_Target);
}

void Camera::OnPresenceChanged(bool isPresent) { DrawingSystem::Get().SetPresent(*this, isPresent); }

Camera* Camera::GetMain() { return DrawingSystem::Get().FindMainCamera(); }

Rect Camera::GetPixelRect() const {
  const RenderTexture* target = GetTarget();
  auto width = static_cast<float>(target ? target->GetWidth() : Screen::GetWidth());
  auto height = static_cast<float>(target ? target->GetHeight() : Screen::GetHeight());
  return {m_Viewport.X * width, m_Viewport.Y * height, m_Viewport.Width * width, m_Viewport.Height * height};
}

Vector2 Camera::GetPixelSize() const { return GetPixelRect().Size(); }

float Camera::GetAspect() const {
  Vector2 size = GetPixelSize();
  return size.Y > 0 ? size.X / size.Y : 1;
}

Matrix4 Camera::GetViewMatrix() const {
  // A camera below something that is scaled shows no less for it.
  return Matrix4::Placement(GetTransform().GetPosition(), GetTransform().GetRotation(), Vector3::One())
      .Inverse();
}

Matrix4 Camera::GetProjectionMatrix() const {
  float width = m_Size * GetAspect(), margin = GetEndMargin(*this);
  return Matrix4::Orthographic(-width, width, -m_Size, m_Size, m_Near - margin, m_Far + margin);
}

Rect Camera::GetSceneRect() const {
  Vector3 center = GetTransform().GetPosition();
  float width = m_Size * GetAspect();
  return {center.X - width, center.Y - m_Size, width * 2, m_Size * 2};
}

Vector3 Camera::ViewportToScene(Vector3 point) const {
  Vector3 inCamera{(point.X * 2 - 1) * m_Size * GetAspect(), (point.Y * 2 - 1) * m_Size, point.Z};
  return GetTransform().GetPosition() + GetTransform().GetRotation() * inCamera;
}

Vector3 Camera::SceneToViewport(Vector3 point) const {
  Vector3 inCamera = GetTransform().GetRotation().Inverse() * (point - GetTransform().GetPosition());
  return {inCamera.X / (m_Size * GetAspect()) / 2 + 0.5f, inCamera.Y / m_Size / 2 + 0.5f, inCamera.Z};
}

Vector3 Camera::ScreenToScene(Vector3 point) const {
  Rect pixels = GetPixelRect();
  return ViewportToScene(
      {(point.X - pixels.X) / pixels.Width, (point.Y - pixels.Y) / pixels.Height, point.Z});
}

Vector3 Camera::SceneToScreen(Vector3 point) const {
  Rect pixels = GetPixelRect();
  Vector3 place = SceneToViewport(point);
  return {pixels.X + place.X * pixels.Width, pixels.Y + place.Y * pixels.Height, place.Z};
}

Ray Camera::ScreenToRay(Vector2 point) const {
  return {ScreenToScene({point, m_Near}), GetTransform().GetRotation() * Vector3(0, 0, 1)};
}

bool Camera::CanSee(const Bounds& bounds) const { return CameraView(*this).Sees(bounds); }

void Camera::Render() { DrawingSystem::Get().Render(*this); }

CameraView::CameraView(const Camera& camera)
    : m_IsTurned(camera.GetTransform().GetAngles() != Vector3()), m_ToCamera(camera.GetViewMatrix()) {
  float width = std::abs(camera.GetSize() * camera.GetAspect()), height = std::abs(camera.GetSize());
  float margin = GetEndMargin(camera);
  m_Box = Bounds::FromMinMax({-width, -height, camera.GetNear() - margin},
                             {width, height, camera.GetFar() + margin});
  if (!m_IsTurned) m_Box.Center += camera.GetTransform().GetPosition();
}

}  // namespace Engine

ENGINE_CLASS(Engine::Camera)
