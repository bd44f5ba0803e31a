#pragma once

#include "audio/AudioSetElementCollection.h"
#include "playset/core/inventory/PieceSKUList.h"
#include "playset/scene/trash/SwallowingSlot.h"

namespace Vimmel::Spots {

// Swallows pieces of the kinds in the PieceSKUList on its object; templates/vimmel/taker.yaml builds one.
class PieceListTaker final : public KippoPlayset::Spots::SwallowingSlot {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void UpdateDriver() override;

 private:
  bool CanSwallow(KippoPlayset::Pieces::IPiece& piece) const override {
    return m_PieceList->Contains(piece.GetSKU());
  }
  void OnSwallowed(KippoPlayset::Pieces::IPiece&) override;

  Engine::Ref<KippoAudio::AudioSetElementCollection> m_Sounds;
  Engine::OnSelf<KippoPlayset::Pieces::PieceSKUList> m_PieceList{this};
};

}  // namespace Vimmel::Spots
