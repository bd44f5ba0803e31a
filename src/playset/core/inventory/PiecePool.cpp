#include "playset/core/inventory/PiecePool.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

void PiecePool::Initialize(IPiece& piece, bool isSingle) {
  m_SourcePiece = &piece.GetMoveable()->GetSceneObject();
  m_PoolContainer = &SceneObject::Create("Pool Container", &GetSceneObject());
  piece.GetMoveable()->SetParent(isSingle ? m_PoolContainer.Get() : &GetSceneObject());
}

IPiece& PiecePool::Depool() {
  if (m_PoolContainer->GetChildCount() == 0)
    Clone(*m_SourcePiece, m_PoolContainer.Get()).SetName(m_SourcePiece->GetName());
  IPiece& piece = Require<IPiece, SearchIn::Children, WithInactive>(*m_PoolContainer);
  // The caller may place it much later, and nobody else must get it meanwhile.
  piece.GetMoveable()->SetParent(&GetSceneObject());
  return piece;
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::PiecePool)
