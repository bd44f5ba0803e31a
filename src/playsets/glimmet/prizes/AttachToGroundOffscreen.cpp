/*
 * Puts pieces on the ground outside the view and takes them back from there. Attach places a piece
 * at a random x on the side with more room, hands it to the destination and remembers it. HasRoom
 * counts those still held there; Attach does not check the limit itself, so callers ask first.
 * TakeBack searches all that the destination holds, not just the remembered pieces.
 */
#include "playsets/glimmet/prizes/AttachToGroundOffscreen.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/scene/Transform.h"
#include "playset/core/inventory/PieceManager.h"
#include "playset/scene/stagings/PieceAttacher.h"

using namespace Engine;
using namespace KippoPlayset;

namespace Glimmet::Spots::PrizeSpinner {

// The room is measured at this parallax depth, so that pieces stay well short of the scene's ends.
constexpr float RoomDepth = 0.94f;
// Until a floor or a snapper has corrected it.
constexpr float GroundHeight = -2.959f;
constexpr size_t MaxPieces = 6;
// The half of the widest piece.
constexpr float HalfPiece = 1;

void AttachToGroundOffscreen::Declare(ClassBuilder& c) {
  c.Field("Camera", &AttachToGroundOffscreen::m_Camera);
  c.Field("Destination", &AttachToGroundOffscreen::m_Destination);
  c.Field("PanBounds", &AttachToGroundOffscreen::m_PanBounds);
  c.Field("ParallaxProjector", &AttachToGroundOffscreen::m_ParallaxProjector);
}

void AttachToGroundOffscreen::Attach(Pieces::IPiece& piece) {
  piece.GetMoveable()->SetPosition({DrawOffscreenX(), GroundHeight});
  piece.GetMoveable()->SetVelocity({});
  if (m_Destination) Stagings::PieceAttacher::AttachPiece(*m_Destination, piece);
  m_Attached.push_back(&piece);
}

bool AttachToGroundOffscreen::HasRoom() {
  // Pieces that are gone or held elsewhere are dropped before counting, so each frees its place.
  // Five left mean room, six do not.
  std::erase_if(m_Attached, [this](const Ref<Pieces::IPiece>& piece) {
    return !piece || Sockets::SocketableUtil::GetHolder(*piece) != m_Destination;
  });
  return m_Attached.size() < MaxPieces;
}

bool AttachToGroundOffscreen::TakeBack(Pieces::PieceSKUList* kinds) const {
  if (!m_Destination || !kinds) return false;
  const Rect view = m_Camera->GetSceneRect();
  for (Sockets::ISocketable* content : m_Destination->GetContents()) {
    auto* piece = As<Pieces::IPiece>(content);
    const float x = content->GetMoveable()->GetPosition().X;
    // The margin keeps a piece that still shows at the edge. With a view from -5 to 5, one at 5.5
    // stays and one at 6.5 can go.
    if (piece && kinds->Contains(piece->GetSKU()) && (x < view.X - HalfPiece || x > view.Right() + HalfPiece))
      return Ask<&Pieces::PieceManager::StashPiece>(Pieces::PieceManager::GetInstance(), piece);
  }
  return false;
}

float AttachToGroundOffscreen::DrawOffscreenX() const {
  auto roomUpTo = [&](Vector2 margin) {
    return m_ParallaxProjector->ProjectVector(-margin - m_ParallaxProjector->GetParallaxPosition(), RoomDepth)
        .X;
  };
  // Limited to 0, so left is never positive and right never negative, and their sizes can be
  // compared.
  float left = std::min(roomUpTo(m_PanBounds->GetMarginRight()), 0.0f);
  float right = std::max(roomUpTo(m_PanBounds->GetMarginLeft()), 0.0f);
  float middle = m_Camera->GetTransform().GetPosition().X;
  // With left at -12 and right at 8, 12 >= 8 picks the left; a tie goes left too.
  if (-left >= right) return Random::Range(left, std::floor(middle + m_Camera->ViewportToScene({0, 0, 0}).X));
  return Random::Range(std::ceil(middle + m_Camera->ViewportToScene({1, 1, 0}).X), right);
}

}  // namespace Glimmet::Spots::PrizeSpinner

ENGINE_CLASS(Glimmet::Spots::PrizeSpinner::AttachToGroundOffscreen)
