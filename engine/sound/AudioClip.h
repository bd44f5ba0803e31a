#pragma once

#include <cstdint>
#include <vector>

#include "engine/assets/Asset.h"

namespace Engine {

// A recorded sound: 16-bit samples, one or two channels side by side.
class AudioClip final : public Asset {
 public:
  int GetRate() const { return m_Rate; }
  int GetChannels() const { return m_Channels; }
  const std::vector<int16_t>& GetSamples() const { return m_Samples; }
  // Counts up with each change of the samples.
  uint32_t GetVersion() const { return m_Version; }
  // In seconds.
  float GetDuration() const;
  void SetSamples(int rate, int channels, std::vector<int16_t> samples);
  // Reads the bytes of a WAV file with samples of 8 to 32 bits; false when they are none. Of a file that was
  // cut short, it takes what there is.
  bool ReadWav(const uint8_t* bytes, size_t size);
  bool ReadData(std::span<const uint8_t> data) override { return ReadWav(data.data(), data.size()); }

 private:
  int m_Rate = 44100, m_Channels = 1;
  uint32_t m_Version = 0;
  std::vector<int16_t> m_Samples;
};

}  // namespace Engine
