/*
 * Turns a camera's settings and placement into pixel areas, matrices and points, and into a test
 * of what it can see. The conversions between screen, viewport and scene rest on GetSizeAt, so
 * flat and perspective cameras share one path. CameraView takes the same numbers once and then
 * answers for many boxes. Drawing itself is left to DrawingSystem.
 */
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
  c.Field("FieldOfView", &Camera::m_FieldOfView);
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

// With a field of view of 60 the half height at distance 10 is 10 * tan(30°) = 5.77; behind the
// camera it is negative. A flat camera ignores the distance.
float Camera::GetSizeAt(float distance) const {
  return IsPerspective() ? distance * std::tan(m_FieldOfView / 2 * DegreesToRadians) : m_Size;
}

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
  // With the default ends 0.3 and 1000 the margin is about 0.0101. CameraView widens its box by
  // the same amount, so what it lets through at the ends is not cut off here.
  float margin = GetEndMargin(*this), near = m_Near - margin, far = m_Far + margin;
  float height = GetSizeAt(1), width = height * GetAspect();
  Matrix4 projection = Matrix4::Orthographic(-width, width, -height, height, near, far);
  if (IsPerspective()) {
    // All is divided by the distance, which must stay above 0.
    near = std::max(near, 1e-3f);
    // M[11] copies z into w, by which the GPU divides. These two bring the ends to -1 and 1: at z
    // = near the sum is -near, and divided by near that is -1.
    projection.M[10] = (far + near) / (far - near);
    projection.M[14] = -2 * far * near / (far - near);
    projection.M[11] = 1;
    projection.M[15] = 0;
  }
  return projection;
}

Rect Camera::GetSceneRect() const {
  Vector3 center = GetTransform().GetPosition();
  float height = GetSizeAt(-center.Z), width = height * GetAspect();
  return {center.X - width, center.Y - height, width * 2, height * 2};
}

Vector3 Camera::ViewportToScene(Vector3 point) const {
  float size = GetSizeAt(point.Z);
  Vector3 inCamera{(point.X * 2 - 1) * size * GetAspect(), (point.Y * 2 - 1) * size, point.Z};
  return GetTransform().GetPosition() + GetTransform().GetRotation() * inCamera;
}

Vector3 Camera::SceneToViewport(Vector3 point) const {
  Vector3 inCamera = GetTransform().GetRotation().Inverse() * (point - GetTransform().GetPosition());
  float size = GetSizeAt(inCamera.Z);
  // In perspective the size is 0 in the camera's own plane, so the middle stands in for a division
  // by zero. Behind the camera the size is negative, which mirrors x and y, so callers have to
  // look at z.
  if (size == 0) return {0.5f, 0.5f, inCamera.Z};
  return {inCamera.X / (size * GetAspect()) / 2 + 0.5f, inCamera.Y / size / 2 + 0.5f, inCamera.Z};
}

Vector3 Camera::ScreenToScene(Vector3 point) const {
  Rect pixels = GetPixelRect();
  return ViewportToScene(
      {(point.X - pixels.X) / pixels.Width, (point.Y - pixels.Y) / pixels.Height, point.Z});
}

Vector3 Camera::SceneToScreen(Vector3 point) const {
  Rect pixels = GetPixelRect();
  Vector3 inView = SceneToViewport(point);
  return {pixels.X + inView.X * pixels.Width, pixels.Y + inView.Y * pixels.Height, inView.Z};
}

Ray Camera::ScreenToRay(Vector2 point) const {
  Vector3 origin = ScreenToScene({point, m_Near});
  if (!IsPerspective()) return {origin, GetTransform().GetRotation() * Vector3(0, 0, 1)};
  // Lines of sight fan out in perspective, so the direction comes from the same pixel at both
  // ends.
  return {origin, (ScreenToScene({point, m_Far}) - origin).Normalized()};
}

bool Camera::CanSee(const Bounds& bounds) const { return CameraView(*this).Sees(bounds); }

void Camera::Render() { DrawingSystem::Get().Render(*this); }

CameraView::CameraView(const Camera& camera)
    : m_IsTurned(camera.GetTransform().GetAngles() != Vector3()),
      m_IsPerspective(camera.IsPerspective()),
      m_ToCamera(camera.GetViewMatrix()) {
  float height = std::abs(camera.GetSizeAt(camera.GetFar())), width = height * std::abs(camera.GetAspect());
  if (m_IsPerspective) m_Spread = Vector2(width, height) / camera.GetFar();
  float margin = GetEndMargin(camera);
  m_Box = Bounds::FromMinMax({-width, -height, camera.GetNear() - margin},
                             {width, height, camera.GetFar() + margin});
  // A camera that is not turned differs from the scene only by its position, so the box moves
  // there and bounds need no transforming. For a turned one the eye stays at the origin of camera
  // space.
  if (!m_IsTurned) m_Eye = camera.GetTransform().GetPosition();
  m_Box.Center += m_Eye;
}

bool CameraView::MayOverlap(const Bounds& a, const Bounds& b) const {
  if (m_IsPerspective) return true;
  const Bounds first = ToViewSpace(a), second = ToViewSpace(b);
  // Extents are half sizes: boxes of half width 1 and 2 overlap while their centers are at most 3
  // apart. Depth does not count.
  const Vector3 gap = first.Center - second.Center, reach = first.Extents + second.Extents;
  return std::abs(gap.X) <= reach.X && std::abs(gap.Y) <= reach.Y;
}

bool CameraView::IsInFrustum(const Bounds& bounds) const {
  // The view is widest where the box ends.
  Vector3 center = bounds.Center - m_Eye;
  // With a spread of 1, a box at (12, 0, 10) with extents of 1 ends at z = 11, so reach.X is 11 +
  // 1 = 12 and it just counts as seen.
  Vector2 reach = m_Spread * (center.Z + bounds.Extents.Z) + bounds.Extents.XY();
  return std::abs(center.X) <= reach.X && std::abs(center.Y) <= reach.Y;
}

}  // namespace Engine

ENGINE_CLASS(Engine::Camera)
