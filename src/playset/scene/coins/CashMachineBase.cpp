#include "playset/scene/coins/CashMachineBase.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "playset/core/inventory/PieceManager.h"
#include "playset/core/snapping/SocketSnapper.h"

using namespace Engine;

namespace KippoPlayset::Spots::Coins {

// A weak reference from a coin to the bank that it was last in. It lies on the coin, so it ends with either.
class CoinOrigin final : public Component {
 public:
  Ref<CashMachineBase> Bank;
};

void CashMachineBase::Declare(ClassBuilder& c) {
  CoinSlot::Declare(c);
  c.Field("DispenseTime", &CashMachineBase::m_DispenseTime);
  c.Field("StartingCount", &CashMachineBase::m_StartingCount);
  c.Field("Sounds", &CashMachineBase::m_Sounds);
  c.Field("Particles", &CashMachineBase::m_Particles);
}

void CashMachineBase::OnCreate() {
  ShowCoinCount(m_StartingCount);
  // For life: coins come back to a disabled bank too.
  if (auto* pieces = Pieces::PieceManager::GetInstance())
    pieces->OnStashed.Add<&CashMachineBase::OnStashedPiece>(*this);
}

void CashMachineBase::OnStart() {
  CoinSlot::OnStart();
  StartTask(EnableSoundAsync());
}

void CashMachineBase::OnAttach(Sockets::Socket& socket, Sockets::ISocketable& piece) {
  CoinSlot::OnAttach(socket, piece);
  if (!GetPiece()) return;
  AddCoins(1);
  piece.GetMoveable()->GetSceneObject().GetOrAddComponent<CoinOrigin>().Bank = this;
}

void CashMachineBase::OnDetach(Sockets::Socket& socket, Sockets::ISocketable& piece) {
  if (GetPiece()) AddCoins(-1);
  CoinSlot::OnDetach(socket, piece);
}

// This also counts in what the bank itself has swallowed.
void CashMachineBase::OnStashedPiece(Pieces::IPiece& piece) {
  auto* origin = piece.GetMoveable()->GetComponent<CoinOrigin>();
  if (!origin || origin->Bank.Get() != this) return;
  origin->Bank = nullptr;
  AddCoins(1);
  BounceLabel();
}

void CashMachineBase::UpdateTimers() {
  if (GetSocket().IsEmpty() && GetCoinCount() >= 1) {
    m_TimeSinceDispensed += Engine::Time::GetFrameStep();
    if (m_TimeSinceDispensed > m_DispenseTime) SpawnCoin();
  } else if (IsCoinOnTop()) {
    UpdateTimer();
  } else {
    // A coin that is half swallowed comes back up.
    RewindTimer();
  }
}

bool CashMachineBase::IsCoinOnTop() const {
  for (Sockets::Socket* top = GetSocket().GetChildSocket(); top; top = top->GetChildSocket())
    if (auto* piece = As<Pieces::IPiece>(top->GetFirstContent()); piece && CanSwallow(*piece)) return true;
  return false;
}

void CashMachineBase::SpawnCoin() {
  Pieces::IPiece* coin = m_PieceSpawner->SpawnRandomPiece();
  if (!coin) return;
  Sockets::SocketSnapper::AttachFromBelow(GetSocket(), *coin);
  m_Spring->RestartAt(0);
  // It was counted already, and its arrival has counted it again.
  AddCoins(-1);
  m_TimeSinceDispensed = 0;
  if (m_Particles) m_Particles->Play();
}

void CashMachineBase::AddCoins(int count) {
  if (m_IsSoundArmed && GetSceneObject().IsActive()) StartTask(PlayCoinSoundAsync(GetCoinCount()));
  ShowCoinCount(GetCoinCount() + count);
}

// It waits a frame, because one event may change the count several times.
FrameTask CashMachineBase::PlayCoinSoundAsync(int oldCount) {
  co_await NextFrame();
  if (GetCoinCount() == oldCount) co_return;
  if (auto player = m_Sounds ? m_Sounds->Play(GetCoinCount() > oldCount ? "Deposit" : "Withdraw") : nullptr) {
    player->GetSource().SetPitch(std::min(1.5f + 0.1f * GetCoinCount(), 3.0f));
    player->SetVolume(player->GetVolume() * GetVolumeFactor());
  }
  m_IsSoundArmed = false;
  StartTask(EnableSoundAsync());
}

FrameTask CashMachineBase::EnableSoundAsync() {
  co_await NextFrame();
  m_IsSoundArmed = true;
}

}  // namespace KippoPlayset::Spots::Coins

ENGINE_CLASS(KippoPlayset::Spots::Coins::CoinOrigin)
