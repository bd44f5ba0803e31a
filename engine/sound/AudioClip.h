#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/sound/SampleReader.h"

namespace Engine {

// A recorded sound of one or two channels. One from a file stays compressed; the SoundDevice decodes it.
class AudioClip final : public Asset {
 public:
  int GetRate() const { return m_Data->Rate; }
  size_t GetFrameCount() const { return m_Data->FrameCount; }
  // In seconds.
  float GetDuration() const { return static_cast<float>(GetFrameCount()) / static_cast<float>(GetRate()); }
  // For a SampleReader. Each change of the clip gives new data.
  const std::shared_ptr<const SoundData>& GetData() const { return m_Data; }
  // The channels side by side.
  void SetSamples(int rate, int channels, std::vector<int16_t> samples);
  // Takes an Ogg Vorbis file.
  bool ReadData(std::span<const uint8_t> data) override;

 private:
  std::shared_ptr<const SoundData> m_Data = std::make_shared<SoundData>();
};

}  // namespace Engine
