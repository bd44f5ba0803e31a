#pragma once

#include <vector>

#include "audio/AudioSetElement.h"

namespace KippoAudio {

// Picks one of the AudioSetElements on its object, so that a sound does not always sound the same.
class AudioSetElementCollection final : public Engine::Component {
 public:
  enum class Modes {
    // One after the other, from a random one on.
    Cycle = 0,
    // The same one until the collection is switched off and on again.
    RandomOnEnable = 1,
    RandomOnPlay = 2,
  };

  static void Declare(Engine::ClassBuilder& c);

  AudioPlayerRef Play();
  AudioPlayerRef FadeIn(float duration);
  // Fades the current element only.
  void FadeOut(float duration);
  void Stop();
  bool IsPlaying();
  // For events in scene files.
  void PlayCallback() { Play(); }
  void FadeInCallback(float duration) { FadeIn(duration); }

  Modes GetMode() const { return m_Mode; }
  void SetMode(Modes mode) { m_Mode = mode; }
  int GetElementIndex() const { return m_ElementIndex; }
  void SetElementIndex(int index) { m_ElementIndex = index; }

  // Null when there is none. The next and the random one become the current one.
  AudioSetElement* GetCurrentElement();
  AudioSetElement* GetNextElement();
  AudioSetElement* GetRandomElement();
  // The one that Play would play now, by the mode.
  AudioSetElement* GetElementToPlay();

  void OnEnable() override;

 private:
  const std::vector<Engine::Ref<AudioSetElement>>& GetElements();
  int GetRandomElementIndex();

  Modes m_Mode = Modes::Cycle;
  int m_ElementIndex = 0;
  std::vector<Engine::Ref<AudioSetElement>> m_Elements;
};

}  // namespace KippoAudio
