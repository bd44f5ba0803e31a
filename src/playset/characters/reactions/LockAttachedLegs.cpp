/*
 * Listens to its socket and changes the TiltSittingLegs of pieces as they come and go. Attaching
 * locks the legs and may hide them; detaching undoes both. Pieces without such legs are ignored.
 */
#include "playset/characters/reactions/LockAttachedLegs.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

void LockAttachedLegs::Declare(ClassBuilder& c) {
  SocketPart::Declare(c);
  c.Field("HideLegsToo", &LockAttachedLegs::m_HideLegsToo);
}

void LockAttachedLegs::OnEnable() {
  Subscribe<&Sockets::Socket::OnDidAttach, &LockAttachedLegs::OnDidAttach>(GetSocket());
  Subscribe<&Sockets::Socket::OnDidDetach, &LockAttachedLegs::OnDidDetach>(GetSocket());
}

void LockAttachedLegs::OnDidAttach(Sockets::Socket& socket, Sockets::ISocketable& piece) {
  TiltSittingLegs* legs = TiltSittingLegs::FindInstance(&piece);
  // An earlier listener may have moved the piece on, and then no detach would give its legs back.
  if (!legs || !socket.Contains(&piece)) return;
  legs->Lock();
  if (m_HideLegsToo) legs->Hide();
}

void LockAttachedLegs::OnDidDetach(Sockets::Socket&, Sockets::ISocketable& piece) {
  TiltSittingLegs* legs = TiltSittingLegs::FindInstance(&piece);
  if (!legs) return;
  legs->Unlock();
  // Shown whatever HideLegsToo says, so legs hidden on attaching come back even if the setting has
  // changed since.
  legs->Show();
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::LockAttachedLegs)
