/*
 * Plays generated clips through AudioSource, lets a World run in frames of 1/60 second and
 * compares the samples that SoundSystem hands out, or the state of the sources, with worked-out
 * values. Tests that look at samples first switch to the memory device, where the output can be
 * read; the others run on whatever device is set. One test drives a SoundDevice directly against a
 * card that plays in real time, and the last one reads a recording back from its file.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <fstream>
#include <set>
#include <thread>

#include "engine/assets/AssetStore.h"
#include "engine/frame/World.h"
#include "engine/sound/AudioListener.h"
#include "engine/sound/SoundSystem.h"
#include "tests/TemporaryFolder.h"

using namespace Engine;

namespace {

// Samples per ear in one frame of the tests, so a clip of FrameSize * n at the device's rate lasts
// n frames.
constexpr int FrameSize = SoundDevice::Rate / 60;

// A sound card that nobody hears; it takes effect before the first use of any device.
const int s_QuietCard = setenv("ALSOFT_DRIVERS", "null", 1);

// A clip of constant samples.
AudioClip& MakeClip(int frameCount, int rate = SoundDevice::Rate, std::vector<int16_t> frame = {10000}) {
  AudioClip& clip = AssetStore::Get().Create<AudioClip>();
  std::vector<int16_t> samples;
  // The vector named frame holds one sample for each channel, and its size is the channel count:
  // {10000, 4000} gives a stereo clip with 10000 on the left and 4000 on the right.
  for (int i = 0; i < frameCount; ++i) samples.insert(samples.end(), frame.begin(), frame.end());
  clip.SetSamples(rate, static_cast<int>(frame.size()), std::move(samples));
  return clip;
}
AudioSource& MakeSource(AudioClip& clip) {
  AudioSource& source = SceneObject::Create("Sound").AddComponent<AudioSource>();
  source.SetClip(&clip);
  return source;
}

struct SoundTest : testing::Test {
  World world;

  void RunFrames(int count) {
    // Steps of fixed length make the results independent of how fast the test runs.
    for (int i = 0; i < count; ++i) world.RunFrame(1.0 / 60);
  }
  // What both ears hear about the middle of the next frame.
  void ExpectHeard(int left, int right) {
    RunFrames(1);
    std::span<const int16_t> samples = SoundSystem::Get().GetSamples();
    ASSERT_EQ(samples.size(), FrameSize * 2u);
    // Samples alternate between left and right. FrameSize / 2 is rounded down before it is
    // doubled, so the index is even and falls on the left ear. The middle of the frame keeps clear
    // of fades at its edges.
    EXPECT_NEAR(samples[FrameSize / 2 * 2], left, 10);
    EXPECT_NEAR(samples[FrameSize / 2 * 2 + 1], right, 10);
  }
  // A sound that ends from one sample to the next does so with a click.
  void ExpectNoClickInNextFrame() {
    std::vector<int16_t> heard;
    auto listen = [&](std::span<const int16_t> samples) {
      heard.insert(heard.end(), samples.begin(), samples.end());
    };
    // The frame already heard is taken along, so that the seam between it and the next one is
    // checked too.
    listen(SoundSystem::Get().GetSamples());
    RunFrames(1);
    listen(SoundSystem::Get().GetSamples());
    // Two samples back is the same ear. With steps of at most 250, a level of 10000 needs at least
    // 40 samples to fade out.
    for (size_t i = 2; i < heard.size(); ++i) ASSERT_NEAR(heard[i], heard[i - 2], 250) << i;
  }
};

TEST_F(SoundTest, ADelayedSoundStartsLateUnlessItIsCalledOff) {
  AudioSource& source = MakeSource(MakeClip(SoundDevice::Rate));
  source.PlayAfter(0.1f);
  // 0.1 seconds are 6 frames. The checks after 5 and 7 leave out the sixth, where rounding could
  // decide.
  RunFrames(5);
  EXPECT_FALSE(source.IsPlaying());
  RunFrames(2);
  EXPECT_TRUE(source.IsPlaying());

  source.PlayAfter(0.1f);
  // Disabling drops the waiting start, and enabling does not bring it back.
  source.SetEnabled(false);
  source.SetEnabled(true);
  RunFrames(10);
  EXPECT_FALSE(source.IsPlaying());
}

TEST_F(SoundTest, ASoundPlaysToItsLastSampleOnEveryDevice) {
  struct Case {
    int FrameCount, Rate;
    float Pitch, Volume;
    int Frames;
  };
  // The third clip has 3 frames of samples and takes 3 / 1.5 = 2 at its pitch; the fourth has half
  // the rate and takes 6. A single sample more than 3 frames costs a fourth frame.
  const Case cases[] = {
      {FrameSize * 3, SoundDevice::Rate, 1, 1, 3},
      {FrameSize * 3 + 1, SoundDevice::Rate, 1, 1, 4},
      {FrameSize * 3, SoundDevice::Rate, 1.5f, 1, 2},
      {FrameSize * 3, SoundDevice::Rate / 2, 1, 1, 6},
      // Unheard ones take their time as well.
      {FrameSize * 3, SoundDevice::Rate, 1, 0, 3},
  };
  // In turn: the device that is already set, the one in memory, and the card. The result of
  // UseCard is ignored, so the cases also run where it answers false.
  bool (*devices[])(SoundSystem&) = {
      [](SoundSystem&) { return true; },
      [](SoundSystem& system) { return system.UseMemory(); },
      [](SoundSystem& system) { return system.UseCard() || true; },
  };
  for (auto* use : devices) {
    ASSERT_TRUE(use(SoundSystem::Get()));
    for (const Case& c : cases) {
      SCOPED_TRACE(&c - cases);
      AudioSource& source = MakeSource(MakeClip(c.FrameCount, c.Rate));
      source.SetPitch(c.Pitch);
      source.SetVolume(c.Volume);
      EXPECT_FALSE(source.IsPlaying());
      source.Play();
      EXPECT_TRUE(source.IsPlaying());
      // Still playing one frame before the end and stopped one frame later pins the length to the
      // exact frame. After the end the time is back at 0.
      RunFrames(c.Frames - 1);
      EXPECT_TRUE(source.IsPlaying());
      RunFrames(1);
      EXPECT_FALSE(source.IsPlaying());
      EXPECT_EQ(source.GetTime(), 0);
    }
  }
}

TEST_F(SoundTest, TimeCanBeSetPausedAndLooped) {
  AudioSource& source = MakeSource(MakeClip(FrameSize * 4));
  auto frames = [&] { return source.GetTime() * 60; };
  source.SetTime(2 / 60.0f);
  source.Play();
  EXPECT_FLOAT_EQ(frames(), 2);
  RunFrames(1);
  EXPECT_FLOAT_EQ(frames(), 3);

  source.Pause();
  EXPECT_FALSE(source.IsPlaying());
  RunFrames(5);
  EXPECT_FLOAT_EQ(frames(), 3);
  source.Play();
  source.SetLoop(true);
  // From 3 it goes on to 5, which wraps around at the clip's 4 frames to 1.
  RunFrames(2);
  EXPECT_FLOAT_EQ(frames(), 1);
  // Play goes on after a pause, but begins again at 0 when the sound is already playing.
  source.Play();
  EXPECT_FLOAT_EQ(frames(), 0);

  world.SetPaused(true);
  // Time that passes while the world is paused does not move the sound.
  world.PassTime(5);
  world.SetPaused(false);
  EXPECT_FLOAT_EQ(frames(), 0);
  RunFrames(1);
  EXPECT_FLOAT_EQ(frames(), 1);
  source.SetLoop(false);
  // 99 seconds lie far behind the end of the clip, so without the loop the next frame ends it.
  source.SetTime(99);
  RunFrames(1);
  EXPECT_FALSE(source.IsPlaying());
}

TEST_F(SoundTest, VolumeAndPanDecideWhatEachEarHears) {
  ASSERT_TRUE(SoundSystem::Get().UseMemory());
  AudioClip& mono = MakeClip(44100);
  AudioClip& stereo = MakeClip(44100, 44100, {10000, 4000});
  // Left and Right are the expected levels. Volume and Master multiply: 10000 * 0.5 * 0.5 = 2500.
  // Stereo panned to one side is added up in that ear, 10000 + 4000 = 14000, and nothing is lost.
  struct Case {
    AudioClip& Clip;
    float Volume, Pan, Master;
    int Left, Right;
  };
  // In the middle one channel is shared out between both ears.
  const Case cases[] = {
      {mono, 1, 0, 1, 5957, 5957},         {mono, 1, -1, 1, 10000, 0},
      {mono, 0.5f, 1, 1, 0, 5000},         {stereo, 1, 0, 1, 10000, 4000},
      {stereo, 0.5f, 0, 0.5f, 2500, 1000}, {stereo, 1, 1, 1, 0, 14000},
      {stereo, 1, -1, 1, 14000, 0},        {stereo, 1, 0, 0, 0, 0},
  };
  for (const Case& c : cases) {
    AudioListener::SetVolume(c.Master);
    AudioSource& source = MakeSource(c.Clip);
    source.SetVolume(c.Volume);
    source.SetPan(c.Pan);
    source.Play();
    SCOPED_TRACE(&c - cases);
    ExpectHeard(c.Left, c.Right);
    source.Stop();
    // The frame after Stop holds the fade, so silence is expected only in the one after it.
    ExpectNoClickInNextFrame();
    ExpectHeard(0, 0);
  }
}

TEST_F(SoundTest, TheLoudestAreHeardAndTheOthersKeepTheirTime) {
  ASSERT_TRUE(SoundSystem::Get().UseMemory());
  std::vector<AudioSource*> crowd;
  // More sources than there are channels. Their samples are all 0, so they take up channels by
  // their volume without adding to what is heard.
  for (size_t i = 0; i < SoundDevice::ChannelCount + 10; ++i) {
    crowd.push_back(&MakeSource(MakeClip(FrameSize * 10, 44100, {0})));
    crowd.back()->SetVolume(0.5f);
    crowd.back()->Play();
  }
  // Equal stereo channels reach each ear in full, where mono would be shared out between them.
  AudioSource& loud = MakeSource(MakeClip(44100, 44100, {10000, 10000}));
  loud.Play();
  AudioSource& faint = MakeSource(MakeClip(44100, 44100, {10000, 10000}));
  faint.SetVolume(0.1f);
  faint.Play();
  // The loud one is heard although it started after the crowd had filled the channels. The faint
  // one is not, or this would be 11000.
  ExpectHeard(10000, 10000);
  // With the frame inside ExpectHeard this makes 9 of the crowd's 10 frames. After one more they
  // have all ended, including those that never had a channel.
  RunFrames(8);
  for (AudioSource* source : crowd) EXPECT_TRUE(source->IsPlaying());
  RunFrames(1);
  for (AudioSource* source : crowd) EXPECT_FALSE(source->IsPlaying());
  // Now there is room for the faint one too.
  RunFrames(2);
  ExpectHeard(11000, 11000);
}

TEST_F(SoundTest, DrummingHardlyRaisesTheLevel) {
  ASSERT_TRUE(SoundSystem::Get().UseMemory());
  // Each number gives a tone of its own pitch, so that different sounds do not simply add up wave
  // on wave as copies do.
  auto makeTone = [](int number) -> AudioClip& {
    std::vector<int16_t> samples(44100);
    for (size_t i = 0; i < samples.size(); ++i)
      samples[i] = static_cast<int16_t>(5000 * std::sin(static_cast<double>(i) * (0.05 + 0.013 * number)));
    AudioClip& clip = MakeClip(0);
    clip.SetSamples(44100, 1, std::move(samples));
    return clip;
  };
  // In dB; all is quiet again afterwards.
  auto drum = [&](int taps, int soundCount, int framesBetween) {
    std::vector<AudioClip*> clips;
    for (int i = 0; i < soundCount; ++i) clips.push_back(&makeTone(i));
    for (int i = 0; i < taps; ++i) {
      MakeSource(*clips[static_cast<size_t>(i % soundCount)]).Play();
      RunFrames(framesBetween);
    }
    RunFrames(8);
    // All taps still count as playing, even those that had to make room. Older rounds do not,
    // since the clips last a second and each round ends with two seconds of running.
    EXPECT_EQ(std::ranges::count_if(FindComponents<AudioSource>(), &AudioSource::IsPlaying), taps);
    double sum = 0;
    // The sum of squares is the energy of one frame, so 10 * log10 of it gives dB.
    for (int16_t sample : SoundSystem::Get().GetSamples()) sum += sample * sample;
    RunFrames(120);
    return 10 * std::log10(sum);
  };
  const double one = drum(1, 1, 0);
  // Ten equal waves simply added would be 20 dB louder than one; here they must be as loud as one.
  // Ten different tones would add about 10 dB and may add about 3.
  EXPECT_NEAR(drum(10, 1, 0), one, 0.1);
  EXPECT_NEAR(drum(10, 10, 0), one + 3, 1.5);
  EXPECT_LT(drum(10, 1, 3), one + 8);
  // The same as the first round: what the loud rounds did to the level must not last.
  EXPECT_NEAR(drum(1, 1, 0), one, 0.1);
}

TEST_F(SoundTest, ACopyThatMadeRoomForOthersIsHeardWhenItPlaysAgain) {
  ASSERT_TRUE(SoundSystem::Get().UseMemory());
  AudioClip& clip = MakeClip(44100);
  std::vector<AudioSource*> copies;
  for (int i = 0; i < 4; ++i) {
    copies.push_back(&MakeSource(clip));
    // Only the first copy is on the left, so the left ear alone tells whether it is heard.
    copies[i]->SetPan(i == 0 ? -1 : 1);
    copies[i]->Play();
    RunFrames(5);
  }
  auto getLeft = [&] {
    RunFrames(2);
    return SoundSystem::Get().GetSamples()[FrameSize / 2 * 2];
  };
  // Its clip has most of its second still to go, so the silence comes from the later copies and
  // not from its end.
  EXPECT_EQ(getLeft(), 0);
  copies[0]->Play();
  EXPECT_GT(getLeft(), 1000);
}

TEST_F(SoundTest, OnlyActiveObjectsSound) {
  AudioSource& source = MakeSource(MakeClip(FrameSize * 4));
  SceneObject& object = source.GetSceneObject();
  source.Play();
  object.SetActive(false);
  EXPECT_FALSE(source.IsPlaying());
  // Play has no effect on an inactive object and is not made up for later. Only SetPlayOnEnable
  // makes activation start the sound.
  source.Play();
  EXPECT_FALSE(source.IsPlaying());
  object.SetActive(true);
  EXPECT_FALSE(source.IsPlaying());
  object.SetActive(false);
  source.SetPlayOnEnable(true);
  object.SetActive(true);
  EXPECT_TRUE(source.IsPlaying());

  // What goes while it sounds leaves nothing behind, whatever goes first.
  AudioSource& other = MakeSource(MakeClip(FrameSize * 4));
  other.Play();
  // First the source goes while its clip stays; further down the clip goes while its source still
  // plays, which has to stop that source.
  Destroy(&object);
  RunFrames(1);
  EXPECT_TRUE(other.IsPlaying());
  Destroy(other.GetClip());
  RunFrames(2);
  EXPECT_FALSE(other.IsPlaying());
}

TEST_F(SoundTest, TunesKeepStepWheneverTheyComeIn) {
  ASSERT_TRUE(SoundSystem::Get().UseMemory());
  // Loud and soft by turns, so that two that are out of step are neither.
  AudioClip& tune = AssetStore::Get().Create<AudioClip>();
  std::vector<int16_t> samples(SoundDevice::Rate * 6);
  // The level changes every half second: 4000 when the number of the half second is odd, 1000 when
  // it is even.
  for (size_t i = 0; i < samples.size(); ++i) samples[i] = i / (SoundDevice::Rate / 2) % 2 ? 4000 : 1000;
  tune.SetSamples(SoundDevice::Rate, 1, std::move(samples));
  AudioSource* sources[] = {&MakeSource(tune), &MakeSource(tune), &MakeSource(tune)};
  for (AudioSource* source : sources) {
    source->SetLoop(true);
    source->SetInStep(true);
    // The comparison gives volume 1 to the first and 0 to the others, which therefore run unheard
    // until they are turned up.
    source->SetVolume(source == sources[0]);
    source->Play();
    RunFrames(17);
  }
  sources[1]->SetVolume(1);
  RunFrames(100);
  // In so long a frame the device runs out of sound, of each tune at another place.
  world.RunFrame(3);
  sources[2]->SetVolume(1);
  RunFrames(10);

  std::set<int> levels;
  // 400 frames are more than the tune's 6 seconds, so its loop point is covered as well.
  for (int frame = 0; frame < 400; ++frame) {
    RunFrames(1);
    // FrameSize lies in the middle of the samples of both ears, and a centred mono tune is alike
    // in both. Dividing by 100 puts small differences into one level. Tunes out of step would add
    // sums of loud and soft, and so more than two levels.
    levels.insert(SoundSystem::Get().GetSamples()[FrameSize] / 100);
  }
  EXPECT_EQ(levels.size(), 2u) << testing::PrintToString(levels);
}

TEST_F(SoundTest, ATuneThatTheSoundCardBeginsLateIsInStep) {
  const std::unique_ptr<SoundDevice> device = SoundDevice::OpenCard();
  ASSERT_TRUE(device);
  AudioClip& tune = MakeClip(SoundDevice::Rate * 5);
  SoundSettings settings;
  settings.IsLoop = settings.IsInStep = true;
  auto runFrame = [&] {
    // The card runs by the real clock, so the test has to wait as long as it tells Update.
    std::this_thread::sleep_for(std::chrono::milliseconds(30));
    device->Update(0.03);
  };
  const unsigned first = device->Start(tune, 0, settings);
  while (device->GetFrame(first) < SoundDevice::Rate / 10) runFrame();

  // The card plays on beside the test, in steps of some milliseconds. Only what lies within one is compared.
  auto withinOneStep = [&](auto look) {
    // Repeats look until the first channel stands at the same place before and after it. The
    // unequal start values make sure that it runs at least once.
    for (size_t before = 0, now = 1; before != now;) {
      before = device->GetFrame(first);
      look();
      now = device->GetFrame(first);
    }
  };
  unsigned second = 0;
  withinOneStep([&] {
    // A repeated attempt first cuts the channel of the one before, so that just one second tune is
    // left. 0 means that none was started yet.
    if (second) device->CutAtOnce(second);
    second = device->Start(tune, static_cast<int>(device->GetFrame(first)), settings);
  });
  for (int frame = 0; frame < 5; ++frame) {
    runFrame();
    double frames[2];
    withinOneStep([&] {
      frames[0] = static_cast<double>(device->GetFrame(first));
      frames[1] = static_cast<double>(device->GetFrame(second));
    });
    EXPECT_NEAR(frames[1], frames[0], 2) << frame;
  }

  // One that missed its own end does not start anew.
  settings.IsLoop = false;
  // Begins on the very last sample, so the card can be past the end before it is looked at again.
  const unsigned last = device->Start(tune, SoundDevice::Rate * 5 - 1, settings);
  device->PlayToEnd(last);
  for (int frame = 0; frame < 10; ++frame) runFrame();
  // Getting the same number back shows that the ended sound gave up its channel.
  EXPECT_EQ(device->Start(tune, 0, settings), last) << "The channel is not free";
}

TEST_F(SoundTest, ChangedClipsSoundAnew) {
  ASSERT_TRUE(SoundSystem::Get().UseMemory());
  AudioClip& clip = MakeClip(44100, 44100, {10000, 0});
  AudioSource& source = MakeSource(clip);
  source.Play();
  ExpectHeard(10000, 0);
  // These are 44100 values for two channels, so 22050 for each ear, or half a second.
  clip.SetSamples(44100, 2, std::vector<int16_t>(44100, 3000));
  source.Play();
  // Leaves one frame for the change from the old samples to the new ones before the level is
  // measured.
  RunFrames(1);
  ExpectHeard(3000, 3000);
}

TEST(RecordingTest, ItHoldsAllFrames) {
  Testing::TemporaryFolder folder;
  std::string file = folder.GetPath() / "recording.wav";
  {
    World world;
    ASSERT_TRUE(SoundSystem::Get().Record(file));
    AudioSource& source = MakeSource(MakeClip(FrameSize, 44100, {10000, 4000}));
    world.RunFrame(1.0 / 60);
    source.Play();
    world.RunFrame(1.0 / 60);
    world.RunFrame(1.0 / 60);
  }
  std::ifstream stream(file, std::ios::binary);
  std::string bytes(std::istreambuf_iterator<char>(stream), {});
  // Three frames, two ears, two bytes for each sample, behind a WAV header of 44 bytes whose last
  // four tell the size of the data.
  constexpr size_t headerSize = 44, size = FrameSize * 3 * 2 * 2;
  ASSERT_EQ(bytes.size(), headerSize + size);
  uint32_t toldSize;
  std::memcpy(&toldSize, &bytes[headerSize - 4], 4);
  EXPECT_EQ(toldSize, size);
  std::vector<int16_t> samples(size / 2);
  std::memcpy(samples.data(), &bytes[headerSize], size);
  // The output comes 44 samples late in each ear, which makes 88 in the alternating data.
  constexpr int limiterDelay = 44 * 2;
  // The source plays only in the second of three frames, at FrameSize * 2 up to FrameSize * 4. So
  // the list checks the last silent sample, the first left one, the last right one and the middle
  // of the third frame.
  const std::pair<int, int> expected[] = {
      {FrameSize * 2 - 1, 0}, {FrameSize * 2, 10000}, {FrameSize * 4 - 1, 4000}, {FrameSize * 5, 0}};
  for (auto [index, sample] : expected) EXPECT_NEAR(samples[index + limiterDelay], sample, 3) << index;
}

}  // namespace
