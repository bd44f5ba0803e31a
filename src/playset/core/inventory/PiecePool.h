#pragma once

#include "playset/core/pieces/IPiece.h"

namespace KippoPlayset::Pieces {

// The object pool of one kind of piece, on an inactive object that its entry makes. The pieces that can be
// handed out lie in its child "Pool Container". Beside that lie the prototype, and the pieces that were
// handed out but are not yet placed.
class PiecePool final : public Engine::Component {
 public:
  // A single piece is pooled itself; any other is only copied.
  void Initialize(IPiece& piece, bool isSingle);
  // Makes a copy when it is empty.
  IPiece& Depool();
  void Pool(IPiece& piece) { piece.GetMoveable()->SetParent(&*m_PoolContainer); }
  bool Contains(const IPiece& piece) const {
    return m_PoolContainer == piece.GetMoveable()->GetSceneObject().GetParent();
  }

 private:
  Engine::Ref<Engine::SceneObject> m_SourcePiece, m_PoolContainer;
};

}  // namespace KippoPlayset::Pieces
