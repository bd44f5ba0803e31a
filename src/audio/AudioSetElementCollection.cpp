/*
 * Chooses which element of an object a play or fade-in goes to. The index is the shared state:
 * enabling draws it at random, and the mode decides whether a play moves it on, keeps it or draws
 * again. Stop and IsPlaying go through all elements, because sounds of earlier picks may still
 * run.
 */
#include "audio/AudioSetElementCollection.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"

using namespace Engine;
using Modes = KippoAudio::AudioSetElementCollection::Modes;

template <>
struct Engine::EnumNames<Modes> {
  static constexpr std::pair<std::string_view, Modes> Values[] = {{"Cycle", Modes::Cycle},
                                                                  {"RandomOnEnable", Modes::RandomOnEnable},
                                                                  {"RandomOnPlay", Modes::RandomOnPlay}};
};

namespace KippoAudio {

void AudioSetElementCollection::Declare(ClassBuilder& c) {
  c.Field("Mode", &AudioSetElementCollection::m_Mode);
  c.Method("PlayCallback", &AudioSetElementCollection::PlayCallback);
  c.Method("FadeInCallback", &AudioSetElementCollection::FadeInCallback);
  c.Method("FadeOut", &AudioSetElementCollection::FadeOut);
  c.Method("Stop", &AudioSetElementCollection::Stop);
}

void AudioSetElementCollection::OnEnable() { m_ElementIndex = GetRandomElementIndex(); }

const std::vector<Ref<AudioSetElement>>& AudioSetElementCollection::GetElements() {
  // Gathered once and then kept, so elements added later are not seen; while the list is empty,
  // each call looks again.
  if (m_Elements.empty())
    for (AudioSetElement* element : GetSceneObject().GetComponents<AudioSetElement>())
      m_Elements.push_back(element);
  return m_Elements;
}

int AudioSetElementCollection::GetRandomElementIndex() {
  return Random::Range(0, static_cast<int>(GetElements().size()));
}

AudioSetElement* AudioSetElementCollection::GetCurrentElement() {
  // The cast makes a negative index huge, so the one comparison below rejects -1 as well as an
  // index past the end. SetElementIndex accepts both.
  size_t index = static_cast<size_t>(m_ElementIndex);
  return index < GetElements().size() ? m_Elements[index].Get() : nullptr;
}

AudioSetElement* AudioSetElementCollection::GetNextElement() {
  // Also keeps the remainder below from dividing by zero.
  if (GetElements().empty()) return nullptr;
  // Wraps at the end: of three elements, index 2 is followed by (2 + 1) % 3 = 0.
  m_ElementIndex = (m_ElementIndex + 1) % static_cast<int>(m_Elements.size());
  return GetCurrentElement();
}

AudioSetElement* AudioSetElementCollection::GetRandomElement() {
  m_ElementIndex = GetRandomElementIndex();
  return GetCurrentElement();
}

// Not a mere query: in two of the modes it changes the index, so Play and FadeIn each call it just
// once.
AudioSetElement* AudioSetElementCollection::GetElementToPlay() {
  switch (m_Mode) {
    case Modes::Cycle:
      return GetNextElement();
    case Modes::RandomOnEnable:
      return GetCurrentElement();
    case Modes::RandomOnPlay:
      return GetRandomElement();
  }
  return nullptr;
}

AudioPlayerRef AudioSetElementCollection::Play() {
  AudioSetElement* element = GetElementToPlay();
  return element ? element->Play() : nullptr;
}

AudioPlayerRef AudioSetElementCollection::FadeIn(float duration) {
  AudioSetElement* element = GetElementToPlay();
  return element ? element->FadeIn(duration) : nullptr;
}

void AudioSetElementCollection::FadeOut(float duration) {
  // Asking for the element to play would move the index on, away from the one that was started
  // last.
  if (AudioSetElement* element = GetCurrentElement()) element->FadeOut(duration);
}

void AudioSetElementCollection::Stop() {
  for (const Ref<AudioSetElement>& element : GetElements())
    if (element) element->Stop();
}

bool AudioSetElementCollection::IsPlaying() {
  for (const Ref<AudioSetElement>& element : GetElements())
    if (element && element->IsPlaying()) return true;
  return false;
}

}  // namespace KippoAudio

ENGINE_CLASS(KippoAudio::AudioSetElementCollection)
