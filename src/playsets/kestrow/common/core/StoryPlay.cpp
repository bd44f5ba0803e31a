// What plays can say about the story, by the names of its values: `do choose Wimsy Egypt Tractor` sets them,
// and `check story Tractor` holds when there is a story in which all that it names is chosen.

#include "engine/app/play/PlayFunction.h"
#include "engine/core/Format.h"
#include "playsets/kestrow/common/core/StoryManager.h"

using namespace Engine;

namespace Kestrow::Core {

namespace {

template <class E>
bool SetByName(std::string_view word, void (StoryManager::*set)(E)) {
  for (const auto& [name, value] : EnumNames<E>::Values)
    if (name == word) {
      (StoryManager::GetInstance()->*set)(value);
      return true;
    }
  return false;
}

const PlayFunction s_Choose("choose", [](PlayFunction::Arguments words) -> std::string {
  for (const std::string& word : words)
    if (!SetByName(word, &StoryManager::SetCharacter) && !SetByName(word, &StoryManager::SetLocation) &&
        !SetByName(word, &StoryManager::SetVehicle))
      return word + " is no host, destination or vehicle";
  return {};
});

const PlayFunction s_Story("story", [](PlayFunction::Arguments words) -> std::string {
  const auto* story = FindComponent<StoryManager>();
  if (!story) return "there is no story";
  const std::string_view chosen[] = {GetValueName(story->GetCharacter()), GetValueName(story->GetLocation()),
                                     GetValueName(story->GetVehicle())};
  for (const std::string& word : words)
    if (std::ranges::find(chosen, word) == std::end(chosen))
      return Format("the story is {0}, {1}, {2}", chosen[0], chosen[1], chosen[2]);
  return {};
});

}  // namespace

}  // namespace Kestrow::Core
