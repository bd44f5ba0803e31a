#pragma once

#include "engine/assets/AssetHandle.h"
#include "engine/core/Fields.h"
#include "engine/core/Math.h"
#include "engine/drawing/textures/RenderTexture.h"
#include "engine/scene/Component.h"

namespace Engine {

enum class CameraClear { All, DepthOnly, Nothing };
template <>
struct EnumNames<CameraClear> {
  static constexpr std::pair<std::string_view, CameraClear> Values[] = {
      {"All", CameraClear::All}, {"DepthOnly", CameraClear::DepthOnly}, {"Nothing", CameraClear::Nothing}};
};

// Shows a part of the scene on the screen, or in a texture. It looks along +z and draws the layers of its
// mask, cameras of a lower depth first. Screen points are pixels from the bottom left, viewport points go
// from 0 to 1; the z of both is the distance in front of the camera.
class Camera final : public Component {
 public:
  static void Declare(ClassBuilder& c);

  // The first active camera whose object has the tag "MainCamera", or null.
  static Camera* GetMain();

  // Half the height of what it shows, in scene units, unless it has a field of view.
  float GetSize() const { return m_Size; }
  void SetSize(float size) { m_Size = size; }
  // The angle from its bottom to its top edge. Above 0 it shows the scene in perspective, else flat.
  void SetFieldOfView(float degrees) { m_FieldOfView = degrees; }
  bool IsPerspective() const { return m_FieldOfView > 0; }
  // Half the height of what it shows at a distance in front of it, with or without perspective.
  float GetSizeAt(float distance) const;
  // Things from the near to the far distance are drawn, both ends included.
  float GetNear() const { return m_Near; }
  void SetNear(float distance) { m_Near = distance; }
  float GetFar() const { return m_Far; }
  void SetFar(float distance) { m_Far = distance; }
  float GetDepth() const { return m_Depth; }
  void SetDepth(float depth) { m_Depth = depth; }
  LayerMask GetLayerMask() const { return m_LayerMask; }
  void SetLayerMask(LayerMask mask) { m_LayerMask = mask; }
  CameraClear GetClear() const { return m_Clear; }
  void SetClear(CameraClear clear) { m_Clear = clear; }
  Color GetBackground() const { return m_Background; }
  void SetBackground(Color color) { m_Background = color; }
  // The part of the target that it fills, from 0 to 1.
  Rect GetViewport() const { return m_Viewport; }
  void SetViewport(Rect viewport) { m_Viewport = viewport; }
  RenderTexture* GetTarget() const { return m_Target.Get(); }
  void SetTarget(AssetHandle<RenderTexture> target) { m_Target = target; }

  // Width divided by height of what it fills.
  float GetAspect() const;
  // The size of what it fills, in pixels.
  Vector2 GetPixelSize() const;
  // What it shows of the scene at z = 0: left, bottom, width, height, for a camera that is not turned.
  Rect GetSceneRect() const;
  Vector3 ScreenToScene(Vector3 point) const;
  Vector3 SceneToScreen(Vector3 point) const;
  Vector3 ViewportToScene(Vector3 point) const;
  Vector3 SceneToViewport(Vector3 point) const;
  // The line of sight through a screen point.
  Ray ScreenToRay(Vector2 point) const;
  bool CanSee(const Bounds& bounds) const;

  Matrix4 GetViewMatrix() const;
  Matrix4 GetProjectionMatrix() const;

  // Draws at once, into its target or, if there is one, the window; also while it is off.
  void Render();

 protected:
  void OnPresenceChanged(bool isPresent) override;

 private:
  // What it fills, in pixels of its target or the screen.
  Rect GetPixelRect() const;

  float m_Size = 5, m_FieldOfView = 0, m_Near = 0.3f, m_Far = 1000, m_Depth = 0;
  LayerMask m_LayerMask = LayerMask::All();
  CameraClear m_Clear = CameraClear::All;
  Color m_Background{0.624f, 0.878f, 0.902f};
  Rect m_Viewport{0, 0, 1, 1};
  AssetHandle<RenderTexture> m_Target;
};

}  // namespace Engine
