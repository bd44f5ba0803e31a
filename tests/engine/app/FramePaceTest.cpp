/*
 * Drives FramePace with invented clock times, so ten seconds or a hundred pass without waiting.
 * Restart sets the starting time, BeginFrame returns the seconds that a frame covers, and
 * HasPicture then tells whether that frame is to be drawn.
 */
#include "engine/app/FramePace.h"

#include <gtest/gtest.h>

#include "engine/frame/World.h"

namespace {

TEST(FramePaceTest, SlowDrawingCostsPicturesBeforeItCostsFrames) {
  using namespace std::chrono_literals;
  using Engine::FramePace;
  Engine::World world;
  const struct {
    std::chrono::milliseconds Drawing;
    // A frame costs 1 ms and a picture the drawing time on top. With 194 ms, six frames with one
    // picture take 195 + 5 = 200 ms, which gives 50 pictures and 300 frames in ten seconds. Those
    // frames must then cover about 1/30 s each for the seconds to add up to 10.
    int Frames, Pictures;
  } cases[] = {{15ms, 600, 600}, {32ms, 600, 294}, {80ms, 600, 118}, {194ms, 300, 50}};
  for (const auto& c : cases) {
    SCOPED_TRACE(c.Drawing.count());
    FramePace pace;
    const FramePace::Clock::time_point start;
    pace.Restart(start);
    int frames = 0, pictures = 0;
    double seconds = 0;
    for (auto now = start; now < start + 10s; ++frames) {
      seconds += pace.BeginFrame(now);
      pictures += pace.HasPicture();
      now += 1ms + (pace.HasPicture() ? c.Drawing : 0ms);
      // When the work is done early, the clock moves on to the time that the frames have covered,
      // as if the loop had waited.
      now = std::max(now, start + std::chrono::nanoseconds(std::llround(seconds * 1e9)));
    }
    EXPECT_NEAR(frames, c.Frames, 6);
    EXPECT_NEAR(pictures, c.Pictures, 2);
    EXPECT_NEAR(seconds, 10, 0.25);
  }
}

TEST(FramePaceTest, AScreenOf30PicturesASecondHasTwoFramesForEach) {
  using namespace std::chrono_literals;
  Engine::World world;
  Engine::FramePace pace;
  const Engine::FramePace::Clock::time_point start;
  pace.Restart(start);
  pace.BeginFrame(start);
  for (int picture = 1; picture < 100; ++picture) {
    SCOPED_TRACE(picture);
    // Screens tremble too.
    const auto now = start + 33'333us * picture + 400us * (picture % 3);
    // Both frames begin at the same clock time, as 33.3 ms hold two sixtieths of a second. Only
    // the last one due has the picture.
    for (int dueFrames : {2, 1}) {
      pace.BeginFrame(now);
      EXPECT_EQ(pace.GetDueFrames(), dueFrames);
      EXPECT_EQ(pace.HasPicture(), dueFrames == 1);
    }
  }
}

TEST(FramePaceTest, AllTimeWithoutFramesIsToldOnce) {
  Engine::World world;
  Engine::FramePace pace;
  const Engine::FramePace::Clock::time_point start;
  pace.Restart(start);
  const double frame = pace.BeginFrame(start);
  // BeginFrame has already told its own length, so Restart returns just the rest of the 100
  // seconds. The next Restart counts from this one and returns 1.
  EXPECT_NEAR(frame + pace.Restart(start + std::chrono::seconds(100)), 100, 1e-6);
  EXPECT_NEAR(pace.Restart(start + std::chrono::seconds(101)), 1, 1e-6);
}

}  // namespace
