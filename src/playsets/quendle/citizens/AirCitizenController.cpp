/*
 * Moves the citizens that are in the air, each one either by the dragger while it is grabbed or by
 * the dropper while it falls, and keeps them from sinking below the ground line. Add and Remove
 * connect and disconnect their grab and release events, which are passed on to this controller's
 * listeners.
 */
#include "playsets/quendle/citizens/AirCitizenController.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Quendle::Citizens {

void AirCitizenController::Declare(ClassBuilder& c) {
  c.Field("Dragger", &AirCitizenController::m_Dragger);
  c.Field("Dropper", &AirCitizenController::m_Dropper);
  c.Field("GroundLine", &AirCitizenController::m_GroundLine);
  c.Field("LeftBound", &AirCitizenController::m_LeftBound);
  c.Field("RightBound", &AirCitizenController::m_RightBound);
}

void AirCitizenController::Add(Citizen& citizen) {
  if (Contains(citizen))
    return Log::Error(this, "Air already contains citizen {0}", citizen.GetSceneObject().GetName());
  m_Citizens.Add(citizen);
  citizen.MoveInto(*m_Layer);
  citizen.OnGrabbed.Add<&AirCitizenController::OnPickup>(*this);
  citizen.OnReleased.Add<&AirCitizenController::OnDrop>(*this);
}

void AirCitizenController::Remove(Citizen& citizen) {
  m_Citizens.Remove(citizen);
  citizen.OnGrabbed.Remove<&AirCitizenController::OnPickup>(*this);
  citizen.OnReleased.Remove<&AirCitizenController::OnDrop>(*this);
}

void AirCitizenController::UpdateAirCitizenController() {
  m_Citizens.ForEach([&](Citizen& citizen) {
    if (citizen.GetGrabbable()->IsGrabbed()) {
      m_Dragger->ApplyDragger(&citizen);
      UpdateCitizenPosition(citizen);
      OnDrag.Raise(citizen);
      return;
    }
    OnFreefall.Raise(citizen);
    // A listener may have removed the citizen during OnFreefall, and then it must not be dropped
    // any further here.
    if (!Contains(citizen)) return;
    const float x = citizen.GetPosition().X;
    const Vector2 velocity = citizen.GetMoveable()->GetVelocity();
    if (m_LeftBound && m_RightBound &&
        (x < m_LeftBound->GetPosition().X || x > m_RightBound->GetPosition().X))
      citizen.GetMoveable()->SetVelocity({velocity.X / 2, velocity.Y});
    m_Dropper->ApplyDropper(&citizen);
    UpdateCitizenPosition(citizen);
  });
}

void AirCitizenController::UpdateCitizenPosition(Citizen& citizen) const {
  // With the ground at -3, a citizen at -5 is put at -3, and one at 2 stays there.
  citizen.Place({citizen.GetPosition().X, std::max(citizen.GetPosition().Y, GetGround())});
}

}  // namespace Quendle::Citizens

ENGINE_CLASS(Quendle::Citizens::AirCitizenController)
