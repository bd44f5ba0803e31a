#include "playsets/kestrow/road/stunts/Contraption.h"

#include "playsets/kestrow/road/stunts/VehicleContact.h"

using namespace Engine;

namespace Kestrow::Terrain {

void Contraption::Declare(ClassBuilder& c) {
  c.Field("Tapped", &Contraption::m_Tapped);
  c.Field("IsTappedByVehicle", &Contraption::m_IsTappedByVehicle);
}

void Contraption::OnCollisionBegan(const Collision& collision) {
  // The second wheel comes a moment later.
  if (VehicleContact::IsWheel(collision.Other) && m_Sound && !m_Sound->IsPlaying()) Answer();
}

void Contraption::OnOverlapBegan(Collider& other) {
  if (m_IsTappedByVehicle && VehicleContact::IsBody(other)) OnTouchDown();
}

void Contraption::OnTouchDown() {
  Answer();
  m_Tapped.Invoke();
}

void Contraption::Answer() {
  if (m_Sound) m_Sound->Play();
  for (KippoUtils::BounceScaleBehaviour& bounce : m_Bounces) bounce.Trigger();
}

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::Contraption)
