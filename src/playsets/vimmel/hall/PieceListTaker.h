#pragma once

#include "audio/AudioSetElementCollection.h"
#include "engine/scene/BoundEvent.h"
#include "playset/core/inventory/PieceSKUList.h"
#include "playset/scene/trash/SwallowingSlot.h"

namespace Vimmel::Spots {

// Swallows pieces of the kinds in the PieceSKUList on its object; templates/vimmel/taker.yaml builds one.
class PieceListTaker final : public KippoPlayset::Spots::SwallowingSlot {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void UpdateDriver() override;

 private:
  bool CanSwallow(const KippoPlayset::Pieces::IPiece& piece) const override {
    return m_PieceList->Contains(piece.GetSKU());
  }
  void OnAttach(KippoPlayset::Sockets::Socket& socket, KippoPlayset::Sockets::ISocketable& piece) override;
  void OnSwallowed(KippoPlayset::Pieces::IPiece&) override;

  Engine::Ref<KippoAudio::AudioSetElementCollection> m_Sounds;
  // A piece that it takes has landed, or is swallowed.
  Engine::BoundEvent m_Pleased;
  Engine::OnSelf<KippoPlayset::Pieces::PieceSKUList> m_PieceList{this};
};

}  // namespace Vimmel::Spots
