/*
 * Builds sounds from .sound, .abc and .wav sources and checks the samples, level and length of the
 * resulting Clip, or the file and line of the error. Each test writes its sources into its own
 * temporary folder and hands the path to Build. Some tests change the environment, a signal
 * handler or a resource limit of the whole process and put it back afterwards, so that later tests
 * are not affected.
 */
#include "tools/sounds/Build.h"

#include <gtest/gtest.h>
#include <stdlib.h>

#include <cmath>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

#include "tests/ResourceLimit.h"
#include "tests/TemporaryFolder.h"
#include "tools/sounds/Clip.h"
#include "tools/sounds/SoundError.h"

namespace Sounds {
namespace {

namespace fs = std::filesystem;

class SoundBuildTest : public testing::Test {
 protected:
  fs::path Write(const std::string& name, const std::string& text) const {
    std::ofstream(m_Folder / name) << text;
    return m_Folder / name;
  }

  Clip BuildText(const std::string& name, const std::string& text) const { return Build(Write(name, text)); }

  Engine::Testing::TemporaryFolder m_Temporary;
  // Must stay declared after m_Temporary, since members are initialised in the order of their
  // declaration.
  fs::path m_Folder = m_Temporary.GetPath();
};

const std::string Tune = "X:1\nM:3/4\nL:1/4\nQ:1/4=120\nK:C\n";

TEST_F(SoundBuildTest, SameSourceGivesSameSamplesWhateverTheSurroundings) {
  // Noise and plucked strings are made from random numbers, which have to come out the same in
  // each build.
  const std::string effect =
      "stereo\nvoice 0 synth 0.3 pinknoise\nvoice 0.1 synth 0.3 pluck C4\nmix reverb 40\n";
  for (const auto& source : {Write("a.sound", effect), Write("a.abc", Tune + "CEG|\n")}) {
    const Clip first = Build(source);
    // sox takes default options from this variable; if it got through, the second build would have
    // another level.
    setenv("SOX_OPTS", "--norm=-20", 1);
    const Clip second = Build(source);
    unsetenv("SOX_OPTS");
    EXPECT_EQ(first.GetSamples(), second.GetSamples()) << source;
  }
}

TEST_F(SoundBuildTest, ReachesItsLevelUnlessThePeakForbids) {
  const Clip hum = BuildText("hum.sound", "level -25\nvoice 0 synth 1 sine A4\n");
  EXPECT_NEAR(hum.GetLoudness(), -25, 0.1);
  // At a level of -25 LUFS, a tone of 1 kHz in both speakers has a peak of -25 dB.
  EXPECT_NEAR(20 * std::log10(hum.GetPeak()), -25, 1);

  // The peak limit wins here: the tone stops at -3.5 dB, about 0.67 of full scale.
  const Clip tick = BuildText("tick.sound", "level -10\nvoice 0 synth 0.02 sine A5\n");
  EXPECT_NEAR(20 * std::log10(tick.GetPeak()), -3.5, 0.1);
}

TEST_F(SoundBuildTest, WhatRingsPastTheEndOfALoopSoundsOverItsStart) {
  // The voice lasts from 0.9 to 1.1 s in a loop of 1 s, so its last 0.1 s, or 4410 samples, falls
  // on the start.
  const Clip loop = BuildText("loop.sound", "loop 1\nvoice 0.9 synth 0.2 sine 100\n");
  const auto& samples = loop.GetSamples();
  ASSERT_EQ(samples.size(), 44100U);
  const auto loudest = [&](std::size_t from, std::size_t to) {
    return Clip(44100, 1, {samples.begin() + from, samples.begin() + to}).GetPeak();
  };
  EXPECT_NEAR(loudest(0, 4000), loudest(40100, 44100), 0.05 * loop.GetPeak());
  // The tone fills samples 39690 to the end and 0 to 4410, so this range between them should be
  // almost silent.
  EXPECT_LT(loudest(6000, 39000), 0.01 * loop.GetPeak());
  // A tone of 100 Hz moves by at most 1.5 % of its peak from sample to sample, also across the end.
  EXPECT_LT(std::abs(samples.front() - samples.back()), 0.015 * loop.GetPeak());
}

// The tone runs from 0.5 to 1.5 s. At the seam it is 0.5 s old and has made 50.25 waves, which is
// the top of one, yet the finished loop must begin near zero.
TEST_F(SoundBuildTest, LoopsBeginWithoutAStep) {
  // At its seam this one is at the top of its wave.
  const Clip loop = BuildText("loop.sound", "loop 1\nvoice 0.5 synth 1.0 sine 100.5\n");
  EXPECT_LT(std::abs(loop.GetSamples().front()), 0.015 * loop.GetPeak());
}

// Bars last 1.5 s, so three of them give 4.5 s even though the last holds only a rest. Two voices
// sound together and don't add up to 6 s.
TEST_F(SoundBuildTest, TuneLoopsLastWholeBars) {
  struct Case {
    std::string Notes;
    double Seconds;
  };
  for (const Case& tune :
       {Case{"CEG|CEG|", 3}, Case{"CEG|C2z|z3|", 4.5}, Case{"V:1\nCEG|CEG|\nV:2\nC3|C3|", 3}}) {
    const Clip loop = BuildText("a.abc", Tune + "%%sound loop\n" + tune.Notes + "\n");
    EXPECT_EQ(loop.GetFrameCount(), std::lround(tune.Seconds * 44100)) << tune.Notes;
  }
}

TEST_F(SoundBuildTest, TakesReadyRecordings) {
  Clip wave(44100, 2);
  // Adds one frame at a time, with opposite signs left and right, so that mixing or swapping the
  // channels would show.
  for (int i = 0; i < 2000; i++) wave.Add(Clip(44100, 2, {i / 4096.0F, -i / 4096.0F}), i / 44100.0);
  wave.WriteWav(m_Folder / "ready.wav");
  const Clip ready = Clip::ReadWav(m_Folder / "ready.wav"), built = Build(m_Folder / "ready.wav");
  // Compares with the file as read back, so rounding on writing doesn't matter. Build must not
  // change the level of a ready recording.
  EXPECT_EQ(ready.GetSamples(), built.GetSamples());
  EXPECT_EQ(built.GetChannels() * built.GetRate(), 88200);
}

TEST_F(SoundBuildTest, IsAnErrorWhenAProgramCannotWriteAllOfIt) {
  const fs::path sources[] = {Write("tap.sound", "voice 0 synth 0.3 sine C5\n"),
                              // An instrument whose tuning is not checked.
                              Write("a.abc", Tune + "%%MIDI program 115\nCEG|\n")};
  // It ends with status 0 all the same.
  const auto before = std::signal(SIGXFSZ, SIG_IGN);
  for (const fs::path& source : sources) {
    // Limits files to 10000 bytes for one pass of the loop; 0.3 s are already 13230 samples. With
    // SIGXFSZ ignored, which started programs inherit, a write beyond that fails instead of
    // killing the process.
    const Engine::Testing::ResourceLimit limit(RLIMIT_FSIZE, 10000);
    EXPECT_THROW(Build(source), std::runtime_error) << source;
  }
  std::signal(SIGXFSZ, before);
}

TEST_F(SoundBuildTest, BrokenSourcesNameFileAndLine) {
  struct Case {
    std::string Name;
    std::string Text;
    // 0 where the fault belongs to the source as a whole and not to one line.
    int Line;
    std::string Says;
  };
  const std::string good = "voice 0 synth 0.1 sine C5\n";
  const std::vector<Case> cases = {
      {"a.sound", "# only a comment\n", 0, "no \"voice\""},
      {"a.sound", good + "\nvoise 0 synth 1 sine C5\n", 3, "unknown word \"voise\""},
      {"a.sound", good + "level loud\n", 2, "\"level\" takes a number"},
      {"a.sound", good + "stereo yes\n", 2, "\"yes\" is too much here"},
      {"a.sound", "voice 0 synth sine C5\n", 1, "its length"},
      {"a.sound", "voice 0 synth 1000000 sine C5 reverse\n", 1, "its length"},
      {"a.sound", "voice 0 synth 1 sine H5\n", 1, "\"H5\""},
      {"a.sound", "voice 0 synth 0.1 sine C5 gain 30\n", 1, "too loud"},
      {"a.sound", "voice 0 synth 0.1 sine C5 lowpass\n", 1, "lowpass"},
      {"a.sound", "voice 0 synth 1 sine C5 gain -200\n", 0, "silent"},
      // Nothing that touches files or ends sox's list of effects.
      {"a.sound", good + "mix noiseprof stolen\n", 2, "noiseprof"},
      {"a.sound", good + "mix reverb spectrogram -o stolen\n", 2, "spectrogram"},
      {"a.sound", good + "mix reverb : newfile\n", 2, "\":\""},
      {"a.sound", good + "mix reverb /etc/passwd\n", 2, "/etc/passwd"},
      {"a.abc", Tune + "CEG|\n%%abc-include other.abc\n", 7, "%%sound"},
      {"a.abc", Tune + "%%MIDI ptstress other\nCEG|\n", 6, "%%MIDI"},
      {"a.abc", Tune + "I:abc-include other.abc\nCEG|\n", 6, "I:"},
      {"a.abc", Tune + "%%sound loop\nCEG|CE|CEG|\n", 7, "time units"},
      {"a.abc", Tune + "%%sound loop\nCEG|\nQ:1/4=90\nCEG|\n", 0, "one tempo"},
      {"a.abc", Tune + "%%MIDI program 45\nCEG|\n", 0, "out of tune: its G4"},
      {"a.abc", "This is no tune.\n", 2, "No tune"},
      {"a.wav", "This is no recording.\n", 0, "WAV"},
      {"a.mp3", "", 0, "is no .sound"},
  };
  for (const Case& broken : cases) {
    const fs::path source = Write(broken.Name, broken.Text);
    try {
      // A source that builds is recorded as a failure and the loop goes on, so one run shows all
      // such cases.
      Build(source);
      ADD_FAILURE() << "built: " << broken.Text;
    } catch (const SoundError& error) {
      EXPECT_EQ(error.GetFile(), source);
      EXPECT_EQ(error.GetLine(), broken.Line) << error.what();
      EXPECT_NE(std::string(error.what()).find(broken.Says), std::string::npos) << error.what();
    }
  }
}

}  // namespace
}  // namespace Sounds
