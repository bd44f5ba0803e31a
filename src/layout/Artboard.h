#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Lookup.h"
#include "layout/LayoutComponent.h"

namespace Engine {
class Camera;
}

namespace KippoLayout {

// The sheet that a scene is designed on, of a fixed size in scene units, with its top left corner at its
// object. It sets its camera, the first one on its object or below, so that the whole height shows on every
// screen; to the left and right a wide screen shows more and a narrow one less.
//
// For things that lie over another scene, switch BackgroundOpaque off and give it a layer and a camera depth
// of its own.
class Artboard final : public LayoutComponent {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void Apply() override;

  // Takes effect with the next Apply.
  Engine::Vector2 GetSize() const { return m_Size; }
  void SetSize(Engine::Vector2 size) { m_Size = size; }
  float GetAspect() const { return m_Size.X / m_Size.Y; }
  // Made when it is missing.
  Engine::Camera& GetCamera();
  // What the camera shows of the scene.
  Engine::Bounds GetBounds() { return CalculateBounds(true); }
  // With the camera's aspect, or with that of the design.
  Engine::Bounds CalculateBounds(bool useCameraAspect);

 private:
  float GetCameraAspect();

  Engine::Vector2 m_Size{1136, 640};
  Engine::Color32 m_BackgroundColor;
  bool m_BackgroundOpaque = true;
  int m_CameraDepth = -1;
  int m_Layer = 0;
  // The camera shows this object layer alone, and all that is on the artboard belongs to it.
  bool m_LockToLayer = true;
  Engine::InChildren<Engine::Camera> m_Camera{this};
};

}  // namespace KippoLayout
