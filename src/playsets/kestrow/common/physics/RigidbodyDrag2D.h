#pragma once

#include "engine/scene/Lookup.h"
#include "playsets/kestrow/common/physics/RigidbodyDragHooks2D.h"
#include "touch/ISingleTouchObserver.h"
#include "touch/Touch.h"

namespace Engine {
class Camera;
class RigidBody;
}  // namespace Engine

namespace Kestrow::Physics {

// Where a body is held: at its pivot, or where it was touched.
enum class RigidbodyDragOffsetMode2D { None = 0, Touch = 1 };

// Lets one finger pull the body on its object by force, so that it still collides, tips and bounces. It takes
// a touch that begins on a collider of its object or below. RigidbodyDragHooks2D.h tells how to bend the
// pull.
//
// Subclasses set their own defaults in their constructor, and call this class from what they override.
class RigidbodyDrag2D : public Engine::Component, public virtual KippoTouch::ISingleTouchObserver {
 public:
  // In a physics step: after the parts of a vehicle, which are lower still, and before all else.
  static constexpr int CallbackOrder = -10;

  static void Declare(Engine::ClassBuilder& c);

  // The one that was named, else the main camera, else any of its tree. Null, with an error, without one.
  Engine::Camera* GetCamera();
  // Only colliders on these layers can be grabbed.
  Engine::LayerMask GetLayerMask() const { return m_LayerMask; }
  void SetLayerMask(Engine::LayerMask mask) { m_LayerMask = mask; }
  void SetOffsetMode(RigidbodyDragOffsetMode2D mode) { m_OffsetMode = mode; }
  // With the touch dispatcher. A change counts from the next time that it is enabled.
  int GetPriority() const { return m_Priority; }
  void SetPriority(int priority) { m_Priority = priority; }
  // The share of the way to the finger that the body goes in one physics step.
  float GetResponse() const { return m_Response; }
  void SetResponse(float response) { m_Response = response; }

  bool IsDragging() const { return static_cast<bool>(m_Touch); }
  // Null unless it is dragged.
  KippoTouch::Touch* GetTouch() const { return m_Touch.Get(); }
  void SetTouch(KippoTouch::Touch* touch) { m_Touch = touch; }
  // The point that is held, in the object's own space.
  Engine::Vector3 GetOffset() const { return m_Offset; }
  void SetOffset(Engine::Vector3 offset) { m_Offset = offset; }

  // As if the touch was cancelled.
  void Cancel();
  // What lies under a point of the screen, as deep in the scene as the object. Throws without a camera.
  Engine::Vector3 ScreenToWorld(Engine::Vector2 point);

  // Others may call these to hand it a touch of their own.
  bool OnTouchBegan(KippoTouch::Touch& touch) override;
  void OnTouchMoved(KippoTouch::Touch& touch) final;
  void OnTouchEnded(KippoTouch::Touch& touch) override;
  void OnTouchCancelled(KippoTouch::Touch& touch) override;

  void OnEnable() override;
  // Ends a drag as if the finger had lifted.
  void OnDisable() override;
  void OnFixedStep() override;

 private:
  // Where the finger and the hooks want the point that is held, as of this physics step.
  Engine::Vector2 FindTarget();
  void LetGo(KippoTouch::Touch& touch, void (IRigidbodyDragObserver2D::*event)(RigidbodyDrag2D&));

  Engine::Ref<Engine::Camera> m_Camera;
  Engine::LayerMask m_LayerMask = Engine::LayerMask::All();
  RigidbodyDragOffsetMode2D m_OffsetMode = RigidbodyDragOffsetMode2D::Touch;
  int m_Priority = 0;
  float m_Response = 0.5f;
  Engine::OnSelf<Engine::RigidBody> m_DraggedBody{this};
  Engine::Vector3 m_Offset;
  KippoTouch::TouchRef m_Touch;
  // Where the finger was on the screen, and the camera in its parent, in the last frame but one. Not before
  // the drag, though: a finger that slides onto a vehicle must not pull it back.
  Engine::Vector2 m_TouchPosition;
  Engine::Vector3 m_CameraPosition;
  // A reentrancy guard: an observer that switches the drag off when it ends must not hear of the end again.
  bool m_IsLettingGo = false;
};

}  // namespace Kestrow::Physics
