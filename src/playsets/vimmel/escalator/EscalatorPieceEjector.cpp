/*
 * Waits for the tread above to announce its wrap, then moves the first piece in the socket to the
 * ejection destination. The throw adds an upward kick to the tread's last ordinary velocity, which
 * is why it must happen before the tread jumps.
 */
#include "playsets/vimmel/escalator/EscalatorPieceEjector.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"

using namespace Engine;

namespace Vimmel::Spots {

void EscalatorPieceEjector::Declare(ClassBuilder& c) { c.Field("Tread", &EscalatorPieceEjector::m_Tread); }

void EscalatorPieceEjector::OnEnable() {
  Subscribe<&EscalatorTread::OnWillWrap, &EscalatorPieceEjector::OnWillWrap>(m_Tread);
}

void EscalatorPieceEjector::OnWillWrap(EscalatorTread& tread) {
  auto* piece = m_Socket->GetFirstContent();
  auto* destination = m_EjectionInfo ? m_EjectionInfo->GetEjectionDestination() : nullptr;
  // Without a destination the piece stays on and rides through the jump.
  if (!piece || !destination) return;
  // Half the randomness either way: 0.2 scales the force by 0.9 to 1.1.
  const float spread = (0.5f - Random::Value()) * m_EjectionInfo->GetEjectionForceRandomness();
  destination->Attach(piece);
  piece->GetMoveable()->SetVelocity(tread.GetVelocity() +
                                    Vector2(0, m_EjectionInfo->GetEjectionForce() * (1 + spread)));
}

}  // namespace Vimmel::Spots

ENGINE_CLASS(Vimmel::Spots::EscalatorPieceEjector)
