/*
 * Puts hand-made SDL events into the real SDL queue, lets WindowEvents::Handle pass them on to the
 * World, and checks what Input or the World then reports. SDL's video part is started once for the
 * whole suite, while each test has its own World and WindowEvents.
 */
#include "engine/app/WindowEvents.h"

#include <SDL2/SDL.h>
#include <gmock/gmock.h>

#include "engine/frame/World.h"
#include "engine/input/Input.h"

using namespace Engine;

namespace {

struct WindowEventsTest : testing::Test {
  World world;
  WindowEvents events;

  static void SetUpTestSuite() {
    // SDL picks the driver when video starts, so the hint has to come first. The override priority
    // makes it win over an environment variable, and "offscreen" needs no display.
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    SDL_InitSubSystem(SDL_INIT_VIDEO);
  }
  static void TearDownTestSuite() { SDL_QuitSubSystem(SDL_INIT_VIDEO); }

  static void Push(SDL_Event event) { SDL_PushEvent(&event); }
  void Frame() {
    // Events are handled before the frame runs, so that this very frame sees them.
    events.Handle(world, 1);
    world.RunFrame(1.0 / 60);
  }
};

TEST_F(WindowEventsTest, FingersComeFromTheTopLeftAndMakeNoMouse) {
  SDL_Event event{};
  event.tfinger = {SDL_FINGERDOWN, 0, 1, 77, 0.25f, 0.25f, 0, 0, 1, 0};
  Push(event);
  Frame();
  ASSERT_EQ(Input::GetFingers().size(), 1u);
  // SDL counts Y from the top, Input from the bottom: 0.25 * 1920 = 480 and (1 - 0.25) * 1200 =
  // 900.
  EXPECT_EQ(Input::GetFingers()[0].Position, Vector2(480, 900));
  EXPECT_FALSE(Input::IsMouseHeld());
  // SDL_Event is a union whose members all start with the type, so this turns the same event into
  // a release and keeps finger and position.
  event.type = SDL_FINGERUP;
  Push(event);
  Frame();
  EXPECT_EQ(Input::GetFingers()[0].Phase, FingerPhase::Ended);
}

TEST_F(WindowEventsTest, TheMouseIsNoFingerAndIsCancelledWithTheFocus) {
  SDL_Event press{}, loss{};
  // SDL gives this touch identifier to touches that it makes from the mouse. They must count as
  // the mouse and not as a finger.
  press.tfinger = {SDL_FINGERDOWN, 0, SDL_MOUSE_TOUCHID, 0, 0.25f, 0.25f, 0, 0, 1, 0};
  loss.type = SDL_WINDOWEVENT;
  loss.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
  // The second press comes without a release before.
  for (int i = 0; i < 2; ++i) {
    Push(press);
    Frame();
    EXPECT_TRUE(Input::IsMousePressed());
    EXPECT_EQ(Input::GetMousePosition(), Vector2(480, 900));
    EXPECT_TRUE(Input::GetFingers().empty());
    Push(loss);
    Frame();
    EXPECT_TRUE(Input::IsMouseCancelled());
  }
}

TEST_F(WindowEventsTest, EscapeIsTheBackKey) {
  SDL_Event event{};
  event.type = SDL_KEYDOWN;
  event.key.keysym.sym = SDLK_ESCAPE;
  Push(event);
  Frame();
  EXPECT_TRUE(Input::IsBackPressed());
  // SDL marks the events of a key that is held down this way. They are no new press.
  event.key.repeat = 1;
  Push(event);
  Frame();
  EXPECT_FALSE(Input::IsBackPressed());
}

TEST_F(WindowEventsTest, AHiddenWindowPausesAndLetsTheScreenSleepAndAClosedOneEnds) {
  SDL_Event event{};
  event.type = SDL_WINDOWEVENT;
  event.window.event = SDL_WINDOWEVENT_MINIMIZED;
  Push(event);
  // No frame runs here: pausing and the screen saver must change within Handle itself.
  events.Handle(world, 1);
  EXPECT_TRUE(world.IsPaused());
  EXPECT_TRUE(SDL_IsScreenSaverEnabled());
  event.window.event = SDL_WINDOWEVENT_RESTORED;
  Push(event);
  events.Handle(world, 1);
  EXPECT_FALSE(world.IsPaused());
  EXPECT_FALSE(SDL_IsScreenSaverEnabled());
  event.type = SDL_QUIT;
  Push(event);
  events.Handle(world, 1);
  EXPECT_TRUE(world.IsQuitRequested());
}

}  // namespace
