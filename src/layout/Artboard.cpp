/*
 * Fits a camera to a sheet of fixed height and tells which part of the scene it shows. Apply
 * stores half the height in the camera, and CalculateBounds reads it back from there, so the
 * camera is the link between the two. GetCamera creates a missing camera on demand, which means
 * that even asking for the bounds can add a child object.
 */
#include "layout/Artboard.h"

#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/device/Device.h"
#include "engine/drawing/Camera.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoLayout {

void Artboard::Declare(ClassBuilder& c) {
  LayoutComponent::Declare(c);
  c.Field("Size", &Artboard::m_Size);
  c.Field("BackgroundColor", &Artboard::m_BackgroundColor);
  c.Field("BackgroundOpaque", &Artboard::m_BackgroundOpaque);
  c.Field("CameraDepth", &Artboard::m_CameraDepth);
  c.Field("Layer", &Artboard::m_Layer);
  c.Field("LockToLayer", &Artboard::m_LockToLayer);
}

Camera& Artboard::GetCamera() {
  if (!m_Camera) {
    SceneObject& object = SceneObject::Create("Camera", &GetSceneObject());
    object.GetTransform().SetLocalPosition({0, 0, -10});
    m_Camera = &object.AddComponent<Camera>();
    m_Camera->SetNear(1);
  }
  return *m_Camera;
}

void Artboard::Apply() {
  Camera& camera = GetCamera();
  camera.SetBackground(m_BackgroundColor);
  camera.SetClear(m_BackgroundOpaque ? CameraClear::All : CameraClear::DepthOnly);
  camera.SetDepth(static_cast<float>(m_CameraDepth));
  // The camera's size is half of the height it shows: 640 units give 320. This has to come before
  // GetBounds below, which works from the camera's size.
  camera.SetSize(m_Size.Y / 2);
  Vector3 center = GetBounds().Center;
  Transform& ownTransform = camera.GetTransform();
  // Only X and Y follow the sheet. Z stays, so a camera placed by hand keeps its distance.
  ownTransform.SetPosition({center.X, center.Y, ownTransform.GetPosition().Z});
  if (!m_LockToLayer) return;
  camera.SetLayerMask(LayerMask::Of(m_Layer));
  // Since the mask now hides the other layers, the whole hierarchy has to move to this one.
  // Objects added later keep their own layer until the next Apply.
  for (Transform* transform : GetComponentsInChildren<Transform>())
    transform->GetSceneObject().SetLayer(m_Layer);
}

Bounds Artboard::CalculateBounds(bool useCameraAspect) {
  float size = GetCamera().GetSize(), cameraAspect = GetCameraAspect();
  // The center depends on the design's aspect even when the camera's is used, so extra width
  // spreads evenly to both sides. For 1136 by 640 at the origin it is (568, -320).
  return {GetTransform().GetPosition() + Vector3(size * GetAspect(), -size),
          {size * (useCameraAspect ? cameraAspect : GetAspect()), size}};
}

float Artboard::GetCameraAspect() {
  float aspect = GetCamera().GetAspect();
  // Landscape is tested first and wins when both kinds are allowed: an aspect of 0.5 then counts
  // as 2.
  AllowedRotations rotations = Screen::GetAllowedRotations();
  // The device may still be held the other way round while the scene is being laid out.
  if (rotations.LandscapeLeft || rotations.LandscapeRight) return std::max(aspect, 1 / aspect);
  if (rotations.Portrait || rotations.PortraitUpsideDown) return std::min(aspect, 1 / aspect);
  Log::Warning(this, "Invalid auto rotation setting, camera aspect may not be correct.");
  return aspect;
}

}  // namespace KippoLayout

ENGINE_CLASS(KippoLayout::Artboard)
