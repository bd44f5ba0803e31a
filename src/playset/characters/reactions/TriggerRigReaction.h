#pragma once

#include <cmath>

#include "playset/characters/behaviours/RigBehaviourMessage.h"
#include "playset/characters/faces/Face.h"
#include "playset/characters/reactions/PieceParts.h"

namespace KippoPlayset::Pieces {

// Lets the character that is the piece on its object or above answer a tap, and sometimes being put somewhere
// or given something to wear. Others may ask for a reaction too. A cool-down keeps them apart.
class TriggerRigReaction final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // Null for null, and for a piece that has none.
  static TriggerRigReaction* FindInstance(Sockets::ISocketable* piece) {
    return FindOwnPart<TriggerRigReaction>(piece);
  }

  IPiece* GetPiece() const { return m_Piece.Get(); }

  // It is being placed as the scene opens, when all would react at once.
  bool IsNew() const;
  // False in the cool-down, without a face, and while the character is busy.
  bool TriggerFaceReaction();
  void TriggerBodyReaction();
  // A face reaction, by chance.
  void TriggerSocketReaction();

  void OnEnable() override;

 private:
  bool CanTriggerBodyReaction() const;
  void OnRelease(Core::Grabbable& grabbable, KippoTouch::Touch& touch);

  Engine::Ref<Rigs::Face> m_Face;
  // The cool-down, in seconds.
  float m_BodyReactionInterval = 0.35f;
  float m_SocketReactionProbability = 0.2f;
  Engine::InChildren<Rigs::Behaviours::IRigBehaviourMessageDispatcher> m_MessageDispatcher{this};
  Engine::InParents<IPiece> m_Piece{this};
  float m_TimeEnabled = 0;
  float m_TimeLastTriggered = -INFINITY;
};

}  // namespace KippoPlayset::Pieces
