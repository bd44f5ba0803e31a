/*
 * Takes the destination from the story manager at each enabling; without a manager, what is shown
 * stays as it was.
 */
#include "playsets/kestrow/common/multiplexers/LocationMultiplexer.h"

#include "playsets/kestrow/common/core/StoryManager.h"

namespace Kestrow {

void LocationMultiplexer::OnEnable() {
  if (auto* story = Core::StoryManager::GetInstance()) Activate(story->GetLocation());
}

}  // namespace Kestrow

ENGINE_CLASS(Kestrow::LocationMultiplexer)
