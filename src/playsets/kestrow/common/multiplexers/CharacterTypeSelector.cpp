/*
 * Exposes the character type as a field, which stays Unknown unless it is set there.
 */
#include "playsets/kestrow/common/multiplexers/CharacterTypeSelector.h"

namespace Kestrow {

void CharacterTypeSelector::Declare(Engine::ClassBuilder& c) {
  c.Field("CharacterType", &CharacterTypeSelector::m_CharacterType);
}

}  // namespace Kestrow

ENGINE_CLASS(Kestrow::CharacterTypeSelector)
