#pragma once

#include "playsets/kestrow/common/core/StoryTypes.h"
#include "playsets/kestrow/common/multiplexers/Multiplexer.h"

namespace Kestrow {

// Shows one of the hosts below it: that of the story, whenever it is enabled.
class CharacterMultiplexer final
    : public Multiplexer<ICharacter, CharacterType, &ICharacter::GetCharacterType> {
 public:
  CharacterType GetCharacterType() { return GetValue(); }
  // Null when none is shown.
  ICharacter* GetActiveCharacter() const { return GetActive(); }

  void OnEnable() override;
};

}  // namespace Kestrow
