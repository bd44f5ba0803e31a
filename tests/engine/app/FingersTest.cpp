// The fingers that play the app without a child: scripts and the monkey.
#include <gmock/gmock.h>

#include "engine/app/CommandLine.h"
#include "engine/app/TouchScript.h"
#include "engine/app/play/Monkey.h"
#include "engine/core/Format.h"
#include "engine/frame/World.h"
#include "engine/input/Input.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

struct FingersTest : testing::Test {
  World world;

  // "0 began 960,600; ..." for what the next frame sees.
  std::string Frame() {
    // The frame has to run before the fingers are read, since it is the frame that takes in what a
    // script or the monkey has just played.
    world.RunFrame(1.0 / 60);
    // The phase is used as an index, so these words must keep the order of the values of
    // FingerPhase.
    constexpr const char* phases[] = {"began", "moved", "stays", "ended", "cancelled"};
    std::string text;
    for (const Finger& finger : Input::GetFingers())
      text += Format("{0}{1} {2} {3:0},{4:0}", text.empty() ? "" : "; ", finger.Identifier,
                     phases[static_cast<int>(finger.Phase)], finger.Position.X, finger.Position.Y);
    return text;
  }
};

TEST_F(FingersTest, AScriptPlaysEachLineInItsFrame) {
  // A line holds frame, finger, action, X and Y. The blank line, the extra spaces and the "\r" are
  // there to be skipped. Finger 7 starts in frame 3 although its lines follow one for frame 5:
  // only the lines of the same finger must be in order.
  TouchScript script = TouchScript::Parse(
      "# One finger drags, another taps.\n"
      "2 0 down 0.5 0.5\n"
      "3 0 move 0.25 0.5\r\n"
      "5 0 up 0.25 0.5\n"
      "\n"
      "  3  7  down  1  0\n"
      "3 7 up 1 0\n");
  std::vector<std::string> seen;
  for (uint64_t frame = 1; frame <= 6; ++frame) {
    script.Play(frame);
    seen.push_back(Frame());
  }
  // Finger 7 goes down and up in frame 3, but shows as "began" in frame 3 and as "ended" in frame
  // 4, so that even the shortest tap is seen. It is reported with the identifier 1. The screen is
  // 1920 by 1200, so 0.25 0.5 becomes 480,600.
  EXPECT_THAT(seen, ElementsAre("", "0 began 960,600", "0 moved 480,600; 1 began 1920,0",
                                "0 stays 480,600; 1 ended 1920,0", "0 ended 480,600", ""));
}

TEST_F(FingersTest, AScriptWithAMistakeNamesTheLine) {
  for (auto [text, problem] : {
           std::pair{"1 0 down 0.5", "line 1: \"\" is no Y from 0 to 1"},
           {"1 0 down 0.5 0.5\n2 0 drag 0.5 0.5", "line 2: \"drag\" is none of down, move, up"},
           {"0 0 down 0.5 0.5", "line 1: \"0\" is no frame from 1 to 1000000000"},
           {"1 0 down 0.5 500", "line 1: \"500\" is no Y from 0 to 1"},
           {"1 0 down 0.5 nan", "line 1: \"nan\" is no Y from 0 to 1"},
           {"1 0 down 0.5 0.5 9", "line 1: \"9\" is too much"},
           {"#\n\n1 0 move 0.5 0.5", "line 3: finger 0 is not down"},
           {"1 0 down 0.5 0.5\n3 0 down 0.5 0.5", "line 2: finger 0 is down already"},
           {"5 0 down 0.5 0.5\n3 0 up 0.5 0.5", "line 2: finger 0 goes back to frame 3"},
       }) {
    try {
      TouchScript::Parse(text);
      ADD_FAILURE() << text;
    } catch (const UsageError& error) {
      EXPECT_STREQ(error.what(), problem);
    }
  }
}

TEST_F(FingersTest, TheMonkeyUsesFiveFingersAndRepeatsItself) {
  // Shared by all three runs. The final check for exactly 5 shows that the limit is reached and
  // never passed.
  size_t most = 0;
  auto play = [&](uint64_t seed) {
    Monkey monkey(seed);
    std::vector<std::string> seen;
    for (int frame = 0; frame < 1000; ++frame) {
      monkey.Play();
      seen.push_back(Frame());
      most = std::max(most, Input::GetFingers().size());
    }
    world.SetPaused(true);  // Takes the fingers away.
    world.SetPaused(false);
    // The text of these two frames is dropped, so that the remains of this run's fingers cannot
    // get into the first strings of the next run and spoil the comparison.
    Frame();
    Frame();
    return seen;
  };
  auto first = play(1);
  EXPECT_EQ(play(1), first);
  EXPECT_NE(play(2), first);
  EXPECT_EQ(most, 5u);
}

}  // namespace
