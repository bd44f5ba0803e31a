#include "playset/characters/reactions/HatAcceptor.h"

#include "engine/core/Fields.h"
#include "playset/characters/reactions/RiggedSocket.h"
#include "playset/core/grabbing/IGrabbable.h"
#include "playset/core/pieces/IPiece.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

using Sockets::Socket;

// How far the face reaches to each side of the top of the head, and how far above and below it.
constexpr float FaceReach = 0.9f, Above = 0.4f, Below = 1.5f;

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

Socket* HatAcceptor::GetAcceptingSocket(Sockets::ISocketable& piece) {
  const Core::Grabbable* grabbable = Core::GrabbableUtil::GetGrabbable(piece);
  const std::optional<Vector2> finger = grabbable ? grabbable->GetReleasePoint() : std::nullopt;
  if (!finger || !m_Snapping->IsSlow(piece) || !IsHat(piece)) return nullptr;

  const Vector2 reach(FaceReach, 0);
  Socket* nearest = nullptr;
  float least = FaceReach;
  for (const auto* point : m_Snapping->GetPointsBetween(*finger - reach, *finger + reach)) {
    Socket& head = *point->GetSocket();
    const Vector2 way = *finger - head.GetPosition();
    if (way.Y > Above || way.Y < -Below || std::abs(way.X) > least) continue;
    if (!m_Snapping->IsFree(head) || !head.FindPart<RiggedSocket>()) continue;
    least = std::abs(way.X);
    nearest = &head;
  }
  return nearest;
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::HatAcceptor)
