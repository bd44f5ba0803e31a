/*
 * Answers whether a window manager runs and how a window stands on the desktop, by asking the X
 * server over a short-lived xcb connection. Under other video drivers the answers come from SDL
 * alone. IsFullScreen relies on IsThere, since only a running manager keeps the states that it
 * reads.
 */
#include "engine/drawing/WindowManager.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_syswm.h>
#include <xcb/xcb.h>

#include <algorithm>
#include <cstdlib>
#include <string_view>
#include <vector>

namespace Engine::WindowManager {
namespace {

// Asks the X server what window managers write down on windows (EWMH).
class Server {
 public:
  // xcb_connect never returns null: a failed connection is an object too, which remembers its
  // error and must still be disconnected.
  Server() : m_Connection(xcb_connect(nullptr, nullptr)) {}
  ~Server() { xcb_disconnect(m_Connection); }
  Server(const Server&) = delete;
  Server& operator=(const Server&) = delete;

  xcb_window_t GetRoot() const {
    // Without a connection there is no root, which IsThere takes as no manager.
    if (xcb_connection_has_error(m_Connection)) return XCB_NONE;
    return xcb_setup_roots_iterator(xcb_get_setup(m_Connection)).data->root;
  }
  xcb_atom_t GetAtom(std::string_view name) const {
    const auto request = xcb_intern_atom(m_Connection, 0, static_cast<uint16_t>(name.size()), name.data());
    auto* atom = xcb_intern_atom_reply(m_Connection, request, nullptr);
    const xcb_atom_t value = atom ? atom->atom : xcb_atom_t(XCB_ATOM_NONE);
    std::free(atom);
    return value;
  }
  std::vector<uint32_t> GetProperty(xcb_window_t window, std::string_view name) const {
    // Reads at most 100 units of 32 bits. A window that is gone gives no reply and a missing
    // property has format 0, so both end as an empty list.
    const auto request =
        xcb_get_property(m_Connection, 0, window, GetAtom(name), XCB_GET_PROPERTY_TYPE_ANY, 0, 100);
    auto* property = xcb_get_property_reply(m_Connection, request, nullptr);
    std::vector<uint32_t> values;
    if (property && property->format == 32) {
      const auto* first = static_cast<const uint32_t*>(xcb_get_property_value(property));
      values.assign(first, first + property->value_len);
    }
    std::free(property);
    return values;
  }
  // Leaves x and y alone when there is no such window.
  void FindCorner(xcb_window_t window, int& x, int& y) const {
    const auto request = xcb_translate_coordinates(m_Connection, window, GetRoot(), 0, 0);
    auto* corner = xcb_translate_coordinates_reply(m_Connection, request, nullptr);
    if (corner) {
      x = corner->dst_x;
      y = corner->dst_y;
    }
    std::free(corner);
  }

 private:
  xcb_connection_t* m_Connection;
};

bool HasServer() { return std::string_view(SDL_GetCurrentVideoDriver()) == "x11"; }

xcb_window_t AsServerWindow(SDL_Window* window) {
  SDL_SysWMinfo info;
  // SDL fills the structure only if it finds a fitting version in it, so this must come first.
  SDL_VERSION(&info.version);
  return SDL_GetWindowWMInfo(window, &info) ? static_cast<xcb_window_t>(info.info.x11.window) : XCB_NONE;
}

}  // namespace

bool IsThere() {
  if (!HasServer()) return true;
  // The root window names a window of the manager, which bears the same mark. The first mark may outlive the
  // manager, the second cannot.
  const Server server;
  xcb_window_t window = server.GetRoot();
  for (int i = 0; i < 2 && window != XCB_NONE; ++i) {
    // If the root names window 7, the second round asks 7 itself; if that is gone, the list is
    // empty and the answer is no.
    const std::vector<uint32_t> mark = server.GetProperty(window, "_NET_SUPPORTING_WM_CHECK");
    window = mark.empty() ? XCB_NONE : mark[0];
  }
  return window != XCB_NONE;
}

bool IsFullScreen(SDL_Window* window) {
  if (!(SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN)) return false;
  // Without a manager nobody keeps the state property, so SDL's flag has to do.
  if (!HasServer() || !IsThere()) return true;
  const Server server;
  const std::vector<uint32_t> states = server.GetProperty(AsServerWindow(window), "_NET_WM_STATE");
  return std::ranges::count(states, server.GetAtom("_NET_WM_STATE_FULLSCREEN")) > 0;
}

Rect GetRect(SDL_Window* window) {
  int x, y, width, height;
  SDL_GetWindowPosition(window, &x, &y);
  SDL_GetWindowSize(window, &width, &height);
  // If the lookup fails, x and y keep what SDL said.
  if (HasServer()) Server().FindCorner(AsServerWindow(window), x, y);
  return {static_cast<float>(x), static_cast<float>(y), static_cast<float>(width),
          static_cast<float>(height)};
}

}  // namespace Engine::WindowManager
