#pragma once

#include <optional>

#include "engine/core/Event.h"
#include "engine/drawing/Camera.h"
#include "engine/scene/Component.h"
#include "touch/Touch.h"

namespace KippoPlayset::Core {

// Something that one finger can hold. It knows the touch, and where on the object the finger took hold;
// moving the object is a Dragger's job. Disabling it releases it.
class Grabbable final : public Engine::Component {
 public:
  // Raised afterwards: at the release it reads as free already.
  Engine::Event<Grabbable&, KippoTouch::Touch&> OnGrab, OnRelease;

  // Only while it is enabled. A new touch replaces the holder without a release.
  void Grab(Engine::Camera* camera, KippoTouch::Touch& touch);
  // Only by the touch that holds it.
  void Release(KippoTouch::Touch& touch);

  bool IsGrabbed() const { return m_Camera && m_Touch; }
  // Since it was enabled.
  bool WasGrabbed() const { return m_WasGrabbed; }
  // Null while it is free.
  KippoTouch::Touch* GetTouch() const { return m_Touch.Get(); }
  Engine::Camera* GetCamera() const { return m_Camera.Get(); }

  Engine::Vector2 GetPosition() const;
  // The finger's place in the scene; its own while it is free.
  Engine::Vector2 GetTouchPosition() const;
  // Where the finger is that lets go, for as long as OnRelease is raised.
  std::optional<Engine::Vector2> GetReleasePoint() const { return m_ReleasePoint; }
  // From its position to where the finger took hold, in the scene. It turns and scales with the object.
  Engine::Vector2 GetGrabOffset() const;
  void SetGrabOffset(Engine::Vector2 offset);

  void OnDisable() override;

 private:
  Engine::Ref<Engine::Camera> m_Camera;
  KippoTouch::TouchRef m_Touch;
  Engine::Vector2 m_LocalGrabOffset;
  std::optional<Engine::Vector2> m_ReleasePoint;
  bool m_WasGrabbed = false;
};

}  // namespace KippoPlayset::Core
