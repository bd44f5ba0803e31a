/*
 * Makes an object touchable: it registers with the dispatcher, tests touches against a rectangle
 * and passes the events to the ITouchAreaObservers on the same object. Answering true to a
 * beginning or an entering touch makes the area its holder, and the later moves and the end then
 * come without being asked for. The rectangle comes from the renderers or from a stored centre and
 * extents in the object's own space. Derived areas refine HitTest, which decides on beginning,
 * entering and leaving alike.
 */
#include "touch/TouchArea.h"

#include <cmath>

#include "engine/assets/FieldCheck.h"
#include "engine/core/Fields.h"
#include "engine/drawing/Camera.h"
#include "engine/scene/Transform.h"
#include "touch/TouchDispatcher.h"
#include "utils/components/ObserverCall.h"
#include "utils/components/RendererExtensions.h"

using namespace Engine;
using KippoUtils::CallObserver;

namespace KippoTouch {
namespace {

const FieldCheck s_HasCamera([](Object& object, const Json& written, FieldReader& reader) {
  const TouchArea* area = Cast<TouchArea>(&object);
  // Only a missing entry is reported. An area that takes touches anywhere needs no camera for its
  // test.
  if (area && !area->GetTouchAnywhere() && !written.Find("Camera"))
    reader.Fail(
        "without a camera it is never hit; write Camera: //Camera, or Camera: null where code sets it");
});

}  // namespace

void TouchArea::Declare(ClassBuilder& c) {
  c.Field("Camera", &TouchArea::m_Camera);
  c.Field("Priority", &TouchArea::m_Priority);
  c.Field("UseUnboundTouches", &TouchArea::m_UseUnboundTouches);
  c.Field("PassTouchesThrough", &TouchArea::m_PassTouchesThrough);
  c.Field("DetectTouchExit", &TouchArea::m_DetectTouchExit);
  c.Field("TouchAnywhere", &TouchArea::m_TouchAnywhere);
  c.Field("UseRendererBounds", &TouchArea::m_UseRendererBounds);
  c.Field("Center", &TouchArea::m_Center);
  c.Field("Extents", &TouchArea::m_Extents);
}

// ---- Registration ----

void TouchArea::OnEnable() { Register(); }

void TouchArea::Register() {
  // Setters may call this while the area is off. The values are kept, and OnEnable registers with
  // them later.
  if (!IsActiveAndEnabled()) return;
  // Passing touches through is the opposite of swallowing them, hence the negation.
  RegisterWith(TouchDispatcher::GetInstance(), m_Priority, !m_PassTouchesThrough);
}

// The camera is read at each test, so a change needs no new registration.
void TouchArea::SetCamera(Camera* camera) { m_Camera = camera; }

void TouchArea::SetPriority(int priority) {
  if (m_Priority == priority) return;
  m_Priority = priority;
  // The dispatcher was given the old value and must be told the new one.
  Register();
}

void TouchArea::SetPassTouchesThrough(bool passTouchesThrough) {
  if (m_PassTouchesThrough == passTouchesThrough) return;
  m_PassTouchesThrough = passTouchesThrough;
  Register();
}

// ---- The rectangle ----

Bounds TouchArea::GetBounds() const {
  return m_UseRendererBounds ? CalculateRendererBounds() : CalculateBounds(m_Center, m_Extents);
}

void TouchArea::SetBounds(const Bounds& bounds) {
  m_Center = GetTransform().PointFromScene(bounds.Center).XY();
  // The corner is converted as a point and the centre taken off, so the object's position cancels
  // out. For an object at X 10 with scale 2, a centre of 10 and a right edge of 14 become a centre
  // of 0 and an extent of 2. Mirroring can make the extents negative; CalculateBounds evens that
  // out.
  m_Extents = GetTransform().PointFromScene(bounds.Max()).XY() - m_Center;
}

Bounds TouchArea::GetLocalBounds() const {
  Bounds bounds = GetBounds();
  Vector3 center = GetTransform().PointFromScene(bounds.Center);
  return {center, GetTransform().PointFromScene(bounds.Max()) - center};
}

void TouchArea::SetLocalBounds(const Bounds& bounds) {
  m_Center = bounds.Center.XY();
  m_Extents = bounds.Extents.XY();
}

Bounds TouchArea::CalculateRendererBounds() const {
  return KippoUtils::RendererExtensions::GetFlatBounds(GetSceneObject());
}

Bounds TouchArea::CalculateBounds(Vector3 localCenter, Vector3 localExtents) const {
  // A mirrored object turns the extents round.
  localExtents = {std::abs(localExtents.X), std::abs(localExtents.Y)};
  Bounds bounds = Bounds{localCenter.XY(), localExtents}.Transformed(GetTransform().GetMatrix());
  // The rectangle is flat and lies at the object's own depth, which HitTest reads back from the
  // centre.
  bounds.Center.Z = GetTransform().GetPosition().Z;
  bounds.Extents.Z = 0;
  return bounds;
}

bool TouchArea::HitTest(Vector3 screenPoint) {
  if (!IsActiveAndEnabled()) return false;
  // Comes before the camera check, so such an area is hit even with no camera set.
  if (m_TouchAnywhere) return true;
  const Camera* camera = m_Camera.Get();
  if (!camera) return false;
  Bounds bounds = GetBounds();
  // Replaces whatever Z the caller gave: with the camera at Z -10 and the rectangle at Z 0, the
  // point is looked for at depth 10.
  screenPoint.Z = bounds.Center.Z - camera->GetTransform().GetPosition().Z;
  Vector3 point = camera->ScreenToScene(screenPoint), min = bounds.Min(), max = bounds.Max();
  // The edges belong to the area.
  return point.X >= min.X && point.X <= max.X && point.Y >= min.Y && point.Y <= max.Y;
}

// ---- Touches ----

void TouchArea::Tell(void (ITouchAreaObserver::*event)(TouchArea&, Touch&), Touch& touch) {
  // The observers are looked up at each event, so one added since the touch began hears of the
  // rest.
  for (ITouchAreaObserver* observer : GetSceneObject().GetComponents<ITouchAreaObserver>())
    CallObserver(Ref<ITouchAreaObserver>(observer), event, *this, touch);
}

bool TouchArea::OnTouchBegan(Touch& touch) {
  if (!HitTest(touch)) return false;
  // The observers hear of the touch before the answer goes back, so the dispatcher has not yet
  // recorded this area as its holder.
  Tell(&ITouchAreaObserver::OnTouchDown, touch);
  return true;
}

void TouchArea::OnTouchMoved(Touch& touch) {
  // Reports the crossing, not the state: the last position must be inside and the present one
  // outside. A finger that comes back and leaves again is reported again. Both positions are
  // tested against the area as it lies now.
  if (m_DetectTouchExit && !HitTest(touch) && HitTest(Vector3(touch.GetPreviousPosition())))
    Tell(&ITouchAreaObserver::OnTouchExit, touch);
}

void TouchArea::OnTouchEnded(Touch& touch) { Tell(&ITouchAreaObserver::OnTouchUp, touch); }
void TouchArea::OnTouchCancelled(Touch& touch) { Tell(&ITouchAreaObserver::OnTouchCancelled, touch); }

bool TouchArea::OnUnboundTouchMoved(Touch& touch) {
  if (!m_UseUnboundTouches || !HitTest(touch)) return false;
  Tell(&ITouchAreaObserver::OnTouchEnter, touch);
  // Once held, the touch is no longer offered as unbound, so entering is told once and not at
  // every move.
  return true;
}

// The same touch has just been offered through OnTouchBegan, so a second test would add nothing.
bool TouchArea::OnUnboundTouchBegan(Touch&) { return false; }
// An area does nothing with the end of a touch it never held, and false leaves it to the others.
bool TouchArea::OnUnboundTouchEnded(Touch&) { return false; }
bool TouchArea::OnUnboundTouchCancelled(Touch&) { return false; }

}  // namespace KippoTouch

ENGINE_CLASS(KippoTouch::TouchArea)
