/*
 * Turns the movement of one finger into a force on a body. OnTouchBegan accepts a touch and stores
 * where the body is held; OnTouchMoved renews the starting points from which FindTarget
 * interpolates. Each physics step then compares the held point with that target and applies the
 * force that closes part of the gap. Ending, cancelling and disabling all run through LetGo, which
 * tells the observer first and forgets the touch afterwards. Hooks are looked up anew at each use,
 * so they may come and go during a drag.
 */
#include "playsets/kestrow/common/physics/RigidbodyDrag2D.h"

#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/core/TypeName.h"
#include "engine/drawing/Camera.h"
#include "engine/frame/Clock.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Transform.h"
#include "touch/CameraUtils.h"
#include "touch/TouchDispatcher.h"

using namespace Engine;
using KippoTouch::Touch;

template <>
struct Engine::EnumNames<Kestrow::Physics::RigidbodyDragOffsetMode2D> {
  using E = Kestrow::Physics::RigidbodyDragOffsetMode2D;
  static constexpr std::pair<std::string_view, E> Values[] = {{"None", E::None}, {"Touch", E::Touch}};
};

namespace Kestrow::Physics {
namespace {

template <class Hook>
Hook* FindHook(RigidbodyDrag2D& drag) {
  // A cast across to an interface that this class does not have itself: it succeeds when a
  // subclass implements the hook.
  auto* own = dynamic_cast<Hook*>(&drag);
  return own ? own : drag.GetComponent<Hook>();
}

}  // namespace

void RigidbodyDrag2D::Declare(ClassBuilder& c) {
  c.Field("Camera", &RigidbodyDrag2D::m_Camera);
  c.Field("LayerMask", &RigidbodyDrag2D::m_LayerMask);
  c.Field("OffsetMode", &RigidbodyDrag2D::m_OffsetMode);
  c.Field("Priority", &RigidbodyDrag2D::m_Priority);
  c.Field("Response", &RigidbodyDrag2D::m_Response);
}

Camera* RigidbodyDrag2D::GetCamera() {
  // The camera that is found is kept, and the search runs again only once the reference is empty.
  if (!m_Camera) m_Camera = Camera::GetMain();
  if (!m_Camera) m_Camera = GetSceneObject().GetRoot().GetComponentInChildren<Camera>();
  if (!m_Camera)
    Log::Error(this, "{0} ({1}) could not find a camera!", GetName(), FullTypeName(typeid(*this)));
  return m_Camera.Get();
}

Vector3 RigidbodyDrag2D::ScreenToWorld(Vector2 point) {
  // Called for its effect: it fills m_Camera, which the next line dereferences.
  GetCamera();
  return KippoTouch::CameraUtils::ScreenToWorldPoint(point, GetTransform(), *m_Camera);
}

void RigidbodyDrag2D::OnEnable() {
  RegisterWith(KippoTouch::TouchDispatcher::GetInstance(), m_Priority, true);
}

void RigidbodyDrag2D::OnDisable() {
  if (m_Touch && !m_IsLettingGo) OnTouchEnded(*m_Touch);
}

void RigidbodyDrag2D::Cancel() {
  if (m_Touch && !m_IsLettingGo) OnTouchCancelled(*m_Touch);
}

bool RigidbodyDrag2D::OnTouchBegan(Touch& touch) {
  // While one finger holds the body, a second one is refused.
  if (!GetCamera() || !m_DraggedBody || m_Touch) return false;

  Vector3 point = ScreenToWorld(touch.GetPosition());
  bool isHit = GetSceneObject().VisitComponentsInChildren<Collider>(false, [&](Collider& collider) {
    return m_LayerMask.Has(collider.GetSceneObject().GetLayer()) && collider.Contains(point.XY());
  });
  if (!isHit) return false;

  m_Touch = &touch;
  m_TouchPosition = touch.GetPosition();
  m_CameraPosition = m_Camera->GetTransform().GetLocalPosition();
  // Kept in the object's own space, so that the held point turns and moves with the body. Without
  // the offset mode it is zero, which is the pivot.
  m_Offset =
      m_OffsetMode == RigidbodyDragOffsetMode2D::Touch ? GetTransform().PointFromScene(point) : Vector3();
  // Comes last, so that the observer finds the touch and the offset already set.
  if (auto* observer = FindHook<IRigidbodyDragObserver2D>(*this)) observer->OnDragBegan2D(*this);
  return true;
}

void RigidbodyDrag2D::OnTouchMoved(Touch& touch) {
  if (m_Touch != &touch) return;
  // Finger and camera are renewed together, since FindTarget blends both with the same factor.
  m_TouchPosition = touch.GetPreviousPosition();
  if (GetCamera()) m_CameraPosition = m_Camera->GetTransform().GetLocalPosition();
  if (auto* observer = FindHook<IRigidbodyDragObserver2D>(*this)) observer->OnDragMoved2D(*this);
}

void RigidbodyDrag2D::OnTouchEnded(Touch& touch) { LetGo(touch, &IRigidbodyDragObserver2D::OnDragEnded2D); }

void RigidbodyDrag2D::OnTouchCancelled(Touch& touch) {
  LetGo(touch, &IRigidbodyDragObserver2D::OnDragCancelled2D);
}

void RigidbodyDrag2D::LetGo(Touch& touch, void (IRigidbodyDragObserver2D::*event)(RigidbodyDrag2D&)) {
  // Ignores a touch that is not the one held, and a second end while the first is being told.
  if (m_Touch != &touch || m_IsLettingGo) return;

  // Also when the observer throws: else nobody could ever grab the body again.
  struct Release {
    RigidbodyDrag2D& Drag;
    ~Release() {
      Drag.m_IsLettingGo = false;
      Drag.m_Touch = nullptr;
      Drag.m_Offset = {};
    }
  } release{*this};
  // Set before the observer is called, so that a Cancel from within it does nothing.
  m_IsLettingGo = true;
  if (auto* observer = FindHook<IRigidbodyDragObserver2D>(*this)) (observer->*event)(*this);
}

Vector2 RigidbodyDrag2D::FindTarget() {
  // Frames move the camera as well as the finger, and it may follow this very body. Meanwhile it stands where
  // it was as of this step, for the hook too: else the body would judder. It goes back also when that throws.
  struct CameraInStep {
    Transform& Camera;
    // Read before the camera is moved: it is both the end of the interpolation and the place to
    // return to.
    Vector3 Position = Camera.GetLocalPosition();
    ~CameraInStep() { Camera.SetLocalPosition(Position); }
  } camera{m_Camera->GetTransform()};
  const float factor = Time::GetStepFactor();
  // The camera must be moved before ScreenToWorld, which projects through it. With a factor of
  // 0.25, a finger that went from 100 to 140 counts as being at 110, and the camera is likewise a
  // quarter of its way along.
  camera.Camera.SetLocalPosition(Vector3::Lerp(m_CameraPosition, camera.Position, factor));
  Vector3 target = ScreenToWorld(Vector2::Lerp(m_TouchPosition, m_Touch->GetPosition(), factor));
  if (auto* limit = FindHook<IRigidbodyDragLimitTouchPosition2D>(*this))
    target = limit->LimitTouchPosition(*this, target);
  return target.XY();
}

void RigidbodyDrag2D::OnFixedStep() {
  // The camera is asked for last, so that an idle drag does not search for one, or log an error,
  // in each step.
  if (!m_Touch || !m_DraggedBody || !GetCamera()) return;
  RigidBody& body = *m_DraggedBody;
  float step = Time::GetFixedStep();

  Vector2 grabPoint = GetTransform().PointToScene(m_Offset).XY();
  auto* massHook = FindHook<IRigidbodyDragMass2D>(*this);
  // A hook's mass only scales the force. The body still resists with its own, so twice its mass
  // makes the pull accelerate it twice as hard.
  float mass = massHook ? massHook->GetDragMass2D() : body.GetMass();
  // The velocity that covers the response's share of the gap in one step, then the force that
  // reaches it in that step. With a gap of 1, a response of 0.5 and a step of 0.02, it is 25; a
  // body of mass 2 at rest needs a force of 2500.
  Vector2 wantedVelocity = (FindTarget() - grabPoint) * m_Response / step;
  Vector2 force = (wantedVelocity - body.GetVelocity()) * mass / step;

  Vector2 center = body.GetCenterOfMass();
  // The force acts at the held point, so a pull beside the center of mass also turns the body. A
  // hook that shortens the arm weakens the turning and leaves the force as it is; with a zero arm
  // the body is pulled without being turned.
  Vector2 leverArm = grabPoint - center;
  if (auto* limit = FindHook<IRigidbodyDragLimitOffsetFromCenterOfMass2D>(*this))
    leverArm = limit->LimitOffsetFromCenterOfMass(*this, leverArm);
  body.ApplyForce(force, center + leverArm);
}

}  // namespace Kestrow::Physics

ENGINE_CLASS(Kestrow::Physics::RigidbodyDrag2D)
