/*
 * Checks what WindowManager tells about a window and about the presence of a window manager,
 * against a private Xvfb server. Desktop starts that server, points DISPLAY at it and plays the
 * manager by writing window properties over its own xcb connection, while SDL opens the tested
 * window over another. So a Desktop has to exist before SDL's video is started, and has to outlive
 * it. Each property write waits for an answer of the server, so that the query after it sees the
 * new state.
 */
#include "engine/drawing/WindowManager.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>
#include <xcb/xcb.h>

#include <cstdio>
#include <string>

using namespace Engine;

namespace {

// An X server of its own, with something that writes on windows what a window manager would.
class Desktop {
 public:
  Desktop() {
    // With exec the shell is replaced by the server, so pclose waits for the server itself.
    // -displayfd 1 prints the display number it picked into this pipe, and -terminate ends it when
    // its last client leaves.
    m_Server = popen("exec Xvfb -displayfd 1 -terminate -screen 0 640x480x24 -nolisten tcp 2>/dev/null", "r");
    int number = -1;
    EXPECT_EQ(std::fscanf(m_Server, "%d", &number), 1) << "There is no Xvfb.";
    setenv("DISPLAY", (":" + std::to_string(number)).c_str(), 1);
    m_Connection = xcb_connect(nullptr, nullptr);
    m_Root = xcb_setup_roots_iterator(xcb_get_setup(m_Connection)).data->root;
  }
  ~Desktop() {
    // Disconnecting comes first: the server only ends without clients, and pclose waits for that
    // end.
    xcb_disconnect(m_Connection);
    pclose(m_Server);
    unsetenv("DISPLAY");
  }
  void StartManager() {
    m_Manager = xcb_generate_id(m_Connection);
    xcb_create_window(m_Connection, 0, m_Manager, m_Root, 0, 0, 1, 1, 0, XCB_WINDOW_CLASS_INPUT_ONLY, 0, 0,
                      nullptr);
    // By convention the root names the manager's window and that window names itself, which lets a
    // reader tell a living manager from a leftover mark.
    for (xcb_window_t window : {m_Root, m_Manager})
      Write(window, "_NET_SUPPORTING_WM_CHECK", XCB_ATOM_WINDOW, {m_Manager});
  }
  void EndManager() {
    // Only the window goes. The property on the root still names it afterwards.
    xcb_destroy_window(m_Connection, m_Manager);
    Finish();
  }
  // On all windows.
  void SetFullScreen(bool isFullScreen) {
    // The list holds one state even without full screen, so the property is present in both cases
    // and only its content differs.
    std::vector<uint32_t> states{GetAtom("_NET_WM_STATE_FOCUSED")};
    if (isFullScreen) states.push_back(GetAtom("_NET_WM_STATE_FULLSCREEN"));
    auto* tree = xcb_query_tree_reply(m_Connection, xcb_query_tree(m_Connection, m_Root), nullptr);
    for (int i = 0; i < xcb_query_tree_children_length(tree); ++i)
      Write(xcb_query_tree_children(tree)[i], "_NET_WM_STATE", XCB_ATOM_ATOM, states);
    std::free(tree);
  }

 private:
  uint32_t GetAtom(const std::string& name) {
    auto* reply = xcb_intern_atom_reply(
        m_Connection, xcb_intern_atom(m_Connection, 0, static_cast<uint16_t>(name.size()), name.c_str()),
        nullptr);
    const uint32_t atom = reply->atom;
    std::free(reply);
    return atom;
  }
  void Write(xcb_window_t window, const std::string& name, xcb_atom_t type,
             const std::vector<uint32_t>& values) {
    xcb_change_property(m_Connection, XCB_PROP_MODE_REPLACE, window, GetAtom(name), type, 32,
                        static_cast<uint32_t>(values.size()), values.data());
    Finish();
  }
  // Any answer tells that all before it was done.
  void Finish() { GetAtom("WM_STATE"); }

  std::FILE* m_Server;
  xcb_connection_t* m_Connection;
  xcb_window_t m_Root, m_Manager = XCB_NONE;
};

TEST(WindowManagerTest, TheDesktopMayEndFullScreen) {
  Desktop desktop;
  SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "x11", SDL_HINT_OVERRIDE);
  ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0) << SDL_GetError();
  SDL_Window* window = SDL_CreateWindow("", 20, 30, 200, 100, 0);
  EXPECT_FALSE(WindowManager::IsThere());
  EXPECT_FALSE(WindowManager::IsFullScreen(window));
  EXPECT_EQ(WindowManager::GetRect(window), Rect(20, 30, 200, 100));
  SDL_SetWindowFullscreen(window, SDL_WINDOW_FULLSCREEN_DESKTOP);
  EXPECT_TRUE(WindowManager::IsFullScreen(window)) << "Nobody can end it.";

  desktop.StartManager();
  EXPECT_TRUE(WindowManager::IsThere());
  // SDL was last told to go full screen, so the false of the second round has to come from the
  // property.
  for (bool isFullScreen : {true, false}) {
    desktop.SetFullScreen(isFullScreen);
    EXPECT_EQ(WindowManager::IsFullScreen(window), isFullScreen);
  }
  desktop.EndManager();
  EXPECT_FALSE(WindowManager::IsThere()) << "Its mark on the root window is left.";

  SDL_DestroyWindow(window);
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
  SDL_ResetHint(SDL_HINT_VIDEODRIVER);
}

}  // namespace
