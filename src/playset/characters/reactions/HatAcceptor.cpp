/*
 * Decides in two stages which head a released hat goes to. First the piece itself must qualify:
 * let go by a finger, slow, of a listed kind and not floored. Then the sockets near the finger are
 * compared, and the nearest free one that belongs to a character wins. Null means that this
 * acceptor has no offer.
 */
#include "playset/characters/reactions/HatAcceptor.h"

#include "engine/core/Fields.h"
#include "engine/drawing/Camera.h"
#include "playset/characters/reactions/PieceParts.h"
#include "playset/core/flooring/IFloorable.h"
#include "playset/core/grabbing/IGrabbable.h"
#include "touch/CameraUtils.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

using Sockets::Socket;

// The middle of the face, from the top of the head.
constexpr Vector2 FaceCenter{0, -0.55f};

void HatAcceptor::Declare(ClassBuilder& c) {
  PieceAcceptor::Declare(c);
  c.Field("Hats", &HatAcceptor::m_Hats);
  c.Field("Extents", &HatAcceptor::m_Extents);
  c.Field("MinExtent", &HatAcceptor::m_MinExtent);
}

bool HatAcceptor::IsHat(const Sockets::ISocketable& piece) const {
  // A piece that is no IPiece has no SKU to look up and is never a hat; empty entries in the list
  // are skipped.
  const auto* known = As<IPiece>(piece);
  return known && std::ranges::any_of(m_Hats, [&](const Ref<PieceSKUList>& list) {
           return list && list->Contains(known->GetSKU());
         });
}

Socket* HatAcceptor::GetAcceptingSocket(Sockets::ISocketable& piece) {
  const std::optional<Vector2> finger = Core::GrabbableUtil::GetReleasePoint(piece);
  if (!finger || !m_Snapping->IsSlow(piece) || !IsHat(piece) || Flooring::FloorableUtil::IsFloored(piece))
    return nullptr;

  const Camera* camera = Camera::GetMain();
  const float minExtent =
      camera ? KippoTouch::CameraUtils::MillimetresToWorld(m_MinExtent, GetTransform(), *camera) : 0;
  // The minimum applies to each axis alone: extents of (0.3, 0.6) with a minimum of 0.4 give (0.4,
  // 0.6). Without a main camera the minimum is 0 and the extents stand as they are.
  const Vector2 reach(std::max(m_Extents.X, minExtent), std::max(m_Extents.Y, minExtent));
  Socket* nearest = nullptr;
  float least = INFINITY;
  for (const auto* point : m_Snapping->GetPointsBetween(*finger - reach, *finger + reach)) {
    Socket& head = *point->GetSocket();
    // From the middle of the face to the finger. For a head at (2, 3) the middle is (2, 2.45), so
    // a finger at (2.1, 2.5) is (0.1, 0.05) away.
    const Vector2 way = *finger - head.GetPosition() - FaceCenter;
    // The finger shows which of two neighbours is meant, and the height of the hat which of two rows.
    const float height = piece.GetMoveable()->GetPosition().Y - head.GetPosition().Y;
    // Squared is enough, as the values are only compared with each other.
    const float distance = Vector2(way.X, height).LengthSquared();
    if (std::abs(way.X) > reach.X || std::abs(way.Y) > reach.Y || distance >= least) continue;
    // Tested before the head is recorded as nearest, so that a head that is taken or no
    // character's does not shut out a free one farther away.
    if (!m_Snapping->IsFree(head) || !IsCharacter(head.GetComponentInParents<IPiece>())) continue;
    least = distance;
    nearest = &head;
  }
  return nearest;
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::HatAcceptor)
