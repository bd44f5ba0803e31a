/*
 * Measures how far an attach has moved the piece and passes a share of it, as an acceleration, to
 * the moveable at the root of its stack. The position is noted before the attach and compared
 * after it; the push itself waits for a call delayed by the SocketManager.
 */
#include "playset/characters/reactions/RecoilOnAttach.h"

#include "engine/core/Fields.h"
#include "playset/core/sockets/SocketManager.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

void RecoilOnAttach::Declare(ClassBuilder& c) { c.Field("Socketable", &RecoilOnAttach::m_Socketable); }

void RecoilOnAttach::OnEnable() {
  // Gives an attach something to measure from even if its OnWillAttach came before this was
  // enabled.
  if (m_Socketable) RememberPosition();
  Subscribe<&Sockets::Socketable::OnWillAttach, &RecoilOnAttach::RememberPosition>(m_Socketable);
  Subscribe<&Sockets::Socketable::OnDidAttach, &RecoilOnAttach::OnDidAttach>(m_Socketable);
}

void RecoilOnAttach::RememberPosition() { m_Position = m_Socketable->GetMoveable()->GetPosition(); }

void RecoilOnAttach::OnDidAttach() {
  // Old minus new, so it points back: a snap from height 3 down to 1 gives 2 upwards, of which
  // ApplyRecoil passes on 0.4.
  Vector2 delta = m_Position - m_Socketable->GetMoveable()->GetPosition();
  auto* manager = Sockets::SocketManager::GetInstance();
  if (!manager || delta.IsNearZero()) return;
  m_Recoil += delta;
  manager->DelayCall(Callback<void()>::Method<&RecoilOnAttach::ApplyRecoil>(*this));
}

void RecoilOnAttach::ApplyRecoil() {
  constexpr float Share = 0.2f;
  // Emptying the sum as it is read keeps one snap from being applied twice: a further delayed call
  // finds nothing left.
  if (Vector2 recoil = std::exchange(m_Recoil, {}); !recoil.IsNearZero())
    Core::Moveable::TriggerAccelerationEvent(m_Socketable->GetRoot().GetMoveable(), recoil * Share);
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::RecoilOnAttach)
