#pragma once

#include "engine/drawing/Camera.h"
#include "playset/core/bounds/PanBounds.h"
#include "playset/core/inventory/PieceSKUList.h"
#include "playset/core/parallax/ParallaxProjector.h"
#include "playset/core/pieces/IPiece.h"

namespace Glimmet::Spots::PrizeSpinner {

// Clears a piece away without losing it: it goes to a random place beyond the edge of the screen, on the side
// where more of the scene is left.
class AttachToGroundOffscreen final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void Attach(KippoPlayset::Pieces::IPiece& piece);
  // Not while many that it has put there still stand on the ground: it would be strewn with them.
  bool HasRoom();
  // The other way: the first piece of those kinds that stands on the ground out of sight goes back into the
  // inventory. False when there is none.
  bool TakeBack(KippoPlayset::Pieces::PieceSKUList* kinds) const;

 private:
  float DrawOffscreenX() const;

  Engine::Ref<Engine::Camera> m_Camera;
  Engine::Ref<KippoPlayset::Sockets::Socket> m_Destination;
  Engine::Ref<KippoPlayset::Panning::PanBounds> m_PanBounds;
  Engine::Ref<KippoPlayset::Parallax::ParallaxProjector> m_ParallaxProjector;
  // What it has put on the ground, until HasRoom finds that it has gone from there.
  std::vector<Engine::Ref<KippoPlayset::Pieces::IPiece>> m_Attached;
};

}  // namespace Glimmet::Spots::PrizeSpinner
