#pragma once

#include "devui/WindowLocation.h"
#include "engine/drawing/Camera.h"
#include "engine/gui/GuiStyle.h"
#include "engine/scene/Transform.h"

namespace KippoDebug {

// A small picture in a corner that follows one object. The camera is made lazily, for the first target.
class DebugCamera {
 public:
  // That of a component or a scene object; null for anything else.
  static Engine::Transform* GetObjectTransform(const Engine::Object* object);
  // The viewport, in a corner that the window leaves free.
  static Engine::Rect GetDebugCameraRect(WindowLocation location);

  Engine::Transform* GetTarget() const { return m_Target.Get(); }
  void SetTarget(Engine::Transform* target) { m_Target = target; }
  // Draws an object's switch: on makes it the target, off leaves none. The object may be null.
  void DrawToggle(Engine::Rect rect, const Engine::Object* object, std::string_view text,
                  const Engine::GuiStyle& style);

  // Once a frame.
  void Follow(Engine::SceneObject& parent, WindowLocation location);

 private:
  Engine::Ref<Engine::Transform> m_Target;
  Engine::Ref<Engine::Camera> m_Camera;
  Engine::Vector3 m_Velocity;
};

}  // namespace KippoDebug
