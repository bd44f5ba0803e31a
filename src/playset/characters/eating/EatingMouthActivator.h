#pragma once

#include "playset/characters/eating/EatingMouth.h"

namespace KippoPlayset::Pieces {

// Opens a mouth when its character sees food, and closes it when that has eaten, lost interest or fallen
// asleep.
class EatingMouthActivator final : public Engine::Component,
                                   public virtual Rigs::Behaviours::IRigBehaviourMessageReceiver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void ReceiveMessage(Rigs::Behaviours::RigBehaviourMessage& message) override;

 private:
  Engine::Ref<EatingMouth> m_Mouth;
};

}  // namespace KippoPlayset::Pieces
