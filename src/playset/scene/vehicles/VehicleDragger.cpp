/*
 * Turns the way between a finger and the place where it took hold into a velocity for the mover
 * and a force on the suspension. There is one holder at a time, either the vehicle's own Grabbable
 * or that of a rider; a grab sets it together with the offset, and a release, a detach or being
 * disabled clears it. Without a holder a step changes nothing, so the vehicle rolls on by itself.
 */
#include "playset/scene/vehicles/VehicleDragger.h"

#include "engine/core/Fields.h"
#include "engine/physics/Collider.h"
#include "playset/core/grabbing/IGrabbable.h"

using namespace Engine;

namespace KippoPlayset::Spots::Vehicles {

using Core::Grabbable;
using Sockets::DetachOnPluck;

void VehicleDraggerBase::Declare(ClassBuilder& c) {
  c.Field("Response", &VehicleDraggerBase::m_Response);
  c.Field("PanTargets", &VehicleDraggerBase::m_PanTargets);
}

void VehicleDraggerBase::OnEnable() {
  for (Collider* collider : GetComponentsInChildren<Collider>()) collider->SetEnabled(false);
  Subscribe<&Grabbable::OnGrab, &VehicleDraggerBase::OnGrab>(m_Grabbable);
  Subscribe<&Grabbable::OnRelease, &VehicleDraggerBase::OnRelease>(m_Grabbable);
  for (DetachOnPluck& pluck : m_Plucks) {
    Subscribe<&DetachOnPluck::OnGrab, &VehicleDraggerBase::OnGrab>(pluck);
    Subscribe<&DetachOnPluck::OnRelease, &VehicleDraggerBase::OnRelease>(pluck);
    // A rider taken out of its seat must stop pulling the vehicle, though the finger still holds
    // it.
    Subscribe<&Sockets::Socket::OnWillDetach, &VehicleDraggerBase::OnDetach>(pluck.GetSocket());
  }
}

Vector2 VehicleDraggerBase::GetLag() const {
  // Taken hold of 0.5 to its right, a vehicle at 2 with the finger at 3 lags by 0.5; the default
  // response makes that a velocity of 0.125. Right after a grab the lag is 0, so nothing jumps.
  return m_Holder ? m_Holder->GetTouchPosition() - m_Offset - m_Mover->GetPosition() : Vector2();
}

void VehicleDraggerBase::UpdateDragger() {
  if (!m_Holder) return;
  Vector2 pull = GetPull();
  m_Mover->SetVelocity(pull);
  if (m_Suspension) m_Suspension->ApplyForce(pull);
}

void VehicleDraggerBase::OnGrab(Grabbable& grabbable, KippoTouch::Touch&) {
  // Must come before m_Holder is overwritten, as LetGo releases the touch of the old holder.
  if (m_Holder != &grabbable) LetGo();
  m_Holder = &grabbable;
  m_Offset = grabbable.GetTouchPosition() - m_Mover->GetPosition();
  // Holding a rider does not add the targets, yet Forget removes them in either case.
  if (m_Grabbable == &grabbable && m_PanTargetTracker)
    for (const Ref<Core::Moveable>& target : m_PanTargets) m_PanTargetTracker->Add(target.Get());
}

void VehicleDraggerBase::LetGo() {
  if (KippoTouch::Touch* touch = m_Holder ? m_Holder->GetTouch() : nullptr) m_Holder->Release(*touch);
  // Needed also when the holder has no touch left to release.
  Forget();
}

void VehicleDraggerBase::OnRelease(Grabbable& grabbable, KippoTouch::Touch&) {
  // The release of a finger that has already been replaced must not end the new hold.
  if (m_Holder == &grabbable) Forget();
}

void VehicleDraggerBase::OnDetach(Sockets::Socket&, Sockets::ISocketable& piece) {
  if (m_Holder == Core::GrabbableUtil::GetGrabbable(piece)) Forget();
}

void VehicleDraggerBase::Forget() {
  m_Holder = nullptr;
  if (m_PanTargetTracker)
    for (const Ref<Core::Moveable>& target : m_PanTargets) m_PanTargetTracker->Remove(target.Get());
}

}  // namespace KippoPlayset::Spots::Vehicles

ENGINE_CLASS(KippoPlayset::Spots::Vehicles::VehicleDragger)
