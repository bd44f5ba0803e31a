/*
 * Starts the console over an app that counts the touches reaching it, so that tests can tell who
 * got a touch. The helpers run frames before they return, since the console takes in lines and
 * redraws its pages frame by frame.
 */
#pragma once

#include "devui/DevUI.h"
#include "tests/support/GuiFixture.h"
#include "touch/TouchDispatcher.h"

namespace KippoDebug {

// A started console, and an app behind it that takes every touch. The window is the screen's upper half.
struct ConsoleFixture : Engine::Testing::GuiFixture {
  struct App final : Engine::Referable, KippoTouch::ISingleTouchObserver {
    // The raised count is never zero here, so it converts to true and the app claims the touch.
    bool OnTouchBegan(KippoTouch::Touch&) override { return ++Touches; }
    void OnTouchMoved(KippoTouch::Touch&) override {}
    void OnTouchEnded(KippoTouch::Touch&) override {}
    void OnTouchCancelled(KippoTouch::Touch&) override {}
    int Touches = 0;
  };

  ConsoleFixture() {
    KippoTouch::TouchDispatcher::GetInstance()->Add(&app, 0, true);
    RunFrames();
  }

  // The console's lines, after a frame.
  std::vector<std::string> GetLines() {
    RunFrames();
    std::vector<std::string> lines;
    for (const ConsoleMessage& line : console.GetLog().GetConsoleMessages()) lines.push_back(line.Message);
    return lines;
  }
  void ShowPage(std::string_view name) {
    console.Show();
    const auto& pages = console.GetPages();
    const auto page = std::ranges::find_if(pages, [&](const auto& one) { return one->Name == name; });
    // A failed ASSERT leaves this function only; the test that called it goes on with the old
    // page.
    ASSERT_NE(page, pages.end()) << "there is no page \"" << name << '"';
    console.GetPagesPopup().SetSelectedIndex(static_cast<int>(page - pages.begin()));
    RunFrames(3);
  }
  DevUIState GetState() { return console.GetWindow().GetState(); }

  App app;
  DevUI& console = *DevUI::GetInstance();
};

}  // namespace KippoDebug
