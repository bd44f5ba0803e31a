#pragma once

#include <cstdint>
#include <span>

#include "engine/sound/SampleReader.h"

namespace Engine {

// Vorbis is lossy, so the two ends of a loop miss each other a little, which ticks in a soft hum. This bends
// the first milliseconds of `start` until they go on where `end` stops. A sound that ends in silence only
// begins more softly by it. Plain samples, and ends that were never meant to meet, stay as they are.
void CloseSeam(const SoundData& sound, std::span<const int16_t> end, std::span<int16_t> start);

}  // namespace Engine
