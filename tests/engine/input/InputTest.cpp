/*
 * Checks how events that arrive between frames are handed out as the fingers and the mouse of each
 * frame. Tests feed events straight into InputSystem; NextFingers and NextMouse then run one frame
 * and put what Input shows into a short text. Events are not merged into a final state: a touch or
 * click that is over before a frame ran is still shown, spread over several frames. So each call
 * of a helper moves the queue on, and the order of the expectations matters.
 */
#include <gmock/gmock.h>

#include "engine/core/Format.h"
#include "engine/frame/World.h"
#include "engine/input/InputSystem.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

struct InputTest : testing::Test {
  World world;
  InputSystem& input = InputSystem::Get();

  // The fingers of the next frame: "0 Began 5,6".
  std::vector<std::string> NextFingers() {
    world.RunFrame(1.0 / 60);
    // Indexed by the value of the phase, so the order here has to match that of FingerPhase.
    constexpr const char* names[] = {"Began", "Moved", "Stationary", "Ended", "Cancelled"};
    std::vector<std::string> texts;
    for (const Finger& finger : Input::GetFingers())
      texts.push_back(Format("{0} {1} {2},{3}", finger.Identifier, names[static_cast<int>(finger.Phase)],
                             finger.Position.X, finger.Position.Y));
    return texts;
  }
  // The mouse in the next frame: "pressed 5", "held 5", "cancelled 5" or "free 5".
  std::string NextMouse() {
    world.RunFrame(1.0 / 60);
    return Format("{0} {1}",
                  Input::IsMousePressed()     ? "pressed"
                  : Input::IsMouseHeld()      ? "held"
                  : Input::IsMouseCancelled() ? "cancelled"
                                              : "free",
                  Input::GetMousePosition().X);
  }
};

TEST_F(InputTest, AFingerBeginsWhereItWentDownAndFollowsItsMoves) {
  input.FingerDown(77, {1, 2});
  // The move comes before any frame, yet the finger must first appear where it went down. The move
  // is shown one frame later.
  input.FingerMove(77, {3, 4});
  EXPECT_THAT(NextFingers(), ElementsAre("0 Began 1,2"));
  EXPECT_THAT(NextFingers(), ElementsAre("0 Moved 3,4"));
  EXPECT_THAT(NextFingers(), ElementsAre("0 Stationary 3,4"));
  input.FingerCancel(77);
  // The touch is over with the cancel, so this move is dropped and the last position stays 3,4.
  input.FingerMove(77, {5, 5});
  EXPECT_THAT(NextFingers(), ElementsAre("0 Cancelled 3,4"));
  EXPECT_THAT(NextFingers(), ElementsAre());
}

TEST_F(InputTest, TapsBetweenTwoFramesFollowEachOther) {
  // Some systems give each touch a key of its own.
  for (int64_t key : {5, 4}) {
    // Keys 5 and 4 give the positions 1 and 2, which tells the two taps apart in the texts.
    const auto x = static_cast<float>(6 - key);
    input.FingerDown(key, {x, 0});
    input.FingerUp(key, {x, 9});
  }
  input.FingerDown(5, {3, 0});
  EXPECT_THAT(NextFingers(), ElementsAre("0 Began 1,0"));
  EXPECT_THAT(NextFingers(), ElementsAre("0 Ended 1,9", "1 Began 2,0"));
  // An identifier rests for one frame, so that nobody takes the next finger for the last one.
  EXPECT_THAT(NextFingers(), ElementsAre("1 Ended 2,9", "2 Began 3,0"));
  input.FingerDown(6, {4, 0});
  // Identifier 0 ended two frames ago and has rested, so it is given out again.
  EXPECT_THAT(NextFingers(), ElementsAre("2 Stationary 3,0", "0 Began 4,0"));
  // A second going down without an up in between: the first touch is over.
  input.FingerDown(6, {5, 0});
  EXPECT_THAT(NextFingers(), ElementsAre("2 Stationary 3,0", "0 Cancelled 4,0", "1 Began 5,0"));
}

TEST_F(InputTest, WaysDuringALatePictureAreSpreadOverItsFrames) {
  input.FingerDown(1, {0, 0});
  input.MouseMove({0, 0});
  input.MouseButton(true);
  world.RunFrame(0.01);
  auto moveTo = [&](float x, bool isLetGo) {
    // Says over how many frames the following moves are to be spread: a way of 300 over 3 frames
    // is shown as 100, 200 and 300.
    input.SetDueFrames(3);
    input.FingerMove(1, {x, 0});
    input.MouseMove({x, 0});
    if (isLetGo) {
      input.FingerUp(1, {x, 0});
      input.MouseButton(false);
    }
  };
  // Finger and mouse were sent the same way, so in each frame they have to agree on the position,
  // and on being down until the finger has ended.
  auto nextX = [&] {
    const std::vector<std::string> fingers = NextFingers();
    EXPECT_EQ(Input::GetMousePosition(), Input::GetFingers()[0].Position);
    EXPECT_EQ(Input::IsMouseHeld(), Input::GetFingers()[0].Phase != FingerPhase::Ended);
    return fingers[0];
  };
  moveTo(300, false);
  for (const char* finger : {"0 Moved 100,0", "0 Moved 200,0", "0 Moved 300,0", "0 Stationary 300,0"})
    EXPECT_EQ(nextX(), finger);
  moveTo(600, false);
  for (const char* finger : {"0 Moved 400,0", "0 Moved 500,0", "0 Moved 600,0"}) EXPECT_EQ(nextX(), finger);
  // It was let go early in that time, and as fast as before.
  moveTo(750, true);
  // The last ways went 100 a frame. At that speed the 150 from 600 to 750 take one full frame and
  // a half, so the end comes in the second frame and not in the third.
  for (const char* finger : {"0 Moved 700,0", "0 Ended 750,0"}) EXPECT_EQ(nextX(), finger);
}

TEST_F(InputTest, ATapDuringALatePictureEndsAtOnceThoughTheFingerTrembles) {
  // Five frames are due, but a way of 4 is too short to be spread: the tap begins in one frame and
  // ends in the next.
  input.SetDueFrames(5);
  input.FingerDown(1, {100, 100});
  input.FingerMove(1, {103, 100});
  input.FingerUp(1, {104, 100});
  EXPECT_THAT(NextFingers(), ElementsAre("0 Began 100,100"));
  EXPECT_THAT(NextFingers(), ElementsAre("0 Ended 104,100"));
}

TEST_F(InputTest, ClicksBetweenTwoFramesFollowEachOther) {
  for (float x : {1.0f, 2.0f}) {
    input.MouseMove({x, 0});
    input.MouseButton(true);
    input.MouseMove({x + 0.5f, 0});
    input.MouseButton(false);
  }
  input.MouseMove({9, 0});
  // Each press and each release gets a frame of its own, with the position the mouse had then. The
  // move to 9 follows when all clicks are done.
  for (const char* state : {"pressed 1", "free 1.5", "pressed 2", "free 2.5", "free 9"})
    EXPECT_EQ(NextMouse(), state);
  input.MouseButton(true);
  EXPECT_EQ(NextMouse(), "pressed 9");
  EXPECT_EQ(NextMouse(), "held 9");
  // The mouse is not reported as a finger.
  EXPECT_THAT(NextFingers(), ElementsAre());
}

TEST_F(InputTest, WhatIsCancelledWasNotLetGoAndTheNextPressCounts) {
  input.FingerDown(1, {1, 1});
  input.MouseMove({5, 5});
  input.MouseButton(true);
  world.RunFrame(0.01);
  input.CancelAll();
  EXPECT_EQ(NextMouse(), "cancelled 5");
  EXPECT_EQ(Input::GetFingers()[0].Phase, FingerPhase::Cancelled);
  EXPECT_EQ(NextMouse(), "free 5");
  input.FingerUp(1, {1, 1});
  // This release belongs to the press that was cancelled. It must not count against the new press
  // that follows it before the next frame.
  input.MouseButton(false);
  input.MouseButton(true);
  EXPECT_EQ(NextMouse(), "pressed 5");
  // One that no frame has seen yet never was.
  input.MouseButton(false);
  EXPECT_EQ(NextMouse(), "free 5");
  input.MouseButton(true);
  // No frame has shown this press, so there is nothing to report as cancelled.
  input.CancelAll();
  EXPECT_EQ(NextMouse(), "free 5");
}

TEST_F(InputTest, PausingTakesFingersAndButtonsAway) {
  input.FingerDown(1, {1, 1});
  input.MouseButton(true);
  world.RunFrame(0.01);
  // Neither this finger nor the back key has been seen by a frame when the pause begins, so both
  // vanish without a trace. Finger 1 was seen and has to be reported as cancelled.
  input.FingerDown(2, {2, 2});
  input.BackKey();
  world.SetPaused(true);
  input.FingerUp(1, {1, 1});
  input.MouseButton(false);
  world.SetPaused(false);
  EXPECT_THAT(NextFingers(), ElementsAre("0 Cancelled 1,1"));
  EXPECT_FALSE(Input::IsMouseHeld());
  EXPECT_FALSE(Input::IsBackPressed());
  input.BackKey();
  world.RunFrame(0.01);
  EXPECT_TRUE(Input::IsBackPressed());
  world.RunFrame(0.01);
  // A press of the back key lasts for a single frame.
  EXPECT_FALSE(Input::IsBackPressed());
}

}  // namespace
