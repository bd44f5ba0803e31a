/*
 * Encodes generated tones, loads the bytes into an engine clip and compares what the sound system
 * gives out with what went in. Playback advances only as the tests run frames of the world, and
 * after each frame they read the samples of that frame. One test compares sample by sample, one
 * looks for a tick at the seam of a loop, and the last one feeds cut and altered bytes to the
 * reader.
 */
#include "tools/sounds/Vorbis.h"

#include <gtest/gtest.h>

#include <cmath>
#include <numbers>

#include "engine/assets/AssetStore.h"
#include "engine/frame/World.h"
#include "engine/scene/SceneObject.h"
#include "engine/sound/SoundSystem.h"

namespace Sounds {
namespace {

// From the encoder to what the engine plays.
struct VorbisTest : testing::Test {
  static constexpr int Rate = 44100;
  Engine::World world;

  // A tone that swells and loops without a seam, and sounds different at every moment.
  static float GetTone(size_t frame, size_t length) {
    // The inner division is one of integers, so a whole number of waves fits the length: 88277
    // frames hold 588. Frames past the length simply repeat the tone, which lets the loop test
    // count on without wrapping.
    const double turn = 2 * std::numbers::pi * static_cast<double>(frame) / static_cast<double>(length);
    return static_cast<float>((0.2 + 0.1 * std::sin(turn)) *
                              std::sin(turn * static_cast<double>(length / 150)));
  }
  static std::vector<uint8_t> Encode(size_t length) {
    std::vector<float> samples;
    for (size_t frame = 0; frame < length; ++frame) samples.insert(samples.end(), 2, GetTone(frame, length));
    const std::string bytes = EncodeVorbis(Clip(Rate, 2, std::move(samples)));
    return {bytes.begin(), bytes.end()};
  }
};

TEST_F(VorbisTest, ShortAndStreamedSoundsPlayFromAnyPlaceAndLoopWithoutASeam) {
  ASSERT_TRUE(Engine::SoundSystem::Get().UseMemory());
  // 88277 and 220577 frames. The 77 keeps the end of the sound off a whole second.
  for (size_t length : {2 * Rate + 77, 5 * Rate + 77}) {
    for (bool isLoop : {true, false}) {
      SCOPED_TRACE(testing::Message() << length << (isLoop ? " in a loop" : " once"));
      auto& clip = Engine::AssetStore::Get().Create<Engine::AudioClip>();
      ASSERT_TRUE(clip.ReadData(Encode(length)));
      ASSERT_EQ(clip.GetFrameCount(), length);
      auto& source = Engine::SceneObject::Create("Tune").AddComponent<Engine::AudioSource>();
      source.SetClip(&clip);
      source.SetLoop(isLoop);
      source.SetTime(1);
      source.Play();
      float worst = 0;
      // Playback starts one second in and is followed for one whole length, so it crosses the end
      // and goes on for another second. That second has to be the start of the tone in a loop and
      // silence otherwise.
      for (size_t frame = Rate; frame < length + Rate;) {
        world.RunFrame(1.0 / 60);
        const std::span<const int16_t> heard = Engine::SoundSystem::Get().GetSamples();
        // Two samples make a frame, and only the first of each pair is compared.
        for (size_t i = 0; i < heard.size(); i += 2, ++frame) {
          const float expected = isLoop || frame < length ? GetTone(frame, length) : 0;
          // The device fades a sound in.
          if (frame > Rate + 1024) worst = std::max(worst, std::abs(heard[i] / 32768.0f - expected));
        }
      }
      EXPECT_LT(worst, 0.02);
      source.Stop();
      // The next case plays in the same world, so the stopped sound gets a few frames to run out.
      for (int i = 0; i < 10; ++i) world.RunFrame(1.0 / 60);
    }
  }
}

TEST_F(VorbisTest, ASoftHumDoesNotTickAtItsSeam) {
  ASSERT_TRUE(Engine::SoundSystem::Get().UseMemory());
  for (int seconds : {1, 5}) {
    std::vector<float> hum;
    for (int frame = 0; frame < seconds * Rate; ++frame) {
      const double turn = 2 * std::numbers::pi * frame / Rate;
      // All frequencies are whole numbers of hertz, so the hum closes after any whole second. It
      // passes the seam at a height of 0.1 and not at zero, where a fault would be easier to miss.
      const double sample =
          0.1 * std::cos(130 * turn) * (1 + 0.5 * std::sin(16 * turn)) + 0.05 * std::sin(392 * turn);
      hum.insert(hum.end(), 2, static_cast<float>(sample));
    }
    const std::string bytes = EncodeVorbis(Clip(Rate, 2, std::move(hum)));
    auto& clip = Engine::AssetStore::Get().Create<Engine::AudioClip>();
    ASSERT_TRUE(clip.ReadData(std::vector<uint8_t>(bytes.begin(), bytes.end())));
    auto& source = Engine::SceneObject::Create("Hum").AddComponent<Engine::AudioSource>();
    source.SetClip(&clip);
    source.SetLoop(true);
    // Half a second before the end, so that the seam falls into the middle of the 60 frames heard.
    // The first 16 frames, with the fade at the start, are left out.
    source.SetTime(static_cast<float>(seconds) - 0.5f);
    source.Play();
    std::vector<int16_t> heard;
    for (int i = 0; i < 60; ++i) {
      world.RunFrame(1.0 / 60);
      const std::span<const int16_t> samples = Engine::SoundSystem::Get().GetSamples();
      if (i > 15) heard.insert(heard.end(), samples.begin(), samples.end());
    }
    int sharpestBend = 0;
    // The bend is the change between two steps of the same channel. A straight line gives 0 and a
    // sudden jump gives its full height. The hum alone bends by about 7 at most, which leaves some
    // room for the encoder below 25.
    for (size_t i = 4; i < heard.size(); ++i)
      sharpestBend = std::max(sharpestBend, std::abs(heard[i] - 2 * heard[i - 2] + heard[i - 4]));
    EXPECT_LT(sharpestBend, 25) << seconds << " seconds";
    source.Stop();
  }
}

TEST_F(VorbisTest, DamagedFilesAreRefused) {
  const std::vector<uint8_t> whole = Encode(Rate / 2);
  auto& clip = Engine::AssetStore::Get().Create<Engine::AudioClip>();
  // Every 29th byte stands for the whole file. The first cut, at 0, leaves no data at all.
  for (size_t index = 0; index < whole.size(); index += 29) {
    EXPECT_FALSE(clip.ReadData({whole.data(), index})) << "cut at " << index;
    std::vector<uint8_t> altered = whole;
    altered[index] ^= 1;
    EXPECT_FALSE(clip.ReadData(altered)) << "altered at " << index;
  }
}

}  // namespace
}  // namespace Sounds
