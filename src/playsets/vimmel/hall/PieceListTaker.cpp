/*
 * Adds a list of accepted kinds, a sound and an event to the swallowing slot, whose timer,
 * platform and swallowing it runs in that order each step.
 */
#include "playsets/vimmel/hall/PieceListTaker.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"

using namespace Engine;

namespace Vimmel::Spots {

void PieceListTaker::Declare(ClassBuilder& c) {
  SwallowingSlot::Declare(c);
  c.Field("Sounds", &PieceListTaker::m_Sounds);
  c.Field("Pleased", &PieceListTaker::m_Pleased);
}

void PieceListTaker::UpdateDriver() {
  UpdateTimer();
  UpdatePlatform();
  SwallowIfDue();
}

void PieceListTaker::OnAttach(KippoPlayset::Sockets::Socket& socket,
                              KippoPlayset::Sockets::ISocketable& piece) {
  SwallowingSlot::OnAttach(socket, piece);
  // Asked after the base has handled the piece, since GetPiece is the base's answer.
  if (GetPiece()) m_Pleased.Invoke();
}

void PieceListTaker::OnSwallowed(KippoPlayset::Pieces::IPiece&) {
  m_Pleased.Invoke();
  // Sounds are optional, and Play may return no player. The pitch varies from 0.85 to 1.15.
  if (auto player = m_Sounds ? m_Sounds->Play() : nullptr)
    player->GetSource().SetPitch(1 + Random::Range(-0.15f, 0.15f));
}

}  // namespace Vimmel::Spots

ENGINE_CLASS(Vimmel::Spots::PieceListTaker)
