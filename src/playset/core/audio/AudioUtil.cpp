/*
 * Plays audio objects and computes volume falloff over horizontal distance. An AudioSet found from
 * the object upwards takes precedence; otherwise the object's own source goes to the AudioManager.
 */
#include "playset/core/audio/AudioUtil.h"

#include "audio/AudioManager.h"
#include "audio/AudioSet.h"
#include "engine/core/Fields.h"
#include "engine/sound/AudioSource.h"

using namespace Engine;

namespace KippoPlayset::Audio {

using namespace KippoAudio;

// Remembers the volume of the source on its object, which keeps whatever its last play was given.
class AuthoredVolume final : public Component {
 public:
  std::optional<float> Volume;
};

static AudioPlayerRef PlayAtAuthoredVolume(SceneObject& audio) {
  if (auto* set = audio.GetComponentInParents<AudioSet>()) return set->Play(audio.GetName());
  auto* source = audio.GetComponent<AudioSource>();
  AudioManager* manager = AudioManager::GetInstance();
  if (!source || !manager) return {};
  std::optional<float>& authored = audio.GetOrAddComponent<AuthoredVolume>().Volume;
  // Taken on the first play only. Later the source holds its last play's volume, and a repeated
  // factor of 0.5 would give 0.5, then 0.25.
  if (!authored) authored = source->GetVolume();
  source->SetVolume(*authored);
  return manager->Play(source, &manager->GetSceneObject());
}

AudioPlayerRef AudioUtil::PlayAudio(SceneObject* audio, float volumeFactor) {
  AudioPlayerRef player = audio ? PlayAtAuthoredVolume(*audio) : nullptr;
  if (player) player->SetVolume(player->GetVolume() * volumeFactor);
  return player;
}

float AudioUtil::GetRolloff(float x, float originX, float distance) {
  // Zero within the distance: with origin 0 and distance 2, x = 2 gives 1 and x = 4 gives 1/5.
  float excess = std::max(0.0f, std::abs(x - originX) - distance);
  return 1 / (excess * excess + 1);
}

}  // namespace KippoPlayset::Audio

ENGINE_CLASS(KippoPlayset::Audio::AuthoredVolume)
