#pragma once

#include "engine/text/Text.h"
#include "playset/core/snapping/SocketScaleSpring.h"
#include "playset/core/spawning/ListPieceSpawner.h"
#include "playset/scene/trash/SwallowingSlot.h"
#include "utils/motion/BounceScaleBehaviour.h"

namespace KippoPlayset::Spots::Coins {

// Base of the machines that swallow coins and show a count. Coins are the kinds in the list of the
// ListPieceSpawner on its object.
class CoinSlot : public SwallowingSlot {
 public:
  static void Declare(Engine::ClassBuilder& c);
  int GetCoinCount() const { return m_CoinCount; }
  void UpdateDriver() override;

 protected:
  bool CanSwallow(const Pieces::IPiece& piece) const override;
  // The label bounces when a coin comes or goes.
  void OnAttach(Sockets::Socket& socket, Sockets::ISocketable& piece) override;
  void OnDetach(Sockets::Socket& socket, Sockets::ISocketable& piece) override;
  // Once in each step; it decides whether the swallow goes on.
  virtual void UpdateTimers() = 0;
  void ShowCoinCount(int count);
  void BounceLabel() { m_LabelBouncer->Trigger(); }

  Engine::OnSelf<Pieces::ListPieceSpawner> m_PieceSpawner{this};
  Engine::InChildren<Sockets::SocketScaleSpring> m_Spring{this};

 private:
  Engine::InChildren<Engine::Text> m_LabelText{this};
  Engine::InChildren<KippoUtils::BounceScaleBehaviour> m_LabelBouncer{this};
  int m_CoinCount = 0;
};

}  // namespace KippoPlayset::Spots::Coins
