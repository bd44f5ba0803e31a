/*
 * Drives the thumb by velocity in the track's local space: towards the finger while held, slowing
 * by friction when free. Both ways end in the same move and clamp. SnapToMiddle belongs after
 * UpdateSlider, or that step would carry the thumb off the middle again.
 */
#include "playsets/vimmel/escalator/Slider.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace Vimmel::Controls {

void Slider::Declare(ClassBuilder& c) {
  c.Field("TrackLength", &Slider::m_TrackLength);
  c.Field("DragResponse", &Slider::m_DragResponse);
  c.Field("Friction", &Slider::m_Friction);
}

float Slider::GetValue(float min, float max) const {
  // On a track of length 4 a thumb at 1 is at 0.75 of the way, which is 0.5 between -1 and 1.
  return Lerp(min, max, InverseLerp(-m_TrackLength / 2, m_TrackLength / 2, m_Thumb->GetLocalPosition().X));
}

void Slider::UpdateSlider() {
  if (m_Grabbable->IsGrabbed()) {
    UpdateGrabOffset(0.1f);
    const Vector2 finger = m_Grabbable->GetTouchPosition() - m_Grabbable->GetGrabOffset();
    const Vector2 target = ClampedPoint(GetTransform().PointFromScene(finger).XY());
    m_Thumb->SetLocalVelocity(m_DragResponse * (target - m_Thumb->GetLocalPosition()));
  } else {
    m_Thumb->SetLocalVelocity(m_Thumb->GetLocalVelocity() * (1 - Clamp01(m_Friction)));
  }
  m_Thumb->ApplyVelocity();
  // A coasting thumb, or a held one with a response above 1, can overshoot the end.
  m_Thumb->SetLocalPosition(ClampedPoint(m_Thumb->GetLocalPosition()));
}

void Slider::SnapToMiddle(float distance) {
  if (!m_Grabbable->IsGrabbed() || m_Thumb->GetLocalPosition().Length() > distance) return;
  m_Thumb->SetLocalPosition({});
  m_Thumb->SetLocalVelocity({});
}

Vector2 Slider::ClampedPoint(Vector2 point) const {
  // std::clamp needs its bounds in order, hence the absolute length.
  const float reach = std::abs(m_TrackLength) / 2;
  return {std::clamp(point.X, -reach, reach), m_Thumb->GetLocalPosition().Y};
}

// The offset only shrinks, so the thumb drifts under the finger.
void Slider::UpdateGrabOffset(float decay) {
  const Vector2 offset = m_Grabbable->GetGrabOffset();
  const Vector2 finger = m_Grabbable->GetTouchPosition() - m_Grabbable->GetPosition();
  // An offset of 1 with the finger at 0.5 on the same side becomes 0.95.
  if (finger.LengthSquared() < offset.LengthSquared())
    m_Grabbable->SetGrabOffset(Vector2::Lerp(offset, finger, decay));
}

}  // namespace Vimmel::Controls

ENGINE_CLASS(Vimmel::Controls::Slider)
