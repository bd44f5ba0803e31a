/*
 * Runs an escalator step in a fixed order: slider, belt, then the riders in flight. The slider is
 * snapped before its value is read, so a thumb held near the middle stops the belt entirely.
 * Riders thrown off while the belt moves are already in the ejection socket when it is walked, and
 * get their first step of flight at once.
 */
#include "playsets/vimmel/escalator/EscalatorDriver.h"

#include "engine/core/Fields.h"
#include "playset/core/spots/SpotManager.h"

using namespace Engine;

namespace Vimmel::Spots {

using namespace KippoPlayset::Sockets;

void EscalatorDriver::Declare(ClassBuilder& c) {
  c.Field("SliderSnapDistance", &EscalatorDriver::m_SliderSnapDistance);
  c.Field("BeltSpeedRange", &EscalatorDriver::m_BeltSpeedRange);
  c.Field("RotatableForAudio", &EscalatorDriver::m_RotatableForAudio);
  c.Field("AirSocket", &EscalatorDriver::m_AirSocket);
  c.Field("EjectionDestination", &EscalatorDriver::m_EjectionDestination);
  c.Field("EjectionForce", &EscalatorDriver::m_EjectionForce);
  c.Field("EjectionForceRandomness", &EscalatorDriver::m_EjectionForceRandomness);
}

void EscalatorDriver::OnEnable() { RegisterWith(KippoPlayset::Spots::SpotManager::GetInstance()); }

void EscalatorDriver::UpdateDriver() {
  m_Slider->UpdateSlider();
  m_Slider->SnapToMiddle(m_SliderSnapDistance);
  UpdateBelt();
  if (m_EjectionDestination)
    m_EjectionDestination->ForEachContent([&](ISocketable& piece) { UpdateEjectedPiece(piece); });
}

void EscalatorDriver::UpdateBelt() {
  const float speed = m_Slider->GetValue(-1, 1);
  // At three quarters of the track speed is 0.5, so a range of 0.04 moves the belt by 0.02.
  m_Belt->Move(speed * m_BeltSpeedRange);
  // Angular speed times radius gives the end point's speed; a radius of 0 would divide by zero.
  if (const float radius = m_RotatableForAudio ? m_RotatableForAudio->GetLength() : 0; radius > 0)
    m_RotatableForAudio->SetAngularVelocity(speed / radius);
}

void EscalatorDriver::UpdateEjectedPiece(ISocketable& piece) {
  m_Dropper->ApplyDropper(&piece);
  // Past the top of its flight the piece changes sockets, and is no longer stepped here.
  if (piece.GetMoveable()->GetVelocity().Y < 0) m_AirSocket->Attach(&piece);
}

}  // namespace Vimmel::Spots

ENGINE_CLASS(Vimmel::Spots::EscalatorDriver)
