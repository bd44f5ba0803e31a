#pragma once

#include <map>
#include <string>
#include <string_view>

#include "audio/AudioSetElementCollection.h"

namespace KippoAudio {

// The sounds below an object, known by the names of their objects:
//
//   if (m_AudioSet) m_AudioSet->Play("Tap");
//
// Where an object has several sounds, its collection picks one. An unknown name does nothing. The set looks
// around once, on first use: what is inactive then is never found, and of two of one name the first is.
class AudioSet final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  AudioPlayerRef Play(std::string_view name);
  AudioPlayerRef FadeIn(std::string_view name, float duration);
  void FadeOut(std::string_view name, float duration);
  void Stop(std::string_view name);
  bool IsPlaying(std::string_view name);

  Engine::Transform* TransformByName(std::string_view name);
  AudioSetElementCollection* CollectionByName(std::string_view name);
  AudioSetElement* ElementByName(std::string_view name);

 private:
  // Calls the function with the collection or element of that name; the answer is empty when there is none.
  template <class Function>
  auto With(std::string_view name, const Function& function);

  std::map<std::string, Engine::Ref<Engine::Transform>, std::less<>> m_TransformsByName;
  bool m_HasLookedAround = false;
};

}  // namespace KippoAudio
