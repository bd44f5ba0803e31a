/*
 * Builds each sound under content/sounds in a task of its own, which writes a WAV file and reads
 * it back, and then measures the clips one by one. Every clip has to keep to limits for peak,
 * loudness and mean. Music and loops are then judged by the step from their end back to their
 * start, other sounds by a quiet start, a quiet end and their length.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <future>
#include <numeric>
#include <string>
#include <utility>
#include <vector>

#include "tests/TemporaryFolder.h"
#include "tools/sounds/Build.h"
#include "tools/sounds/Clip.h"

namespace Sounds {
namespace {

namespace fs = std::filesystem;

// What content/sounds/README.md promises of every sound, since nobody hears them all after each change.
TEST(ContentSoundsTest, EverySoundIsSoftAndClean) {
  const Engine::Testing::TemporaryFolder folder;
  std::vector<std::pair<std::string, std::future<Clip>>> sounds;
  for (const auto& entry : fs::recursive_directory_iterator("content/sounds")) {
    if (!IsSound(entry)) continue;
    // Numbered, so that sounds of the same name in different folders do not write to the same
    // file.
    const fs::path target = folder.GetPath() / (std::to_string(sounds.size()) + ".wav");
    sounds.emplace_back(entry.path().stem().string(), std::async(std::launch::async, [=]() {
                          Build(entry, target);
                          return Clip::ReadWav(target);
                        }));
  }
  ASSERT_FALSE(sounds.empty());

  for (auto& [name, future] : sounds) {
    SCOPED_TRACE(name);
    const Clip clip = future.get();
    const auto& samples = clip.GetSamples();
    const std::size_t channels = clip.GetChannels();
    const bool isMusic = name.ends_with("music");
    EXPECT_LT(20 * std::log10(clip.GetPeak()), -3);
    EXPECT_LE(clip.GetLoudness(), isMusic ? -21.5 : -17.5);
    EXPECT_LT(std::abs(std::accumulate(samples.begin(), samples.end(), 0.0) / samples.size()), 0.001);

    float steepest = 0;
    // The samples of the channels alternate, so the step is taken from the same channel one frame
    // earlier.
    for (std::size_t i = channels; i < samples.size(); i++) {
      steepest = std::max(steepest, std::abs(samples[i] - samples[i - channels]));
    }
    if (isMusic || name.ends_with("loop")) {
      for (std::size_t i = 0; i < channels; i++) {
        EXPECT_LE(std::abs(samples[i] - samples[samples.size() - channels + i]), steepest);
      }
    } else {
      // The first 1.5 milliseconds, which is 132 samples in stereo at 44100 Hz.
      const std::size_t softStart = clip.GetRate() * channels * 3 / 2000;
      EXPECT_LT(Clip(clip.GetRate(), 1, {samples.begin(), samples.begin() + softStart}).GetPeak(),
                0.4 * clip.GetPeak());
      EXPECT_LT(std::abs(samples.back()), 0.001);
      EXPECT_LT(clip.GetSeconds(), 3.5);
    }
  }
}

}  // namespace
}  // namespace Sounds
