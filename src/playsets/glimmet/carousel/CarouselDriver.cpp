/*
 * Moves two figures in opposite directions between a top and a bottom, at a speed set by a finger
 * or by the ride itself. Both begin at the middle height and get opposite speeds, so they mirror
 * each other and reach opposite stops together. Each step applies drag, friction and scenery
 * before it moves the figures, and ends with the audio. Seat and handle events choose the active
 * figure, whose direction is noted, and refresh the rocking.
 */
#include "playsets/glimmet/carousel/CarouselDriver.h"

#include "engine/core/Fields.h"
#include "playset/core/spots/SpotManager.h"

using namespace Engine;
using namespace KippoPlayset::Core;
using namespace KippoPlayset::Sockets;

namespace Glimmet::Spots::Carousel {

void CarouselDriver::Declare(ClassBuilder& c) {
  Cruiser::Declare(c);
  c.Field("LeftSocket", &CarouselDriver::m_LeftSocket);
  c.Field("LeftMoveable", &CarouselDriver::m_LeftMoveable);
  c.Field("LeftGrabbable", &CarouselDriver::m_LeftGrabbable);
  c.Field("LeftPeriodicRotation", &CarouselDriver::m_LeftPeriodicRotation);
  c.Field("RightSocket", &CarouselDriver::m_RightSocket);
  c.Field("RightMoveable", &CarouselDriver::m_RightMoveable);
  c.Field("RightGrabbable", &CarouselDriver::m_RightGrabbable);
  c.Field("RightPeriodicRotation", &CarouselDriver::m_RightPeriodicRotation);
  c.Field("Top", &CarouselDriver::m_Top);
  c.Field("Bottom", &CarouselDriver::m_Bottom);
  c.Field("AudioSpeedIncrease", &CarouselDriver::m_AudioSpeedIncrease);
  c.Field("AudioSpeedDamping", &CarouselDriver::m_AudioSpeedDamping);
  c.Field("LightsAnimator", &CarouselDriver::m_LightsAnimator);
  c.Field("LightsAnimatorSpeedRange", &CarouselDriver::m_LightsAnimatorSpeedRange);
  c.Field("PoleStripes", &CarouselDriver::m_PoleStripes);
  c.Field("PoleStripeSpeedRange", &CarouselDriver::m_PoleStripeSpeedRange);
  c.Field("PoleStripeTop", &CarouselDriver::m_PoleStripeTop);
  c.Field("PoleStripeBottom", &CarouselDriver::m_PoleStripeBottom);
}

void CarouselDriver::OnEnable() {
  // With a bottom of 1 and a top of 3 both start at 2. From unequal heights one would turn at its
  // stop before the other, and they would then move the same way.
  for (Moveable* figure : {&*m_LeftMoveable, &*m_RightMoveable})
    figure->SetLocalPosition({figure->GetLocalPosition().X, (m_Top + m_Bottom) / 2});
  RegisterWith(KippoPlayset::Spots::SpotManager::GetInstance());
  for (Socket* seat : {m_LeftSocket.Get(), m_RightSocket.Get()}) {
    Subscribe<&Socket::OnDidAttach, &CarouselDriver::OnDidAttach>(seat);
    Subscribe<&Socket::OnDidDetach, &CarouselDriver::UpdateRocking>(seat);
  }
  for (Grabbable* handle : {m_LeftGrabbable.Get(), m_RightGrabbable.Get()}) {
    Subscribe<&Grabbable::OnGrab, &CarouselDriver::OnGrab>(handle);
    Subscribe<&Grabbable::OnRelease, &CarouselDriver::OnRelease>(handle);
  }
}

// Speeds are set in pairs here because each figure moves and bounces by itself; only opposite
// speeds keep them coupled.
void CarouselDriver::SetVelocity(Moveable& figure, float velocity) {
  figure.SetLocalVelocity({0, velocity});
  (m_LeftMoveable == &figure ? m_RightMoveable : m_LeftMoveable)->SetLocalVelocity({0, -velocity});
}

void CarouselDriver::OnDidAttach(Socket& seat, ISocketable&) {
  Moveable& figure = m_LeftSocket == &seat ? *m_LeftMoveable : *m_RightMoveable;
  // The direction kept is the active figure's, and the other one goes the opposite way, so
  // changing the figure turns the sign.
  if (m_ActiveMoveable && m_ActiveMoveable != &figure) m_Direction = -m_Direction;
  // The new rider is already counted, so 1 means that the ride was empty. A later rider joins at
  // the current speed.
  bool isFirstRider = m_LeftSocket->GetCount() + m_RightSocket->GetCount() <= 1;
  m_ActiveMoveable = &figure;
  SetVelocity(figure, isFirstRider ? GetStartingVelocity() : figure.GetLocalVelocity().Y);
  UpdateRocking();
}

void CarouselDriver::OnGrab(Grabbable& handle, KippoTouch::Touch&) {
  m_ActiveMoveable = m_LeftGrabbable == &handle ? m_LeftMoveable : m_RightMoveable;
  // It has to be stored before UpdateRocking, which asks this handle whether the ride is dragged.
  // If both handles are held, the last one grabbed moves the pair.
  m_ActiveGrabbable = &handle;
  UpdateRocking();
}

void CarouselDriver::OnRelease() {
  UpdateRocking();
  // A finger at rest leaves a speed that is only nearly 0, from which the ride would take many seconds.
  if (IsRidden() && m_ActiveMoveable && std::abs(m_ActiveMoveable->GetLocalVelocity().Y) < m_StartingSpeed)
    SetVelocity(*m_RightMoveable, GetStartingVelocity());
}

// No step refreshes this, so an event that can change IsInUse has to call it.
void CarouselDriver::UpdateRocking() {
  for (auto* rocking : {&*m_LeftPeriodicRotation, &*m_RightPeriodicRotation})
    IsInUse() ? rocking->EnableRotation(false) : rocking->DisableRotation();
  if (m_LightsAnimator) m_LightsAnimator->SetBool("IsAnimating", IsInUse());
}

void CarouselDriver::UpdateDriver() {
  if (IsDragged()) ApplyDrag();
  ApplyFriction(*m_LeftMoveable, IsRidden());
  ApplyFriction(*m_RightMoveable, IsRidden());
  if (m_ActiveMoveable) NoteDirection(m_ActiveMoveable->GetLocalVelocity().Y);
  UpdateScenery();
  Move(*m_LeftMoveable);
  Move(*m_RightMoveable);
  // Unlike IsInUse, this counts both handles, not just the last one grabbed.
  bool isBusy = IsRidden() || m_LeftGrabbable->IsGrabbed() || m_RightGrabbable->IsGrabbed();
  m_Speed = WindAudioSpeed(m_Speed, isBusy, m_AudioSpeedIncrease, m_AudioSpeedDamping);
  m_CarouselAudio->UpdateSpeed(m_Speed);
}

void CarouselDriver::ApplyDrag() {
  // The finger may have been on the other figure when this one got its rider.
  Moveable& figure = m_ActiveGrabbable == m_LeftGrabbable ? *m_LeftMoveable : *m_RightMoveable;
  float pull = GetDrag(*m_ActiveGrabbable, figure).Y, y = figure.GetLocalPosition().Y;
  // A held figure pressed against a stop gets no speed towards it; otherwise it would bounce off
  // when let go.
  if (y >= m_Top) pull = std::min(pull, 0.0f);
  if (y <= m_Bottom) pull = std::max(pull, 0.0f);
  SetVelocity(figure, figure.InverseTransformVector({0, pull}).Y);
}

void CarouselDriver::UpdateScenery() {
  // The stripes never quite stand still on a ride that is in use.
  constexpr float MinSpeedInUse = 0.0135f;
  float speed = std::abs(m_LeftMoveable->GetLocalVelocity().Y);
  // With a starting speed of 0.02 and a top speed of 0.1, a range of 1 to 3 gives 2 at 0.06. Speed
  // is captured by reference, so the minimum set further down reaches the stripes but not the
  // lights.
  auto within = [&](Vector2 range) {
    return Lerp(range.X, range.Y, InverseLerp(m_StartingSpeed, m_TopSpeed, speed));
  };
  if (m_LightsAnimator && IsInUse()) m_LightsAnimator->SetSpeed(within(m_LightsAnimatorSpeedRange));

  if (m_ActiveGrabbable && IsInUse()) speed = std::max(speed, MinSpeedInUse);
  for (const Ref<Moveable>& stripe : m_PoleStripes) {
    // With limits of -1 and 3, a stripe at -1.05 goes to exactly 3 and moves on from there in this
    // step.
    if (Vector2 position = stripe->GetLocalPosition(); position.Y < m_PoleStripeBottom)
      stripe->SetLocalPosition({position.X, m_PoleStripeTop});
    stripe->SetLocalVelocity({0, -within(m_PoleStripeSpeedRange)});
    stripe->ApplyVelocity();
  }
}

void CarouselDriver::Move(Moveable& figure) const {
  figure.ApplyVelocity();
  Vector2 position = figure.GetLocalPosition();
  if (position.Y <= m_Top && position.Y >= m_Bottom) return;
  // With a top of 3, a figure at 2.9 with a speed of 0.2 ends at 3 with -0.2, while its mirror
  // image turns at the bottom.
  figure.SetLocalPosition({position.X, position.Y > m_Top ? m_Top : m_Bottom});
  figure.SetLocalVelocity(-figure.GetLocalVelocity());
}

}  // namespace Glimmet::Spots::Carousel

ENGINE_CLASS(Glimmet::Spots::Carousel::CarouselDriver)
