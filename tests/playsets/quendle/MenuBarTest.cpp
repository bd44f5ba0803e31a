/*
 * Checks the bar from which blocks are pulled: how it rises and fills, scrolls by pages, and hands
 * out its items. BuildBar sets up five pages with one slot each, and WaitForBar has to follow
 * before fingers touch the bar, since it starts far below the screen. Slots are then found by
 * where they stand, and the scroll is read from the local x of the pages.
 */
#include "tests/playsets/quendle/TownFixture.h"

using namespace Engine;
using namespace Quendle;

namespace {

struct MenuBarTest : Quendle::Testing::TownFixture {
  using Bar = Quendle::MenuBar::MenuBar;
  static constexpr float PageWidth = 4.5f;
  static constexpr Vector2 Middle{0, -3.06f};

  // Five pages of one slot each.
  void BuildBar(const std::string& blocks = BlockAt("Wall", 0, 0)) {
    std::string pages;
    for (int i = 0; i < 5; ++i) pages += Page(Slot(blocks));
    BuildTown("", pages);
  }
  void WaitForBar() {
    RunUntil([&] { return !Get<Bar>("MenuBar").IsAppearing(); });
    Wait(1);
  }
  Quendle::MenuBar::MenuBarItemDispenser& SlotAt(float x) {
    // Compares world positions, so the answer changes as the bar scrolls. While pages are between
    // their resting places no slot may match, and the call throws.
    for (auto* slot : Get<Bar>("MenuBar").GetDispensers())
      if (std::abs(slot->GetTransform().GetPosition().X - x) < 0.01f) return *slot;
    throw std::runtime_error("No slot is there.");
  }
  float GetScroll() { return At("MenuBar/Pages").GetTransform().GetLocalPosition().X; }
};

}  // namespace

TEST_F(MenuBarTest, ATemplateIsValidAtItsIntervals) {
  // The digits are the checks that pass. Interval 3 from 2 gives 2, 5, 8; interval 0 passes once,
  // at its start; -1 passes from the start on. With interval 2, UnlockCount 5 leaves only 6 and 8
  // of the even checks.
  for (auto [fields, passes] : {std::pair{"", "12345678"},
                                {"Interval: 3, IntervalStart: 2", "258"},
                                {"Interval: 0, IntervalStart: 4", "4"},
                                {"Interval: -1, IntervalStart: 6", "678"},
                                {"Interval: 2, UnlockCount: 5", "68"}}) {
    Build(std::string("Components: {Quendle.MenuBar.MenuBarItem: {") + fields + "}}");
    std::string passed;
    for (int check = 1; check <= 8; ++check)
      if (Get<Quendle::MenuBar::MenuBarItem>().IsValid(check)) passed += std::to_string(check);
    EXPECT_EQ(passed, passes) << fields;
  }
}

TEST_F(MenuBarTest, RisesAndFillsFromTheLeft) {
  BuildBar();
  EXPECT_LT(At("MenuBar").GetTransform().GetPosition().Y, -15);
  Wait(1);
  RunUntil([&] { return SlotAt(-PageWidth).GetActiveItem(); });
  EXPECT_FALSE(SlotAt(0).GetActiveItem());
  RunUntil([&] { return SlotAt(0).GetActiveItem(); });
  EXPECT_FALSE(SlotAt(PageWidth).GetActiveItem());
  WaitForBar();
  EXPECT_FLOAT_EQ(At("MenuBar").GetTransform().GetPosition().Y, Middle.Y);
}

TEST_F(MenuBarTest, SnapsToPagesAndComesRound) {
  BuildBar();
  WaitForBar();
  const float start = GetScroll();
  const auto* first = &SlotAt(0);
  // A drag of 0.4 pages falls back to where it was, one of 0.6 goes on to the next full page. Five
  // such drags come round to the first slot, though the scroll value itself keeps growing and is
  // not wrapped.
  Carry(Middle, Middle + Vector2(0.4f * PageWidth, 0));
  EXPECT_NEAR(GetScroll(), start, 0.01f);
  for (int page = 1; page <= 5; ++page) {
    Carry(Middle, Middle - Vector2(0.6f * PageWidth, 0));
    EXPECT_NEAR(GetScroll(), start - PageWidth * static_cast<float>(page), 0.01f);
  }
  EXPECT_EQ(&SlotAt(0), first);
}

TEST_F(MenuBarTest, TwoFingersScrollByTheSumOfTheirWays) {
  BuildBar();
  WaitForBar();
  const float start = GetScroll();
  const Vector2 left = Middle - Vector2(PageWidth, 0);
  Down(1, left);
  Lift(0, Middle, Middle + Vector2(0.5f, 0));
  Slide(1, left, left + Vector2(1, 0));
  // Both fingers are still down, so the bar has not snapped to a page and shows the plain sum, 0.5
  // + 1.
  Wait(0.5f);
  EXPECT_NEAR(GetScroll(), start + 1.5f, 0.01f);
}

TEST_F(MenuBarTest, AnItemStretchesUntilItIsPulledOutAndTheNextKindFollows) {
  BuildBar(BlockAt("Wall", 0, 0) + BlockAt("Window", 0, 0, "window"));
  WaitForBar();
  Block& block = *As<Block>(SlotAt(0).GetActiveItem());
  auto height = [&] { return block.GetViewController().GetScalable()->GetCurrent().Y; };
  const float rest = height(), scroll = GetScroll();
  Down(0, Middle);
  // Upward the item grows by half the finger's way, 0.2 giving 0.1. Downward it shrinks by only a
  // tenth, 0.2 giving 0.02.
  Move(0, Middle + Vector2(0, 0.2f));
  EXPECT_NEAR(height() - rest, 0.1f, 0.005f);
  Move(0, Middle - Vector2(0, 0.2f));
  EXPECT_NEAR(height() - rest, -0.02f, 0.005f);

  // At 0.4 above the middle the item comes loose: the slot is empty at once and the block is back
  // at its natural height of 1. From here the finger carries the block and must no longer scroll
  // the bar.
  Move(0, Middle + Vector2(0, 0.4f));
  EXPECT_FALSE(SlotAt(0).GetActiveItem());
  EXPECT_EQ(height(), 1);
  Slide(0, Middle + Vector2(0, 0.4f), {3, 0});
  EXPECT_EQ(GetScroll(), scroll);
  Up(0, {3, 0});
  Wait(1);
  EXPECT_EQ(block.GetGriddable().GetGridController(), &TownGrid());
  EXPECT_NE(As<Block>(SlotAt(0).GetActiveItem())->GetName(), block.GetName());
}

TEST_F(MenuBarTest, ASlotWithoutAValidTemplateStaysEmpty) {
  BuildBar(
      "{Template: templates/quendle/blocks/roof.yaml, Components: {Quendle.MenuBar.MenuBarItem: "
      "{UnlockCount: 1}}}");
  WaitForBar();
  // A tap must not bring forth an item either, as the only template is still locked.
  Tap(Middle);
  EXPECT_FALSE(SlotAt(0).GetActiveItem());
}
