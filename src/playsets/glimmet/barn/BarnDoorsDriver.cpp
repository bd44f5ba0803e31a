/*
 * Moves a pair of barn doors apart and together as mirror images. Dragging pushes them in each
 * UpdateDriver, and a tap gives them one push on release. Both work through the velocities, which
 * UpdateDriver then damps and turns into positions between closed, at 0, and OpenDistance.
 */
#include "playsets/glimmet/barn/BarnDoorsDriver.h"

#include "engine/core/Fields.h"
#include "playset/core/audio/AudioUtil.h"
#include "playset/core/spots/SpotManager.h"

using namespace Engine;
using namespace KippoPlayset;

namespace Glimmet::Spots::Barn {

void BarnDoorsDriver::Declare(ClassBuilder& c) {
  c.Field("Grabbable", &BarnDoorsDriver::m_Grabbable);
  c.Field("LeftMoveable", &BarnDoorsDriver::m_LeftMoveable);
  c.Field("RightMoveable", &BarnDoorsDriver::m_RightMoveable);
  c.Field("OpenDistance", &BarnDoorsDriver::m_OpenDistance);
  c.Field("DragStiffness", &BarnDoorsDriver::m_DragStiffness);
  c.Field("TapForce", &BarnDoorsDriver::m_TapForce);
  c.Field("Friction", &BarnDoorsDriver::m_Friction);
  c.Field("ImpactAudio", &BarnDoorsDriver::m_ImpactAudio);
  c.Field("SwipeAudio", &BarnDoorsDriver::m_SwipeAudio);
  c.Field("ImpactVolumeRange", &BarnDoorsDriver::m_ImpactVolumeRange);
  c.Field("SwipeVolumeRange", &BarnDoorsDriver::m_SwipeVolumeRange);
}

void BarnDoorsDriver::OnEnable() {
  RegisterWith(KippoPlayset::Spots::SpotManager::GetInstance());
  Subscribe<&Core::Grabbable::OnGrab, &BarnDoorsDriver::SetPosition>(m_Grabbable);
  Subscribe<&Core::Grabbable::OnRelease, &BarnDoorsDriver::OnRelease>(m_Grabbable);
}

// A positive speed opens the doors, and a negative one closes them.
void BarnDoorsDriver::PushApart(float speed) {
  m_LeftMoveable->SetVelocity(m_LeftMoveable->GetVelocity() - Vector2(speed, 0));
  m_RightMoveable->SetVelocity(m_RightMoveable->GetVelocity() + Vector2(speed, 0));
}

void BarnDoorsDriver::UpdateDriver() {
  // Damping comes before the drag, so a push made in this step acts in full. The clamp keeps
  // friction from reversing a door: 0.1 leaves 0.9 of the speed, and 1 or more stops it.
  for (Core::Moveable* door : {&*m_LeftMoveable, &*m_RightMoveable})
    door->SetVelocity(door->GetVelocity() * (1 - Clamp01(m_Friction)));
  if (m_Grabbable && m_Grabbable->IsGrabbed()) {
    float way = m_Grabbable->GetTouchPosition().X - m_PreviousTouchPosition.X;
    // The sign lets either side be dragged outwards: with a negative grab offset, a way of -0.2
    // counts as 0.2 and opens the doors.
    PushApart(way * m_DragStiffness * Sign(m_Grabbable->GetGrabOffset().X));
    SetPosition();
  }
  // A door that meets a stop keeps its speed, and so leans on it for a moment.
  auto slide = [](Core::Moveable& door, float left, float right) {
    // Velocity is added without a time factor, so it is a distance per step.
    Vector2 position = door.GetLocalPosition() + door.GetLocalVelocity();
    door.SetLocalPosition({std::clamp(position.X, left, right), position.Y});
  };
  slide(*m_LeftMoveable, -m_OpenDistance, 0);
  slide(*m_RightMoveable, 0, m_OpenDistance);
}

void BarnDoorsDriver::OnRelease(Core::Grabbable&, KippoTouch::Touch& touch) {
  using KippoPlayset::Audio::AudioUtil::PlayAudio;
  // The left door speaks for both, as they are pushed equally. A speed of 0.2 in a range of 0.5
  // gives a volume of 0.4.
  auto volume = [&](float range) { return InverseLerp(0, range, std::abs(m_LeftMoveable->GetVelocity().X)); };
  // After a drag the doors just glide on with the speed they have.
  if (!touch.IsTap()) {
    PlayAudio(m_SwipeAudio.Get(), volume(m_SwipeVolumeRange));
    return;
  }
  // With an OpenDistance of 2, doors that are 1.5 open get -1.5 times TapForce and close, while at
  // 0.5 they get 1.5 times and open. Exactly half open counts as closed.
  float open = std::abs(m_LeftMoveable->GetLocalPosition().X);
  PushApart(m_TapForce * (open > m_OpenDistance / 2 ? -open : m_OpenDistance - open));
  // Must follow PushApart, since the volume is read from the velocity that the tap has just
  // changed. Impacts of 0.1 or less stay silent.
  if (float impact = volume(m_ImpactVolumeRange); impact > 0.1f) PlayAudio(m_ImpactAudio.Get(), impact);
}

}  // namespace Glimmet::Spots::Barn

ENGINE_CLASS(Glimmet::Spots::Barn::BarnDoorsDriver)
