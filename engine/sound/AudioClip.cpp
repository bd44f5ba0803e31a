#include "engine/sound/AudioClip.h"

#include <algorithm>

#include "engine/core/Fields.h"

namespace Engine {

void AudioClip::SetSamples(int rate, int channels, std::vector<int16_t> samples) {
  channels = channels == 2 ? 2 : 1;
  const size_t frameCount = samples.size() / static_cast<size_t>(channels);
  m_Data =
      std::make_shared<SoundData>(SoundData{std::max(rate, 1), channels, frameCount, {}, std::move(samples)});
}

bool AudioClip::ReadData(std::span<const uint8_t> data) {
  std::shared_ptr<const SoundData> sound = SampleReader::ReadVorbis(data);
  if (sound) m_Data = sound;
  return sound != nullptr;
}

}  // namespace Engine

ENGINE_CLASS(Engine::AudioClip)
