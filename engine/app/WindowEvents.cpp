#include "engine/app/WindowEvents.h"

#include <SDL2/SDL.h>

#include "engine/drawing/DrawingSystem.h"
#include "engine/frame/World.h"
#include "engine/input/InputSystem.h"

namespace Engine {
namespace {

// A finger's place is a share of the window already.
Vector2 GetPosition(const SDL_TouchFingerEvent& finger) {
  return DrawingSystem::Get().WindowToScreen({finger.x, finger.y});
}

Vector2 GetMousePosition(uint32_t windowId, int x, int y) {
  int width = 1, height = 1;
  if (SDL_Window* window = SDL_GetWindowFromID(windowId)) SDL_GetWindowSize(window, &width, &height);
  return DrawingSystem::Get().WindowToScreen({static_cast<float>(x) / static_cast<float>(width),
                                              static_cast<float>(y) / static_cast<float>(height)});
}

void SetSeen(World& world, bool isSeen) {
  world.SetPaused(!isSeen);
  // While a child looks on, the desktop must not blank or lock the screen.
  isSeen ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

void HandleWindowEvent(World& world, const SDL_WindowEvent& event) {
  switch (event.event) {
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_HIDDEN:
      SetSeen(world, false);
      break;
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_MAXIMIZED:
    case SDL_WINDOWEVENT_SHOWN:
      SetSeen(world, true);
      break;
    case SDL_WINDOWEVENT_SIZE_CHANGED:
      DrawingSystem::Get().FitScreenToWindow();
      break;
    case SDL_WINDOWEVENT_FOCUS_LOST:
      // From now on the other window hears when they are let go.
      InputSystem::Get().CancelAll();
      break;
  }
}

void HandleFinger(const SDL_TouchFingerEvent& finger) {
  InputSystem& input = InputSystem::Get();
  const Vector2 position = GetPosition(finger);
  if (finger.touchId == SDL_MOUSE_TOUCHID) {
    input.MouseMove(position);
    if (finger.type != SDL_FINGERMOTION) input.MouseButton(finger.type == SDL_FINGERDOWN);
  } else if (finger.type == SDL_FINGERDOWN) {
    input.FingerDown(finger.fingerId, position);
  } else if (finger.type == SDL_FINGERMOTION) {
    input.FingerMove(finger.fingerId, position);
  } else {
    input.FingerUp(finger.fingerId, position);
  }
}

void HandleEvent(World& world, const SDL_Event& event) {
  InputSystem& input = InputSystem::Get();
  switch (event.type) {
    case SDL_QUIT:
      world.RequestQuit();
      break;
    case SDL_WINDOWEVENT:
      HandleWindowEvent(world, event.window);
      break;
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
      HandleFinger(event.tfinger);
      break;
    case SDL_MOUSEMOTION:
      input.MouseMove(GetMousePosition(event.motion.windowID, event.motion.x, event.motion.y));
      break;
    case SDL_KEYDOWN:
      if (!event.key.repeat && (event.key.keysym.sym == SDLK_ESCAPE || event.key.keysym.sym == SDLK_AC_BACK))
        input.BackKey();
      if (!event.key.repeat && event.key.keysym.sym == SDLK_F11)
        DrawingSystem::Get().SetFullScreen(!DrawingSystem::Get().IsFullScreen());
      break;
  }
}

}  // namespace

WindowEvents::WindowEvents() {
  // Fingers do not play the mouse. The left button comes as a finger of SDL_MOUSE_TOUCHID, since SDL drops
  // the button event of a press when it missed the release before: one outside of the window, after that had
  // lost the focus.
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "1");
  // A press that brings the window back is a press too.
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
}

void WindowEvents::Handle(World& world, int dueFrames) {
  InputSystem::Get().SetDueFrames(dueFrames);
  SDL_Event event;
  // Not forever, as a signal may end the app.
  if (world.IsPaused() && SDL_WaitEventTimeout(&event, 100)) HandleEvent(world, event);
  while (SDL_PollEvent(&event)) HandleEvent(world, event);
  // Scripted fingers go by the frame.
  InputSystem::Get().SetDueFrames(1);
}

}  // namespace Engine
