/*
 * Holds sound data that is replaced as a whole, never altered in place, so whoever shares the old
 * data keeps it intact.
 */
#include "engine/sound/AudioClip.h"

#include <algorithm>

#include "engine/core/Fields.h"
#include "engine/sound/SoundSystem.h"

namespace Engine {

void AudioClip::SetSamples(int rate, int channels, std::vector<int16_t> samples) {
  // Any count but 2 is taken as one channel.
  channels = channels == 2 ? 2 : 1;
  const size_t frameCount = samples.size() / static_cast<size_t>(channels);
  m_Data =
      std::make_shared<SoundData>(SoundData{std::max(rate, 1), channels, frameCount, {}, std::move(samples)});
}

bool AudioClip::ReadData(std::span<const uint8_t> data) {
  std::shared_ptr<const SoundData> sound = SampleReader::ReadVorbis(data);
  // On failure the clip keeps the data it had.
  if (!sound) return false;
  m_Data = sound;
  SoundSystem::Get().Prepare(*this);
  return true;
}

}  // namespace Engine

ENGINE_CLASS(Engine::AudioClip)
