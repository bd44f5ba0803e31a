/*
 * Lays out the shadows afresh every late frame, first for the pieces in the floor's own socket and
 * then for those in the sockets above. A piece that casts one takes the next shadow of the pool,
 * which grows by a clone of the template when it is used up. Those left over at the end are
 * switched off.
 */
#include "playset/core/flooring/GroundShadows.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoPlayset::Flooring {
namespace {

// Higher up a piece casts none. It is less than the height of a storey.
constexpr float MaxHeight = 6;
// How far it shows beside the piece.
constexpr float Rim = 0.14f;
// Wider ones are no thicker than one of this half a width.
constexpr float ThickestExtent = 1.1f;

}  // namespace

void GroundShadows::Declare(ClassBuilder& c) {
  c.Field("Above", &GroundShadows::m_Above);
  c.Field("Template", &GroundShadows::m_Template);
}

void GroundShadows::OnLateFrame() {
  size_t count = 0;
  auto castAll = [&](Sockets::Socket* socket) {
    // Cast adds 1 or 0, so a piece without a shadow leaves its index to the next one, and the
    // shadows in use stay together at the front.
    if (socket) socket->ForEachContent([&](Sockets::ISocketable& piece) { count += Cast(piece, count); });
  };
  castAll(m_Floor->GetSocket());
  for (const Ref<Sockets::Socket>& socket : m_Above) castAll(socket.Get());
  for (size_t i = count; i < m_Shadows.size(); ++i) m_Shadows[i]->SetActive(false);
}

bool GroundShadows::Cast(Sockets::ISocketable& piece, size_t index) {
  const Floorable* floorable = FloorableUtil::GetFloorable(piece);
  const Core::FootAnchor* foot = floorable ? floorable->GetFootAnchor() : nullptr;
  const Mesh* picture = foot ? Ask<&MeshRenderer::GetMesh>(floorable->GetFigure()) : nullptr;
  if (!picture) return false;
  const Bounds figure = picture->GetBounds();
  // The picture may not be centred on the foot, so the shadow goes under its middle.
  const FloorPoint ground = m_Floor->GetFloorAt(foot->GetPosition().X + figure.Center.X);
  const float height = foot->GetPosition().Y - ground.Position.Y;
  // A foot that is below the floor by no more than rounding still has a shadow, and its height
  // then counts as 0.
  if (!ground.Floor || RoundToFloorPrecision(height) < 0 || height >= MaxHeight) return false;

  SceneObject& shadow = GetShadow(index);
  const float scale = 1 - std::max(height, 0.0f) / MaxHeight, extent = figure.Extents.X + Rim;
  shadow.GetTransform().SetPosition({ground.Position, GetTransform().GetPosition().Z});
  // The template is two wide, so half a width serves as its scale. With an extent of 1.5, a piece
  // on the floor gets 1.5 by 1.1, and one at height 3 gets half of that, 0.75 by 0.55.
  shadow.GetTransform().SetLocalScale({scale * extent, scale * std::min(extent, ThickestExtent), 1});
  shadow.SetActive(true);
  return true;
}

SceneObject& GroundShadows::GetShadow(size_t index) {
  // One clone is enough, as the index rises by at most one for each piece and so never passes the
  // size of the pool.
  if (index == m_Shadows.size()) m_Shadows.push_back(&Clone(*m_Template, &GetSceneObject()));
  return *m_Shadows[index];
}

}  // namespace KippoPlayset::Flooring

ENGINE_CLASS(KippoPlayset::Flooring::GroundShadows)
