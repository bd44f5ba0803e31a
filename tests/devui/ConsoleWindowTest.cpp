/*
 * The console is worked by touches at fixed screen positions, and the tests look at the window's
 * state, the current page, the log and the touches that got through to the app. ShowPage or Show
 * comes first where a page is to be tapped, as positions count only for the layout on screen.
 * Lines are told apart by tapping them, which makes the debug camera look at the line's context. A
 * change to the layout therefore means new positions here.
 */
#include "devui/ConsoleWindow.h"

#include "devui/pages/CrashTest.h"
#include "devui/pages/GroupPage.h"
#include "engine/device/Files.h"
#include "engine/device/Preferences.h"
#include "engine/gui/Gui.h"
#include "engine/ui/EventSystem.h"
#include "tests/devui/ConsoleFixture.h"

using namespace Engine;
using namespace KippoDebug;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

using ConsoleWindowTest = ConsoleFixture;

constexpr Vector2 Corner{30, 30}, PagesButton{150, 25}, FullButton{820, 25}, MinimizeButton{890, 25},
    CloseButton{960, 25}, RemoveButton{430, 25};

TEST_F(ConsoleWindowTest, OpensOnlyAfterAnUnbrokenHoldAndATap) {
  Down(Corner);
  // The corner needs about 20 seconds in one go: two holds of 19 do not add up, and 19 + 1.2 is
  // enough. The app still gets these touches.
  Wait(19);
  Up(Corner);
  RunFrames();
  Down(Corner);
  Wait(19);
  EXPECT_EQ(GetState(), DevUIState::Hidden);
  EXPECT_EQ(app.Touches, 2);
  Wait(1.2f);
  Up(Corner);
  EXPECT_EQ(GetState(), DevUIState::Button);
  Wait(3);
  EXPECT_EQ(GetState(), DevUIState::Hidden);

  Down(Corner);
  // After the first long hold a short one brings the button back. The app sees this hold as its
  // third touch, but not the tap that follows on the button.
  Wait(0.8f);
  Up(Corner);
  Tap(Corner);
  EXPECT_EQ(GetState(), DevUIState::Visible);
  EXPECT_EQ(app.Touches, 3);
}

TEST_F(ConsoleWindowTest, KeepsTouchesFromTheAppWhereItIs) {
  // Compares the count before and after a tap, so earlier touches do not matter.
  auto reachesApp = [&](Vector2 position) {
    const int before = app.Touches;
    Tap(position);
    return app.Touches > before;
  };
  console.Show();
  EXPECT_FALSE(reachesApp({700, 299}));
  EXPECT_TRUE(reachesApp({700, 301}));
  EXPECT_TRUE(EventSystem::Get().IsOverUI(Upward({700, 299})));
  EXPECT_FALSE(EventSystem::Get().IsOverUI(Upward({700, 301})));
  // The end of the list of scales hangs out of the window.
  Tap({260, 65});
  // This position lies below the window's edge at 300, but the open list covers it and takes the
  // tap, which selects a scale of 4.
  EXPECT_FALSE(reachesApp({260, 325}));
  EXPECT_EQ(console.GetScale(), 4);
  console.GetWindow().ScalePopup.SetSelectedIndex(0);

  Tap(FullButton);
  EXPECT_FALSE(reachesApp({700, 590}));
  Tap(MinimizeButton);
  EXPECT_FALSE(reachesApp({700, 20}));
  EXPECT_TRUE(reachesApp({700, 100}));
  Tap(CloseButton);
  EXPECT_TRUE(reachesApp({700, 20}));
  EXPECT_FALSE(EventSystem::Get().IsOverUI(Upward({700, 20})));

  console.GetWindow().IsFullScreen = false;
  console.GetWindow().WindowDockPopup.SetSelectedIndex(static_cast<int>(WindowLocation::Right));
  // Another scale must not change the part of the screen that the window takes: docked to the
  // right, it is still the half that starts at 500.
  console.GetWindow().ScalePopup.SetSelectedIndex(5);
  ShowPage("External");
  EXPECT_EQ(console.GetWindow().GetScreenRect(), (Rect{500, 0, 500, 600}));
}

TEST_F(ConsoleWindowTest, PopupsOpenCloseAndSelect) {
  console.Show();
  Popup &pages = console.GetPagesPopup(), &scales = console.GetWindow().ScalePopup;
  Tap(PagesButton);
  EXPECT_TRUE(pages.IsOpen());
  Tap(PagesButton);
  EXPECT_FALSE(pages.IsOpen());
  Tap({260, 65});
  // Opening one popup closes the other, so the scales opened just before must be shut.
  Tap(PagesButton);
  EXPECT_TRUE(pages.IsOpen() && !scales.IsOpen());
  // The entry lies over a popup of the page, which does not get the tap.
  Tap({260, 125});
  EXPECT_EQ(console.GetCurrentPage()->Name, "Console");
  EXPECT_FALSE(pages.IsOpen() || console.GetWindow().WindowDockPopup.IsOpen());
  Tap(PagesButton);
  // A tap beside the list closes it without selecting anything.
  Tap({700, 500});
  EXPECT_FALSE(pages.IsOpen());
}

TEST_F(ConsoleWindowTest, TheSettingsTakeEffect) {
  console.Show();
  // Dragging the slider to the far left gives its smallest value, 10.
  Drag({600, 100}, {0, 100});
  EXPECT_EQ(console.GetLog().GetMaxConsoleMessages(), 10);
  Tap({310, 195});
  // The rows of the opened list are 32 high, so this is the third one below the button.
  Tap({310, 195 + 3 * 32});
  EXPECT_EQ(console.GetMessageGroups().GetAll()[0].ToastLevel, ConsoleMessageLevel::Errors);
  Tap({950, 215});
  EXPECT_FALSE(Preferences::Has(ConsoleMessageGroups::PrefKey));
}

TEST_F(ConsoleWindowTest, PagesAndClientsGoWithTheirOwnersOrOnRequest) {
  SceneObject& owner = SceneObject::Create("Owner");
  int pageDraws = 0, clientDraws = 0;
  EXPECT_FALSE(DevUI::AddPage("Secret", &owner, [](DevUIPage&) {}, {}, false, false));
  DevUI::AddPage("Owned", &owner, [](DevUIPage&) {});
  DevUI::AddPage("Removed", &console, [&](DevUIPage&) { ++pageDraws; });
  DevUI::AddDebugOnGUI("Client", &owner, [&] { ++clientDraws; })->SetEnabled(true);
  RunFrames(2);
  // An enabled client draws once in a frame, so two frames make two.
  EXPECT_EQ(clientDraws, 2);
  ShowPage("Removed");
  EXPECT_EQ(pageDraws, 3);
  Tap(RemoveButton);
  EXPECT_EQ(console.GetCurrentPage()->Name, "Owned");
  // One that takes itself and others away while it draws.
  const size_t kept = console.GetClients().size();
  // Only Last is enabled, and its callback removes index kept until none is left there: One, Two
  // and then itself, while the console is still drawing it.
  for (const char* name : {"One", "Two", "Last"})
    DevUI::AddDebugOnGUI(name, &console, [&] {
      while (console.GetClients().size() > kept) console.RemoveClient(static_cast<int>(kept));
    })->SetEnabled(std::string_view(name) == "Last");
  RunFrames();
  EXPECT_EQ(console.GetClients().size(), kept);
  EXPECT_THAT(log.Take(),
              ElementsAre("DevUI: Removed Page: Removed [DevUI]", "DevUI: Removed Client: One [DevUI]",
                          "DevUI: Removed Client: Two [DevUI]", "DevUI: Removed Client: Last [DevUI]"));
  // The owner takes its client and its page along. These lines have no context, unlike those for a
  // removal on request.
  Destroy(&owner);
  RunFrames();
  EXPECT_THAT(log.Take(), ElementsAre("DevUI: Removed Client: Client", "DevUI: Removed Page: Owned"));
}

TEST_F(ConsoleWindowTest, AGroupPageSwitchesObjectsAndPointsTheCamera) {
  Build("Children: [{Name: Frog, Position: [3, 2]}, {Name: Gone}]");
  DevUI::AddGroupPage("Pond", {&At("Frog"), &At("Gone")}, DefaultDrawGroupPage);
  // The page was made with this object and must cope with its absence when it is drawn.
  Destroy(&At("Gone"));
  ShowPage("Pond");
  Tap({20, 85});
  EXPECT_FALSE(At("Frog").IsActive());
  EXPECT_FALSE(console.GetComponentInChildren<Camera>());
  // The camera is made at the first tap and needs some time to get in front of the frog. The next
  // tap switches it off but does not destroy it.
  Tap({200, 85});
  Wait(2);
  const Camera& camera = *console.GetComponentInChildren<Camera>();
  EXPECT_LT(Vector3::Distance(camera.GetTransform().GetPosition(), {3, 2, -5}), 0.01f);
  Tap({200, 85});
  EXPECT_FALSE(camera.IsEnabled());
}

TEST_F(ConsoleWindowTest, TheNewestLineStaysInViewUntilTheLinesAreDragged) {
  Build("Children: [{Name: Old}, {Name: New}]");
  auto say = [&](std::string_view who, int count) {
    for (int i = 0; i < count; ++i) Log::Message(&At(who), "line");
  };
  auto tapLastLine = [&] {
    // Clearing the target first makes sure that the name comes from this tap and not from an
    // earlier one.
    console.GetDebugCamera().SetTarget(nullptr);
    Tap({300, 285});
    return console.GetDebugCamera().GetTarget()->GetName();
  };
  say("Old", 499);
  ShowPage("Console");
  // One line more than the 500 that are kept, so the view has to follow the end while the oldest
  // line is dropped.
  say("New", 2);
  EXPECT_EQ(tapLastLine(), "New");
  // Dragging down scrolls back to older lines. From then on a new line must not pull the view to
  // the end, until the button at the right is tapped.
  Drag({300, 150}, {300, 250});
  say("New", 1);
  EXPECT_EQ(tapLastLine(), "Old");
  Tap({970, 65});
  EXPECT_EQ(tapLastLine(), "New");
}

TEST_F(ConsoleWindowTest, ATapHitsItsLineAlsoAfterHigherOnesWereTrimmed) {
  Build("Children: [{Name: Above}, {Name: Last}]");
  ShowPage("Console");
  for (const char* text : {"three\nlines\nhigh", "low"}) {
    // The second round replaces all 500 high lines by low ones, so positions computed from the old
    // heights would lead to a wrong line. The last index, 499, is odd and belongs to Last, the one
    // before it to Above.
    for (int i = 0; i < 500; ++i) Log::Message(&At(i % 2 == 0 ? "Above" : "Last"), text);
    RunFrames(3);
  }
  const float height = Gui::Measure("low", console.GetStyles().GetConsoleMessageStyle(), 900).Y;
  for (const char* name : {"Last", "Above"}) {
    console.GetDebugCamera().SetTarget(nullptr);
    Tap({300, 285 - (std::string_view(name) == "Last" ? 0 : height)});
    EXPECT_EQ(console.GetDebugCamera().GetTarget()->GetName(), name);
  }
}

TEST_F(ConsoleWindowTest, WritingToTheFileAppendsAndAFailureIsNoSuccess) {
  constexpr Vector2 WriteButton{690, 65};
  const std::string path = Folders::GetPersistent() + "/exportedConsole.txt";
  Log::Message(nullptr, "one\ntwo");
  ShowPage("Console");
  Tap(WriteButton);
  // The first write logs its success, so the second one appends the two lines again and that
  // message after them.
  Tap(WriteButton);
  EXPECT_EQ(Files::Read(path), "one\ntwo\none\ntwo\nWrote console log to file " + path + "\n");
  std::filesystem::remove(path);
  // A directory at this path cannot be opened as a file for writing, which forces the failure.
  std::filesystem::create_directory(path);
  Tap(WriteButton);
  EXPECT_THAT(log.Take(), ElementsAre(HasSubstr("Could not write")));
  EXPECT_THAT(GetLines().back(), HasSubstr("Could not write"));
}

TEST_F(ConsoleWindowTest, AToastLeadsToTheLinesAndExpires) {
  // The last argument asks for a toast regardless of the groups; the plain message below gets
  // none.
  console.GetLog().AddToConsole(LogType::Log, "Look here", nullptr, true);
  Log::Message(nullptr, "Not here");
  Tap({500, 388});
  EXPECT_EQ(GetState(), DevUIState::Visible);
  EXPECT_EQ(console.GetCurrentPage()->Name, "Console");
  // The toast is still there after 9 seconds and gone after 10, also with the console open.
  Wait(9);
  EXPECT_EQ(console.GetToasts().GetMessages().size(), 1u);
  Wait(1);
  EXPECT_TRUE(console.GetToasts().GetMessages().empty());
}

TEST_F(ConsoleWindowTest, ToastsAreCutBetweenCharacters) {
  const GuiStyle style;
  EXPECT_EQ(Toasts::Shorten("one", style, 500), "one");
  EXPECT_EQ(Toasts::Shorten("one\ntwo", style, 500), "one...");
  // This letter takes two bytes in UTF-8, so a cut that counted bytes could leave half of one. The
  // dots count towards the width, and at least one letter stays however narrow it is.
  const std::string wide = "ääääääääääääääää";
  EXPECT_EQ(Toasts::Shorten(wide + "\ntwo", style, Gui::Measure(wide, style).X / 2), "äääää...");
  EXPECT_EQ(Toasts::Shorten(wide, style, 1), "ä...");
}

TEST_F(ConsoleWindowTest, EveryCrashButtonThatThrowsIsLoggedAndTheConsoleGoesOn) {
  CrashTest::Create();
  // An item without a name is not added, and a second one with the same name replaces the first.
  // Mine is therefore button 9 and throws.
  CrashTest::AddCrashTestItem("", [] {});
  CrashTest::AddCrashTestItem("Mine", [] {});
  CrashTest::AddCrashTestItem("Mine", [] { throw std::runtime_error("custom"); });
  RunFrames();
  // The buttons are 36 apart and the last one is at 66 + 9 * 36 = 390, below the lower edge of the
  // half window.
  console.GetWindow().IsFullScreen = true;
  ShowPage("Crash Test");
  const std::pair<int, std::string> buttons[] = {
      {0, "application"}, {1, "Missing reference"}, {2, "divide by zero"}, {3, "divide by zero"}, {5, "key1"},
      {6, "10"},          {7, "Missing reference"}, {8, "no such method"}, {9, "custom"}};
  for (const auto& [index, text] : buttons) {
    Tap({150, 66 + 36.0f * static_cast<float>(index)});
    // Polls for up to 1000 * 10 milliseconds, and stops as soon as the log holds something.
    std::vector<std::string> lines;
    // One of them fails on a thread of its own.
    for (int i = 0; i < 1000 && (lines = log.Take()).empty(); ++i)
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
    EXPECT_THAT(lines, ElementsAre(HasSubstr(text))) << "button " << index;
  }
  Tap(CloseButton);
  EXPECT_EQ(GetState(), DevUIState::Hidden);
}

}  // namespace
