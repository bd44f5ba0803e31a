/*
 * Plays sounds by name. A name leads through a map, filled on first use, to a transform, and from
 * there to the collection or single element that does the playing. The five playback calls all go
 * through With, so they share one rule for which of the two answers and for what an unknown name
 * gives.
 */
#include "audio/AudioSet.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoAudio {

void AudioSet::Declare(ClassBuilder& c) { c.Method("Stop", &AudioSet::Stop); }

Transform* AudioSet::TransformByName(std::string_view name) {
  // The flag is set before the walk, so a set that finds nothing does not search again.
  if (!std::exchange(m_HasLookedAround, true))
    for (AudioSetElement* element : GetComponentsInChildren<AudioSetElement>())
      m_TransformsByName.try_emplace(element->GetName(), &element->GetTransform());
  auto found = m_TransformsByName.find(name);
  return found == m_TransformsByName.end() ? nullptr : found->second.Get();
}

AudioSetElementCollection* AudioSet::CollectionByName(std::string_view name) {
  Transform* transform = TransformByName(name);
  return transform ? transform->GetComponent<AudioSetElementCollection>() : nullptr;
}
AudioSetElement* AudioSet::ElementByName(std::string_view name) {
  Transform* transform = TransformByName(name);
  return transform ? transform->GetComponent<AudioSetElement>() : nullptr;
}

template <class Function>
auto AudioSet::With(std::string_view name, const Function& function) {
  // The collection must come first: its object also has elements, and taking one of those would
  // bypass the pick.
  if (AudioSetElementCollection* collection = CollectionByName(name)) return function(*collection);
  if (AudioSetElement* element = ElementByName(name)) return function(*element);
  // Only the type of the call is used here, nothing is called: the result is an empty reference,
  // false or nothing at all.
  return decltype(function(*ElementByName(name)))();
}

AudioPlayerRef AudioSet::Play(std::string_view name) {
  return With(name, [](auto& sound) { return sound.Play(); });
}
AudioPlayerRef AudioSet::FadeIn(std::string_view name, float duration) {
  return With(name, [&](auto& sound) { return sound.FadeIn(duration); });
}
void AudioSet::FadeOut(std::string_view name, float duration) {
  With(name, [&](auto& sound) { sound.FadeOut(duration); });
}
void AudioSet::Stop(std::string_view name) {
  With(name, [](auto& sound) { sound.Stop(); });
}
bool AudioSet::IsPlaying(std::string_view name) {
  return With(name, [](auto& sound) { return sound.IsPlaying(); });
}

}  // namespace KippoAudio

ENGINE_CLASS(KippoAudio::AudioSet)
