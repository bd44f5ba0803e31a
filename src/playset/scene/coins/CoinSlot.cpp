#include "playset/scene/coins/CoinSlot.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Spots::Coins {

void CoinSlot::Declare(ClassBuilder& c) {
  SwallowingSlot::Declare(c);
  c.Field("LabelText", &CoinSlot::m_LabelText);
  c.Field("LabelBouncer", &CoinSlot::m_LabelBouncer);
  c.Field("Spring", &CoinSlot::m_Spring);
}

void CoinSlot::UpdateDriver() {
  m_Spring->UpdateSpring();
  UpdateTimers();
  UpdatePlatform();
  SwallowIfDue();
}

bool CoinSlot::CanSwallow(const Pieces::IPiece& piece) const {
  Pieces::PieceSKUList* coins = m_PieceSpawner->GetSKUList();
  return coins && coins->Contains(piece.GetSKU());
}

void CoinSlot::OnAttach(Sockets::Socket& socket, Sockets::ISocketable& piece) {
  SwallowingSlot::OnAttach(socket, piece);
  if (GetPiece()) BounceLabel();
}

void CoinSlot::OnDetach(Sockets::Socket& socket, Sockets::ISocketable& piece) {
  if (GetPiece()) BounceLabel();
  SwallowingSlot::OnDetach(socket, piece);
}

void CoinSlot::ShowCoinCount(int count) {
  m_CoinCount = count;
  m_LabelText->SetText(std::to_string(count));
}

}  // namespace KippoPlayset::Spots::Coins
