#pragma once

#include "engine/scene/Component.h"
#include "playsets/kestrow/common/core/StoryTypes.h"

namespace Kestrow {

// Tells a CharacterMultiplexer which host its object stands for.
class CharacterTypeSelector final : public Engine::Component, public virtual ICharacter {
 public:
  static void Declare(Engine::ClassBuilder& c);

  CharacterType GetCharacterType() const override { return m_CharacterType; }

 private:
  CharacterType m_CharacterType = CharacterType::Unknown;
};

}  // namespace Kestrow
