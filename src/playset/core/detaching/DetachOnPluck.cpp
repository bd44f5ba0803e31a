/*
 * A grab raises OnGrab and, on an active object, starts a task that measures the pull once a
 * frame, re-homes the piece when the pull is long enough and then raises OnDetach.
 */
#include "playset/core/detaching/DetachOnPluck.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"
#include "playset/core/detaching/DetacherUtil.h"

using namespace Engine;

namespace KippoPlayset::Sockets {

void DetachOnPluck::Declare(ClassBuilder& c) {
  Detacher::Declare(c);
  c.Field("CoordinateSpace", &DetachOnPluck::m_CoordinateSpace);
  c.Field("IsDirectional", &DetachOnPluck::m_IsDirectional);
  c.Field("Direction", &DetachOnPluck::m_Direction);
  c.Field("Distance", &DetachOnPluck::m_Distance);
}

void DetachOnPluck::OnPieceGrabbed(ISocketable& piece, Core::Grabbable& grabbable, KippoTouch::Touch& touch) {
  if (GetSceneObject().IsActive()) StartTask(DetachWhenPulled(&piece, &grabbable, &touch));
  OnGrab.Raise(grabbable, touch);
}

FrameTask DetachOnPluck::DetachWhenPulled(Ref<ISocketable> piece, Ref<Core::Grabbable> grabbable,
                                          KippoTouch::TouchRef touch) {
  do {
    // Waiting comes before the first look, so the piece never leaves within the grab event itself.
    co_await NextFrame();
    // Asked again after each wait, as the grab may have ended or the piece may have left by
    // another way. The task then ends without OnDetach.
    if (!grabbable || touch != grabbable->GetTouch() || !GetSocket()->Contains(piece.Get())) co_return;
  } while (!IsFarEnough(GetPull(*grabbable)));
  DetacherUtil::Detach(GetSocket(), piece.Get());
  OnDetach.Raise(*GetSocket(), *piece);
}

bool DetachOnPluck::IsFarEnough(Vector2 pull) const {
  if (!m_IsDirectional) return pull.Length() > m_Distance;
  float angle = (m_Direction + (m_CoordinateSpace ? m_CoordinateSpace->GetAngle() : 0)) * DegreesToRadians;
  // The dot product with a unit vector is the length of the pull along the line. At 90 degrees and
  // the default distance, a pull of (3, -0.6) counts as 0.6 and is enough, while (3, 0.2) is not.
  return std::abs(Vector2::Dot(pull, {std::cos(angle), std::sin(angle)})) > m_Distance;
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::DetachOnPluck)
