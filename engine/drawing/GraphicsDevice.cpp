#include "engine/drawing/GraphicsDevice.h"

#include <GLES3/gl3.h>
// After it, as it takes the types from there.
#include <GLES2/gl2ext.h>
#include <SDL2/SDL.h>
#include <dlfcn.h>
#include <malloc.h>

#include <algorithm>
#include <cstdlib>
#include <stdexcept>
#include <string_view>
#include <utility>

#include "engine/drawing/WindowManager.h"

namespace Engine {
namespace {

SDL_Window* AsWindow(void* window) { return static_cast<SDL_Window*>(window); }

Rect AsRect(const SDL_Rect& rect) {
  return {static_cast<float>(rect.x), static_cast<float>(rect.y), static_cast<float>(rect.w),
          static_cast<float>(rect.h)};
}

// A window's size, made smaller where the display has too little room for it and its frame.
Vector2 MakeFit(Vector2 size, Vector2 display) {
  constexpr float share = 0.92f;
  return size * std::min({1.0f, display.X * share / size.X, display.Y * share / size.Y});
}

bool IsSoftwareRenderer() {
  const auto* text = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  const std::string_view name = text ? text : "";
  return name.find("llvmpipe") != name.npos || name.find("softpipe") != name.npos;
}

// A software renderer allocates and frees megabytes for each picture. If the heap gave them back to the
// system each time, the page faults would take a third of a frame.
void KeepFreedMemory() {
  mallopt(M_MMAP_THRESHOLD, 16 << 20);
  mallopt(M_TRIM_THRESHOLD, 64 << 20);
}

// Without a driver for OpenGL the X server refuses what SDL asks of it, and that would end the process at
// once. While this lives, SDL can go on and say what is missing.
class IgnoredXErrors {
 public:
  IgnoredXErrors() {
    // Only if SDL has loaded it.
    void* library = dlopen("libX11.so.6", RTLD_NOW | RTLD_NOLOAD);
    if (library) m_SetHandler = reinterpret_cast<SetHandler>(dlsym(library, "XSetErrorHandler"));
    if (m_SetHandler) m_Before = m_SetHandler([](void*, void*) { return 0; });
  }
  ~IgnoredXErrors() {
    if (m_SetHandler) m_SetHandler(m_Before);
  }
  IgnoredXErrors(const IgnoredXErrors&) = delete;
  IgnoredXErrors& operator=(const IgnoredXErrors&) = delete;

 private:
  using Handler = int (*)(void* display, void* error);
  using SetHandler = Handler (*)(Handler);
  SetHandler m_SetHandler = nullptr;
  Handler m_Before = nullptr;
};

}  // namespace

GraphicsDevice::GraphicsDevice() {
  StartVideo();
  Open("", 16, 16, 0);
}

GraphicsDevice::GraphicsDevice(const std::string& title, Vector2 size) : m_HasWindow(true) {
  // The desktop lists who keeps it awake.
  SDL_SetHint(SDL_HINT_APP_NAME, title.c_str());
  StartVideo();
  SDL_Rect desktop;
  if (SDL_GetDisplayUsableBounds(0, &desktop) == 0) size = MakeFit(size, AsRect(desktop).Size());
  Open(title.c_str(), static_cast<int>(size.X), static_cast<int>(size.Y),
       SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  SDL_SetWindowMinimumSize(AsWindow(m_Window), 320, 200);
  SDL_ShowWindow(AsWindow(m_Window));
}

void GraphicsDevice::StartVideo() {
  // Who needs no window needs no screen. If somebody uses SDL's video part already, its driver will do.
  const bool isOffscreen = !m_HasWindow && !SDL_WasInit(SDL_INIT_VIDEO);
  if (isOffscreen) SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
  const int result = SDL_InitSubSystem(SDL_INIT_VIDEO);
  if (isOffscreen) SDL_ResetHint(SDL_HINT_VIDEODRIVER);
  if (result != 0) throw std::runtime_error(std::string("Cannot open the screen: ") + SDL_GetError());
  // Without a desktop SDL takes the driver that shows nothing, which is right only for those who ask for it.
  if (m_HasWindow && std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen" &&
      !SDL_getenv("SDL_VIDEODRIVER")) {
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    throw std::runtime_error(
        "There is no desktop here. If you sit at one, please start the app again without root (su, sudo).");
  }
}

bool GraphicsDevice::TryOpening(const char* title, int width, int height, uint32_t flags, int samples) {
  Close();
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  // Nothing needs a depth buffer or a stencil. Without them, Mesa's software renderer leaves out what large
  // opaque shapes hide.
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
  SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, samples > 0);
  SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, samples);
  m_Window = SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                              flags | SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN);
  if (m_Window) m_Context = SDL_GL_CreateContext(AsWindow(m_Window));
  return m_Context;
}

void GraphicsDevice::Close() {
  if (m_Context) SDL_GL_DeleteContext(std::exchange(m_Context, nullptr));
  if (m_Window) SDL_DestroyWindow(AsWindow(std::exchange(m_Window, nullptr)));
}

void GraphicsDevice::Open(const char* title, int width, int height, uint32_t flags) {
  const IgnoredXErrors ignored;
  if (!TryOpening(title, width, height, flags, 0) && m_HasWindow) {
    // Many an old card has only OpenGL ES 2. Mesa draws without it when this is set before SDL loads it anew.
    // The window opens before there are other threads, which might be reading the environment.
    Close();
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    setenv("LIBGL_ALWAYS_SOFTWARE", "1", true);
    StartVideo();
    TryOpening(title, width, height, flags, 0);
  }
  // Only an open window tells who draws into it. Not every graphics card has samples to offer.
  if (m_Context && m_HasWindow && !IsSoftwareRenderer()) {
    m_HasSamples = TryOpening(title, width, height, flags, 4);
    if (!m_HasSamples) TryOpening(title, width, height, flags, 0);
  }
  if (!m_Context) {
    const std::string error = SDL_GetError();
    Close();
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    throw std::runtime_error(
        "This computer cannot draw the app. Please install the system's updates and the package "
        "libgl1-mesa-dri, restart the computer and try again. (" +
        error + ")");
  }
  // Some drivers give a window that stores sRGB, and OpenGL ES would then brighten all colours once more.
  if (SDL_GL_ExtensionSupported("GL_EXT_sRGB_write_control")) glDisable(GL_FRAMEBUFFER_SRGB_EXT);
  if (m_HasWindow) SDL_GL_SetSwapInterval(1);
  if (m_HasWindow && IsSoftwareRenderer()) KeepFreedMemory();
#ifdef __SANITIZE_ADDRESS__
  // Mesa keeps some memory for good. It would read as leaked if the driver that knows of it were unloaded.
  SDL_InitSubSystem(SDL_INIT_VIDEO);
  SDL_GL_LoadLibrary(nullptr);
#endif
}

GraphicsDevice::~GraphicsDevice() {
  Close();
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

Vector2 GraphicsDevice::GetWindowSize() const {
  int width, height;
  SDL_GL_GetDrawableSize(AsWindow(m_Window), &width, &height);
  return {static_cast<float>(width), static_cast<float>(height)};
}

bool GraphicsDevice::IsFullScreen() const { return WindowManager::IsFullScreen(AsWindow(m_Window)); }

void GraphicsDevice::SetFullScreen(bool isFullScreen) {
  if (isFullScreen == IsFullScreen()) return;
  SDL_Window* window = AsWindow(m_Window);
  auto place = [&](const Rect& rect) {
    SDL_SetWindowPosition(window, static_cast<int>(rect.X), static_cast<int>(rect.Y));
    SDL_SetWindowSize(window, static_cast<int>(rect.Width), static_cast<int>(rect.Height));
  };
  const Rect before = WindowManager::GetRect(window);
  // Also before it is set: SDL does not know when the desktop has ended it.
  SDL_SetWindowFullscreen(window, 0);
  if (isFullScreen) {
    m_WindowedRect = before;
    // SDL forgets this on the way.
    m_WasMaximized = SDL_GetWindowFlags(window) & SDL_WINDOW_MAXIMIZED;
    SDL_Rect display;
    if (!WindowManager::IsThere() && SDL_GetDisplayBounds(SDL_GetWindowDisplayIndex(window), &display) == 0)
      place(AsRect(display));
    SDL_SetWindowFullscreen(window, SDL_WINDOW_FULLSCREEN_DESKTOP);
  } else if (m_WasMaximized) {
    SDL_MaximizeWindow(window);
  } else if (!before.Contains(m_WindowedRect.Center())) {
    // The display on which it was has gone.
    const Vector2 size = MakeFit(m_WindowedRect.Size(), before.Size()), corner = before.Center() - size / 2;
    place({corner.X, corner.Y, size.X, size.Y});
  } else if (!WindowManager::IsThere()) {
    place(m_WindowedRect);
  }
}

void GraphicsDevice::Present() { SDL_GL_SwapWindow(AsWindow(m_Window)); }

}  // namespace Engine
