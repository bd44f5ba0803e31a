/*
 * Takes the host from the story manager at each enabling; without a manager, what is shown stays
 * as it was.
 */
#include "playsets/kestrow/common/multiplexers/CharacterMultiplexer.h"

#include "playsets/kestrow/common/core/StoryManager.h"

namespace Kestrow {

void CharacterMultiplexer::OnEnable() {
  if (auto* story = Core::StoryManager::GetInstance()) Activate(story->GetCharacter());
}

}  // namespace Kestrow

ENGINE_CLASS(Kestrow::CharacterMultiplexer)
