/*
 * Gives made-up hums to FindFlaw and checks which flaw it names or that it finds none, since the
 * verdict depends on the name of a sound as well as on its samples.
 */
#include "tools/sounds/Flaws.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cmath>
#include <numbers>

namespace Sounds {
namespace {

// 400 Hz, so that a second holds whole waves.
Clip MakeHum(double seconds, float height, bool isEased, float phase = 0) {
  std::vector<float> samples(static_cast<std::size_t>(seconds * 44100));
  for (std::size_t i = 0; i < samples.size(); i++) {
    const double ease = isEased ? std::sin(std::numbers::pi * i / samples.size()) : 1;
    samples[i] = static_cast<float>(height * ease * std::sin(phase + 2 * std::numbers::pi * 400 * i / 44100));
  }
  return Clip(44100, 1, samples);
}

TEST(FlawsTest, NamesWhatAChildShouldNotHear) {
  // The phase of 1.5 starts a hum at almost its full height. 1.0006 seconds hold 400.24 waves, so
  // that loop ends a quarter of a wave away from its start.
  const struct {
    Clip Sound;
    const char* Name;
    const char* Flaw;
  } cases[] = {{MakeHum(1, 0.9f, true), "tap", "peak"},
               {MakeHum(1, 0.3f, true), "tap", "too loud"},
               {MakeHum(1, 0.11f, false), "park-music", "too loud"},
               {MakeHum(1, 0.05f, false, 1.5f), "tap", "starts with a click"},
               {MakeHum(1.0006, 0.05f, false), "motor-loop", "seam"},
               {MakeHum(4, 0.05f, true), "tap", "3.5 seconds"},
               {MakeHum(1, 0, true), "tap", "silent"}};
  for (const auto& one : cases) EXPECT_THAT(FindFlaw(one.Sound, one.Name), testing::HasSubstr(one.Flaw));
  EXPECT_EQ(FindFlaw(MakeHum(1, 0.11f, true), "tap"), "");
  // 1600 whole waves close this loop, so neither its length nor its loud start counts against it.
  EXPECT_EQ(FindFlaw(MakeHum(4, 0.05f, false, 1.5f), "motor-loop"), "");
}

}  // namespace
}  // namespace Sounds
