/*
 * Redraws the hints from scratch in each late frame. RenderHints walks the points in the camera's
 * view and gives each free socket the next hint of the pool, then hides the rest. The pool grows
 * as needed and does not shrink, so hints are used again in later frames.
 */
#include "playset/core/snapping/SnappingSocketHintRenderer.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoPlayset::Sockets {

void SnappingSocketHintRenderer::Declare(ClassBuilder& c) {
  c.Field("Material", &SnappingSocketHintRenderer::m_Material);
  c.Field("Mesh", &SnappingSocketHintRenderer::m_Mesh);
  c.Field("SnappingPieceAcceptor", &SnappingSocketHintRenderer::m_SnappingPieceAcceptor);
  c.Field("Camera", &SnappingSocketHintRenderer::m_Camera);
}

void SnappingSocketHintRenderer::RenderHints() {
  size_t count = 0;
  if (m_Camera && m_SnappingPieceAcceptor && m_Mesh) {
    Rect view = m_Camera->GetSceneRect();
    for (const SocketProximityPoint* point :
         m_SnappingPieceAcceptor->GetPointsBetween({view.X, view.Y}, {view.Right(), view.Top()})) {
      // No piece is given here, so this asks for IsFree; a socket where a RoomMaker would make
      // room shows no hint.
      if (!m_SnappingPieceAcceptor->IsFree(*point->GetSocket())) continue;
      MeshRenderer& hint = GetHint(count++);
      hint.GetTransform().SetPosition({point->GetPosition(), GetTransform().GetPosition().Z});
      hint.SetEnabled(true);
    }
  }
  // With 5 hints in the pool and 3 in use, those at 3 and 4 go dark. Without a camera, acceptor or
  // mesh the count is 0 and all do.
  HideHints(count);
}

MeshRenderer& SnappingSocketHintRenderer::GetHint(size_t index) {
  // The caller counts up from 0 by ones, so the index is at most the size, and one new hint is
  // enough.
  if (index == m_Hints.size()) {
    auto& hint = SceneObject::Create("Hint", &GetSceneObject()).AddComponent<MeshRenderer>();
    hint.SetMesh(m_Mesh);
    if (m_Material) hint.SetMaterial(m_Material);
    m_Hints.push_back(&hint);
  }
  return *m_Hints[index];
}

void SnappingSocketHintRenderer::HideHints(size_t first) {
  for (size_t i = first; i < m_Hints.size(); ++i)
    if (m_Hints[i]) m_Hints[i]->SetEnabled(false);
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::SnappingSocketHintRenderer)
