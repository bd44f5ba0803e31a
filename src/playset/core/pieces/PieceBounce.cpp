/*
 * Turns grabs, snaps and landings into pushes on a spring. Each push goes through Squash, which
 * registers the driver with the SpotManager if it is at rest. UpdateDriver then steps the spring
 * until Rest takes it off again.
 */
#include "playset/core/pieces/PieceBounce.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"
#include "playset/core/audio/AudioUtil.h"
#include "playset/core/snapping/SocketSnapper.h"
#include "playset/core/spots/SpotManager.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

void PieceBounce::Declare(ClassBuilder& c) {
  c.Field("TouchForce", &PieceBounce::m_TouchForce);
  c.Field("LandingForce", &PieceBounce::m_LandingForce);
  c.Field("GrabAudio", &PieceBounce::m_GrabAudio);
  c.Field("SnapAudio", &PieceBounce::m_SnapAudio);
}

void PieceBounce::OnEnable() {
  Subscribe<&Core::Grabbable::OnGrab, &PieceBounce::OnGrab>(m_Piece->GetGrabbable());
  Subscribe<&Sockets::Socketable::OnDidAttach, &PieceBounce::OnDidAttach>(m_Piece->GetSocketable());
  Subscribe<&Flooring::Floorable::OnWillApplyFloor, &PieceBounce::OnWillApplyFloor>(m_Piece->GetFloorable());
}

void PieceBounce::OnDisable() {
  if (m_IsMoving) Rest();
}

void PieceBounce::OnGrab() {
  Squash(m_TouchForce);
  Audio::AudioUtil::PlayAudio(m_GrabAudio.Get());
}

void PieceBounce::OnDidAttach(Sockets::Socket& socket, Sockets::Socketable&) {
  const Core::Grabbable* grabbable = m_Piece->GetGrabbable();
  if (!grabbable || !grabbable->WasGrabbed() || !Sockets::SocketSnapper::FindInstance(&socket)) return;
  Squash(m_TouchForce);
  Audio::AudioUtil::PlayAudio(m_SnapAudio.Get());
}

// Falling has a negative Y, so the minus makes a squash of it: a speed of -2 at 0.3 gives a force
// of 0.6.
void PieceBounce::OnWillApplyFloor() { Squash(-m_Piece->GetMoveable()->GetVelocity().Y * m_LandingForce); }

void PieceBounce::Squash(float force) {
  m_Spring->ApplyForce(-GetTransform().GetUp().XY() * force);
  // The old flag tells whether the driver is registered already, so pushes in quick succession
  // register it once.
  if (!std::exchange(m_IsMoving, true)) RegisterWith(Spots::SpotManager::GetInstance());
}

void PieceBounce::UpdateDriver() {
  m_Spring->ApplySpring();
  // Both terms count: a swinging body passes scale 1 at speed, and stands still where it turns
  // back.
  if (std::abs(m_Body->GetStretchScale() - 1) + std::abs(m_Body->GetScaleVelocity()) < 1e-3f) Rest();
}

void PieceBounce::Rest() {
  m_IsMoving = false;
  UnregisterFrom(Spots::SpotManager::GetInstance());
  // Unregistering comes first, so it happens even without a body.
  if (!m_Body) return;
  m_Body->SetStretchScale(1);
  m_Body->SetScaleVelocity(0);
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::PieceBounce)
