#include <AL/alc.h>
#include <AL/alext.h>
#include <gmock/gmock.h>

#include <filesystem>
#include <thread>

#include "engine/assets/AssetStore.h"
#include "engine/device/Files.h"
#include "engine/frame/World.h"
#include "engine/sound/SoundSystem.h"
#include "tests/TemporaryFolder.h"

using namespace Engine;

namespace {

// The sound card is a file, and gone when that cannot be written.
struct SoundCardTest : testing::Test {
  Testing::TemporaryFolder folder;
  const std::filesystem::path card = folder.GetPath() / "card", file = card / "sound.wav";
  World world;

  void SetUp() override {
    const std::string settings = folder.GetPath() / "settings";
    Files::Replace(settings, "drivers=wave\nsample-type=int16\n[wave]\nfile=" + file.string() + "\n");
    unsetenv("ALSOFT_DRIVERS");
    setenv("ALSOFT_CONF", settings.c_str(), 1);
    if (std::string(alcGetString(nullptr, ALC_ALL_DEVICES_SPECIFIER)) != "Wave File Writer")
      GTEST_SKIP() << "Only the first suite of a process chooses its sound card.";
  }
  // Frames at their own pace.
  void Run(double seconds) {
    for (; seconds > 0; seconds -= 0.02) {
      std::this_thread::sleep_for(std::chrono::milliseconds(20));
      world.RunFrame(0.02);
    }
  }
  // The first sample that is no silence; 0 while there is none.
  int GetFirstSample() const {
    constexpr size_t header = 128;
    const std::string bytes = Files::Read(file).value_or("");
    for (size_t i = header; i + 1 < bytes.size(); i += 2)
      if (int16_t sample; std::memcpy(&sample, &bytes[i], 2), std::abs(sample) > 100) return sample;
    return 0;
  }
};

TEST_F(SoundCardTest, ATuneGoesOnWhereItShouldBeOnceThereIsACard) {
  // Its level tells the second.
  AudioClip& tune = AssetStore::Get().Create<AudioClip>();
  std::vector<int16_t> samples(SoundDevice::Rate * 30);
  for (size_t i = 0; i < samples.size(); ++i)
    samples[i] = static_cast<int16_t>(1000 * (1 + i / SoundDevice::Rate));
  tune.SetSamples(SoundDevice::Rate, 1, std::move(samples));
  AudioSource& source = SceneObject::Create("Tune").AddComponent<AudioSource>();
  source.SetClip(&tune);

  EXPECT_FALSE(SoundSystem::Get().UseCard());
  source.Play();
  Run(0.1);
  // It is looked for every few seconds, by the clock of the frames.
  world.RunFrame(10);
  std::filesystem::create_directory(card);
  for (int i = 0; i < 100 && GetFirstSample() == 0; ++i) Run(0.1);
  ASSERT_GT(GetFirstSample(), 0);
  // In the middle, each ear hears 0.6 of it.
  EXPECT_NEAR(GetFirstSample() / 596, source.GetTime() + 1, 1.5);
}

}  // namespace
