/*
 * Shifts the start of a sound by an offset that fades out, for each channel by itself.
 */
#include "engine/sound/Seam.h"

#include <algorithm>
#include <cstdlib>

namespace Engine {

void CloseSeam(const SoundData& sound, std::span<const int16_t> end, std::span<int16_t> start) {
  constexpr int widestGap = 1500;
  const int channels = sound.Channels;
  const int bentFrames = std::min(static_cast<int>(std::ssize(start)) / channels, 128);
  if (sound.Vorbis.empty() || std::ssize(end) < 2 * channels || bentFrames < 2) return;
  for (int channel = 0; channel < channels; ++channel) {
    const int16_t* last = end.data() + end.size() - channels + channel;
    int16_t* first = start.data() + channel;
    const int slope = (last[0] - last[-channels] + first[channels] - first[0]) / 2;
    // With 90 and 100 before the seam and 140 and 150 after it, slope is 10 and gap is -30. The
    // first sample becomes 110, and the shift shrinks to nothing over bentFrames.
    const int gap = last[0] + slope - first[0];
    if (std::abs(gap) > widestGap) continue;
    for (int frame = 0; frame < bentFrames; ++frame) {
      int16_t& sample = first[frame * channels];
      sample =
          static_cast<int16_t>(std::clamp(sample + gap * (bentFrames - frame) / bentFrames, -32768, 32767));
    }
  }
}

}  // namespace Engine
