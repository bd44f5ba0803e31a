#include "playset/scene/coins/CashRegisterBase.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/frame/Clock.h"

using namespace Engine;

namespace KippoPlayset::Spots::Coins {

void CashRegisterBase::Declare(ClassBuilder& c) {
  CoinSlot::Declare(c);
  c.Field("Sounds", &CashRegisterBase::m_Sounds);
  c.Field("DisplayTimeout", &CashRegisterBase::m_DisplayTimeout);
}

void CashRegisterBase::UpdateTimers() {
  m_DisplayResetTimer += Engine::Time::GetFixedStep();
  if (m_DisplayResetTimer > m_DisplayTimeout) {
    ShowCoinCount(0);
    m_DisplayResetTimer = 0;
  }
  UpdateTimer();
}

void CashRegisterBase::OnSwallowed(Pieces::IPiece&) {
  ShowCoinCount(GetCoinCount() + 1);
  m_DisplayResetTimer = 0;
  if (auto player = m_Sounds ? m_Sounds->Play() : nullptr)
    player->GetSource().SetPitch(1 + Random::Range(-0.15f, 0.15f));
}

}  // namespace KippoPlayset::Spots::Coins
