/*
 * Starts and stops a group of cups by three seats, and steps them together with their sound. Seat
 * events switch the cups on or off, while UpdateDriver moves them and carries m_Speed from one
 * step to the next. The three seats and three grabbables all have to be set, as the queries go
 * straight through them.
 */
#include "playsets/glimmet/teacups/TeaCupRideDriver.h"

#include "engine/core/Fields.h"
#include "playset/core/spots/SpotManager.h"
#include "playsets/glimmet/riding/Cruiser.h"

using namespace Engine;
using namespace KippoPlayset::Sockets;

namespace Glimmet::Spots::TeaCupRide {

void TeaCupRideDriver::Declare(ClassBuilder& c) {
  c.Field("TeaCups", &TeaCupRideDriver::m_TeaCups);
  c.Field("TopSocket", &TeaCupRideDriver::m_TopSocket);
  c.Field("MiddleSocket", &TeaCupRideDriver::m_MiddleSocket);
  c.Field("BottomSocket", &TeaCupRideDriver::m_BottomSocket);
  c.Field("TopGrabbable", &TeaCupRideDriver::m_TopGrabbable);
  c.Field("MiddleGrabbable", &TeaCupRideDriver::m_MiddleGrabbable);
  c.Field("BottomGrabbable", &TeaCupRideDriver::m_BottomGrabbable);
  c.Field("AudioSpeedIncrease", &TeaCupRideDriver::m_AudioSpeedIncrease);
  c.Field("AudioSpeedDamping", &TeaCupRideDriver::m_AudioSpeedDamping);
}

void TeaCupRideDriver::OnEnable() {
  RegisterWith(KippoPlayset::Spots::SpotManager::GetInstance());
  for (Socket* seat : {m_TopSocket.Get(), m_MiddleSocket.Get(), m_BottomSocket.Get()}) {
    Subscribe<&Socket::OnDidAttach, &TeaCupRideDriver::ActivateAllTeacupsMovement>(seat);
    Subscribe<&Socket::OnDidDetach, &TeaCupRideDriver::CheckToStopAllTeacupMovement>(seat);
  }
}

bool TeaCupRideDriver::IsSocketed() const {
  return !m_TopSocket->IsEmpty() || !m_MiddleSocket->IsEmpty() || !m_BottomSocket->IsEmpty();
}

bool TeaCupRideDriver::IsGrabbed() const {
  return m_TopGrabbable->IsGrabbed() || m_MiddleGrabbable->IsGrabbed() || m_BottomGrabbable->IsGrabbed();
}

// Runs for every rider who sits down, not just the first; cups that are already active ignore the
// call.
void TeaCupRideDriver::ActivateAllTeacupsMovement() {
  for (TeaCupMovement& cup : m_TeaCups) cup.EnableTeacupMovement();
}

void TeaCupRideDriver::CheckToStopAllTeacupMovement() {
  // With two seats taken, one rider leaving changes nothing. This counts on the seat that sent the
  // event being empty by now.
  if (IsSocketed()) return;
  for (TeaCupMovement& cup : m_TeaCups) cup.DisableTeacupMovement();
}

void TeaCupRideDriver::UpdateDriver() {
  // This does not depend on riders, or the cups could neither coast to rest nor follow a finger
  // while the ride is stopped.
  for (TeaCupMovement& cup : m_TeaCups) cup.UpdateMovement();
  // A held grabbable counts for the sound just as a rider does.
  m_Speed = WindAudioSpeed(m_Speed, IsSocketed() || IsGrabbed(), m_AudioSpeedIncrease, m_AudioSpeedDamping);
  m_TeaCupRideAudio->UpdateSpeed(m_Speed);
}

}  // namespace Glimmet::Spots::TeaCupRide

ENGINE_CLASS(Glimmet::Spots::TeaCupRide::TeaCupRideDriver)
