/*
 * Checks the layout, input and drawing of the gui with callbacks added to Gui::OnDraw. The
 * callbacks describe their controls anew in each frame and capture the test's variables by
 * reference, so a test changes a variable, feeds input and runs frames, then compares what the
 * callbacks wrote back. Rectangles count downwards from the top.
 */
#include "engine/gui/Gui.h"

#include "engine/drawing/DrawingSystem.h"
#include "engine/drawing/textures/Texture.h"
#include "tests/support/GuiFixture.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

using GuiTest = Testing::GuiFixture;

TEST_F(GuiTest, RowsShareOutWhatIsLeftAndShrinkWhenItDoesNotDo) {
  float width = 500;
  Rect middle, last;
  Gui::OnDraw().Add([&] {
    Gui::Area area(this, {100, 50, width, 300});
    Gui::Stretch();
    Gui::Row row;
    Gui::Stretch();
    middle = Gui::Reserve({100, 20});
    Gui::Stretch();
    last = Gui::Reserve({100, 40});
  });
  RunFrames(2);
  // The area is 500 wide and the two pieces take 200, so each stretch gets 150: 100 + 150 = 250
  // for the first, 250 + 100 + 150 = 500 for the second. The row is 40 high and pushed down to
  // 350, and the lower piece is centred in it.
  EXPECT_EQ(middle, (Rect{250, 320, 100, 20}));
  EXPECT_EQ(last, (Rect{500, 310, 100, 40}));
  width = 100;
  RunFrames();
  // 200 are asked for and 100 are there, so both pieces shrink to 50 and no stretch is left.
  EXPECT_EQ(last, (Rect{150, 310, 50, 40}));
}

TEST_F(GuiTest, OnlyTheForemostButtonAnswersAndOnlyToAWholeTapOrClick) {
  std::vector<std::string> pressed;
  bool isShown = false;
  Gui::OnDraw().Add([&] {
    if (!isShown) return;
    // All sizes below count double on the screen: the front button covers 0 to 100 and the
    // disabled one 100 to 200.
    Gui::Scale scale(2);
    {
      Gui::Area back(&pressed, {0, 0, 200, 100});
      if (Gui::Button({0, 0, 200, 100}, "same##%s")) pressed.push_back("back");
    }
    // It covers all, but takes the pointer only where it shows something.
    Gui::Area front(&isShown, {0, 0, 500, 300});
    if (Gui::Button({0, 0, 50, 50}, "same##%s")) pressed.push_back("front");
    Gui::Enabled enabled(false);
    if (Gui::Button({50, 0, 50, 50}, "off")) pressed.push_back("off");
  });
  // Four touches that must press nothing: one begun before the buttons were shown, one that left
  // its button, one on the disabled button, which still hides the one behind it, and one that was
  // cancelled.
  Down({50, 50});
  isShown = true;
  RunFrames(3);
  Up({50, 50});
  Drag({50, 50}, {300, 150});
  Tap({150, 50});
  Down({50, 50});
  InputSystem::Get().FingerCancel(1);
  RunFrames(3);
  EXPECT_THAT(pressed, ElementsAre());

  Tap({50, 50});
  InputSystem::Get().MouseMove(Upward({300, 150}));
  // Pressed and let go before a frame has run, which still has to count as a click.
  InputSystem::Get().MouseButton(true);
  InputSystem::Get().MouseButton(false);
  RunFrames(3);
  EXPECT_THAT(pressed, ElementsAre("front", "back"));
}

TEST_F(GuiTest, ADragScrollsInsteadOfPressingAndStopsAtTheEnd) {
  Vector2 position;
  int pressed = -1;
  Gui::OnDraw().Add([&] {
    Gui::Area area(this, {0, 0, 300, 200});
    Gui::ScrollView view(position);
    for (int i = 0; i < 10; ++i)
      if (Gui::Button(Gui::Reserve({200, 50}), "")) pressed = i;
  });
  Drag({100, 175}, {100, 75});
  EXPECT_EQ(position, Vector2(0, 100));
  EXPECT_EQ(pressed, -1);
  // The view is scrolled by 100, so 25 on the screen is 125 in the content, which is button 2 with
  // buttons 50 high.
  Tap({100, 25});
  // Scrolled out of view.
  Tap({100, 225});
  EXPECT_EQ(pressed, 2);
  // Ten buttons of 50 are 500 high in a view of 200, so 300 is the furthest position, however long
  // the drags.
  for (int i = 0; i < 3; ++i) Drag({100, 175}, {100, 25});
  EXPECT_EQ(position, Vector2(0, 300));
}

TEST_F(GuiTest, AWindowIsDraggedExceptByItsControls) {
  Rect rect{100, 100, 200, 30};
  float value = 0;
  Gui::OnDraw().Add([&] {
    Gui::Window window(this, rect, "Title", Gui::GetSkin().Window);
    value = Gui::Slider(value, 0, 10);
  });
  Drag({150, 140}, {400, 140});
  // The drag ends beyond the slider, whose value stops at its maximum.
  EXPECT_EQ(value, 10);
  Drag({200, 110}, {300, 210});
  // Moved by the second drag only: the first one, on the slider, must not count. The height has
  // grown from 30 to hold the content.
  EXPECT_EQ(rect, (Rect{200, 200, 200, 60}));
}

TEST_F(GuiTest, AnExceptionInNestedAreasLeavesTheRestToBeDrawnIntoPictures) {
  Vector2 position;
  Gui::OnDraw().Add([&] {
    Gui::Scale scale(3);
    Gui::Tint tint({0, 0, 0, 0});
    Gui::Area outer(&position.X, {0, 0, 100, 100});
    Gui::ScrollView view(position);
    Gui::Area inner(&position.Y, {0, 0, 100, 100});
    Gui::Row row;
    // Leaves with six scopes open. Each has to undo itself, or the scale and the invisible tint
    // would reach the next callback.
    throw std::runtime_error("broken");
  });
  Gui::OnDraw().Add([&] { Gui::Area area(this, {0, 0, 100, 100}, {.Background{1, 0, 0}}); });
  RunFrames();
  std::vector<Color32> pixels;
  DrawingSystem::Get().RequestScreenshot([&](const Texture& picture) { pixels = picture.GetPixels(); });
  RunFrames();
  EXPECT_THAT(log.Take(), ElementsAre("broken", "broken"));
  // The index is row * 1000 + column. Column 50 of row 550 lies in the red area; column 150 and
  // row 450 lie outside, and would be red if the scale of 3 had stayed in force.
  EXPECT_EQ(pixels.at(550 * 1000 + 50), Color32(255, 0, 0));
  EXPECT_EQ(pixels.at(550 * 1000 + 150), Color32(0, 0, 0));
  EXPECT_EQ(pixels.at(450 * 1000 + 50), Color32(0, 0, 0));
}

}  // namespace
