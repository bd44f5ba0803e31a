#include "engine/sound/AudioClip.h"

#include <algorithm>
#include <cstring>

#include "engine/core/Fields.h"

namespace Engine {
namespace {

uint32_t ReadNumber(const uint8_t* bytes, int size) {
  uint32_t number = 0;
  for (int i = size; i-- > 0;) number = number << 8 | bytes[i];
  return number;
}

bool HasTag(const uint8_t* bytes, const char* tag) { return std::memcmp(bytes, tag, 4) == 0; }

}  // namespace

float AudioClip::GetDuration() const {
  return static_cast<float>(m_Samples.size()) / static_cast<float>(m_Channels * m_Rate);
}

void AudioClip::SetSamples(int rate, int channels, std::vector<int16_t> samples) {
  m_Rate = std::max(rate, 1);
  m_Channels = channels == 2 ? 2 : 1;
  m_Samples = std::move(samples);
  ++m_Version;
}

bool AudioClip::ReadWav(const uint8_t* bytes, size_t size) {
  if (size < 12 || !HasTag(bytes, "RIFF") || !HasTag(bytes + 8, "WAVE")) return false;
  uint32_t rate = 0, channels = 0, width = 0;
  for (size_t at = 12; size - at >= 8;) {
    const uint8_t* chunk = bytes + at + 8;
    // A file that was cut short, or written as a stream, promises more than there is.
    size_t length = std::min<size_t>(ReadNumber(bytes + at + 4, 4), size - at - 8);
    if (HasTag(bytes + at, "fmt ") && length >= 16) {
      constexpr uint32_t plain = 1, extended = 0xfffe;
      uint32_t format = ReadNumber(chunk, 2);
      if (format == extended && length >= 26) format = ReadNumber(chunk + 24, 2);
      channels = ReadNumber(chunk + 2, 2);
      rate = ReadNumber(chunk + 4, 4);
      uint32_t bits = ReadNumber(chunk + 14, 2);
      width = bits / 8;
      if (format != plain || channels < 1 || channels > 2 || rate < 1 || rate > 1'000'000 || bits % 8 != 0 ||
          width < 1 || width > 4)
        return false;
    } else if (HasTag(bytes + at, "data")) {
      if (!width) return false;
      std::vector<int16_t> samples(length / (width * channels) * channels);
      for (size_t i = 0; i < samples.size(); ++i) {
        // The two upper bytes; a single byte counts from 0 to 255.
        const uint8_t* sample = chunk + i * width;
        samples[i] =
            static_cast<int16_t>(width == 1 ? (sample[0] - 128) * 256 : ReadNumber(sample + width - 2, 2));
      }
      SetSamples(static_cast<int>(rate), static_cast<int>(channels), std::move(samples));
      return true;
    }
    // Chunks begin at even places.
    at = std::min(at + 8 + length + length % 2, size);
  }
  return false;
}

}  // namespace Engine

ENGINE_CLASS(Engine::AudioClip)
