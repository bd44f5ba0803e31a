/*
 * Plays the sound of an object through its set or else from its own source. The reference is empty
 * when there is neither, or no manager.
 */
#include "playset/scene/audio/AudioUtil.h"

#include "audio/AudioManager.h"
#include "audio/AudioSet.h"

using namespace Engine;
using namespace KippoAudio;

namespace KippoPlayset::Audio::AudioUtil {

AudioPlayerRef PlayAudio(SceneObject* audio) {
  if (!audio) return {};
  // A set knows its sounds by name, so the object's name picks one.
  if (auto* set = audio->GetComponentInParents<AudioSet>()) return set->Play(audio->GetName());
  auto* source = audio->GetComponent<AudioSource>();
  AudioManager* manager = AudioManager::GetInstance();
  return source && manager ? manager->Play(source, &manager->GetSceneObject()) : AudioPlayerRef();
}

}  // namespace KippoPlayset::Audio::AudioUtil
