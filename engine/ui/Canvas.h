#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

namespace Engine {

class Camera;
class RectTransform;

// The root of a tree of rectangles and graphics that fills the screen. It lies above all scenes, or in front
// of a given camera among the things that this one shows. Its object's rectangle and transform follow the
// screen.
//
// All graphics of it lie at one depth unless moved: later objects are in front. A canvas inside another one
// is a part of that; all it does is to keep presses out (see GraphicRaycaster).
class Canvas final : public Component {
 public:
  static void Declare(ClassBuilder& c);
  // After all that moves things in a frame.
  static constexpr int CallbackOrder = 1000;
  // The outermost canvas that the object lies in, or null.
  static Canvas* Find(const SceneObject& object);

  // The canvas is laid out for a screen of this size. Another screen shows all of it as large as it can, and
  // has more room on one pair of sides. Zero lays it out in pixels.
  void SetReferenceSize(Vector2 size);
  // The size of what it fills.
  Vector2 GetPixelSize() const;
  // Pixels for each unit of the canvas.
  float GetScale() const;

  // None for a canvas above all scenes.
  Camera* GetTargetCamera() const { return m_TargetCamera.Get(); }
  void SetTargetCamera(Camera* camera);
  // How far in front of its target camera it lies.
  float GetDistance() const { return m_Distance; }
  void SetDistance(float distance);
  // Of two canvases above all scenes, the one of the higher order is in front.
  int GetOrder() const { return m_Order; }
  void SetOrder(int order);

  // The camera that shows it.
  Camera& GetCamera() const;
  RectTransform& GetRectTransform() const;
  // Whether no other canvas lies above it.
  bool IsRoot() const { return Find(GetSceneObject()) == this; }
  // Fits it to the screen and puts all rectangles in their places. It happens by itself in every frame.
  void Arrange();

  void OnEnable() override;
  void OnLateFrame() override;

 protected:
  void OnPresenceChanged(bool isPresent) override;

 private:
  Vector2 m_ReferenceSize{1920, 1200};
  Ref<Camera> m_TargetCamera;
  float m_Distance = 1;
  int m_Order = 0;
};

}  // namespace Engine
