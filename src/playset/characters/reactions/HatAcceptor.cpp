#include "playset/characters/reactions/HatAcceptor.h"

#include "engine/core/Fields.h"
#include "engine/drawing/Camera.h"
#include "playset/characters/reactions/RiggedSocket.h"
#include "playset/core/flooring/IFloorable.h"
#include "playset/core/grabbing/IGrabbable.h"
#include "playset/core/pieces/IPiece.h"
#include "touch/CameraUtils.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

using Sockets::Socket;

// The middle of the face, from the top of the head, and half the face's size.
constexpr Vector2 FaceCenter{0, -0.55f}, FaceExtents{0.9f, 0.95f};
// Half the size that a face has at least for a finger, in millimetres.
constexpr float MinExtent = 7;
// A hat whose foot is so near to a thing is set down on it. It stays there, unless the finger is so near to
// the middle of a face.
constexpr float SetDownReach = 0.5f, MiddleExtent = 0.45f;

void HatAcceptor::Declare(ClassBuilder& c) {
  PieceAcceptor::Declare(c);
  c.Field("Hats", &HatAcceptor::m_Hats);
}

bool HatAcceptor::IsHat(const Sockets::ISocketable& piece) const {
  const auto* known = As<IPiece>(piece);
  return known && std::ranges::any_of(m_Hats, [&](const Ref<PieceSKUList>& list) {
           return list && list->Contains(known->GetSKU());
         });
}

bool HatAcceptor::IsSetDownOnThing(Sockets::ISocketable& piece) const {
  Socket* nearest = m_Snapping->GetAcceptingSocket(piece);
  return nearest && nearest->GetComponentInParents<IPiece>() && !nearest->FindPart<RiggedSocket>() &&
         m_Snapping->CalculateSqrDistance(*nearest, piece) <= SetDownReach * SetDownReach;
}

Socket* HatAcceptor::GetAcceptingSocket(Sockets::ISocketable& piece) {
  const Core::Grabbable* grabbable = Core::GrabbableUtil::GetGrabbable(piece);
  const std::optional<Vector2> finger = grabbable ? grabbable->GetReleasePoint() : std::nullopt;
  if (!finger || !m_Snapping->IsSlow(piece) || !IsHat(piece) || Flooring::FloorableUtil::IsFloored(piece))
    return nullptr;

  const Camera* camera = Camera::GetMain();
  const float minExtent =
      camera ? KippoTouch::CameraUtils::MillimetresToWorld(MinExtent, GetTransform(), *camera) : 0;
  const Vector2 reach(std::max(FaceExtents.X, minExtent), std::max(FaceExtents.Y, minExtent));
  const float widest = IsSetDownOnThing(piece) ? MiddleExtent : reach.X;
  Socket* nearest = nullptr;
  float least = INFINITY;
  for (const auto* point : m_Snapping->GetPointsBetween(*finger - reach, *finger + reach)) {
    Socket& head = *point->GetSocket();
    const Vector2 way = *finger - head.GetPosition() - FaceCenter;
    // The finger shows which of two neighbours is meant, and the height of the hat which of two rows.
    const float height = piece.GetMoveable()->GetPosition().Y - head.GetPosition().Y;
    const float distance = Vector2(way.X, height).LengthSquared();
    if (std::abs(way.X) > widest || std::abs(way.Y) > reach.Y || distance >= least) continue;
    if (!m_Snapping->IsFree(head) || !head.FindPart<RiggedSocket>()) continue;
    least = distance;
    nearest = &head;
  }
  return nearest;
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::HatAcceptor)
