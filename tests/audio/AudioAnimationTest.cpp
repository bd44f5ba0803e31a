/*
 * Checks that an animation hands out its sounds by frame, in the order they were set, and keeps
 * its numbers within limits.
 */
#include "audio/AudioAnimation.h"

#include <gmock/gmock.h>

using namespace KippoAudio;

namespace {

TEST(AudioAnimationTest, EachFrameHasItsSoundsInOrder) {
  AudioAnimation animation;
  auto namesAt = [&](int frame) {
    std::string names;
    for (const AudioAnimationElement& element : animation.ElementsAt(frame)) names += element.GUID;
    return names;
  };
  EXPECT_EQ(namesAt(0), "");
  animation.SetFrameCount(3);
  animation.SetElements(
      {{nullptr, 2, "a"}, {nullptr, 0, "b"}, {nullptr, 2, "c"}, {nullptr, 3, "d"}, {nullptr, -1, "e"}});
  EXPECT_EQ(namesAt(0) + "," + namesAt(1) + "," + namesAt(2), "b,,ac");
  EXPECT_EQ(namesAt(3) + namesAt(-1), "");
  // Elements outside the frame count are kept, not dropped, so "d" at frame 3 appears once there
  // are four frames.
  animation.SetFrameCount(4);
  EXPECT_EQ(namesAt(3), "d");

  animation.SetFrameCount(0);
  EXPECT_EQ(animation.GetFrameCount(), 1);
  animation.SetFramesPerSecond(120);
  EXPECT_EQ(animation.GetFramesPerSecond(), 60);
  animation.SetFramesPerSecond(0);
  EXPECT_EQ(animation.GetFramesPerSecond(), 1);
}

}  // namespace
