#pragma once

#include <string>

#include "engine/core/Math.h"

namespace Engine {

// The graphics card, through OpenGL ES 3: with a window that shows what is drawn, or without one, which needs
// no screen at all. While it lives, OpenGL calls of this thread go to it. There is one at a time.
class GraphicsDevice {
 public:
  // Without a window.
  GraphicsDevice();
  // The window has the shape of that size in pixels; it is smaller when the desktop is.
  GraphicsDevice(const std::string& title, Vector2 size);
  ~GraphicsDevice();
  GraphicsDevice(const GraphicsDevice&) = delete;
  GraphicsDevice& operator=(const GraphicsDevice&) = delete;

  bool HasWindow() const { return m_HasWindow; }
  Vector2 GetWindowSize() const;
  // Whether the window has several samples a pixel (multisampling). A software renderer gets none, as they
  // would take two thirds of its time.
  bool HasSamples() const { return m_HasSamples; }
  bool IsFullScreen() const;
  void SetFullScreen(bool isFullScreen);
  // Shows what was drawn into the window since the last call.
  void Present();

 private:
  // Of SDL. Throws when there is no screen for a window.
  void StartVideo();
  void Open(const char* title, int width, int height, uint32_t flags);
  bool TryOpening(const char* title, int width, int height, uint32_t flags, int samples);
  void Close();

  bool m_HasWindow = false, m_HasSamples = false;
  // Where the window was before it filled the display.
  Rect m_WindowedRect;
  bool m_WasMaximized = false;
  // The SDL_Window and SDL_GLContext.
  void* m_Window = nullptr;
  void* m_Context = nullptr;
};

}  // namespace Engine
