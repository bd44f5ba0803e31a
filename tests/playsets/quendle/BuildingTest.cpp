/*
 * Builds small towns of blocks and checks how they are lifted, carried, stacked and dropped. Tests
 * place blocks by column and row, move numbered fingers between grip points, and ask where a block
 * is: on a cell, in the air or gone. Blocks that stand on a lifted one ride along as one pile, and
 * each pile in the air is a child of World/Air. One column or row is 0.36 units in the view and
 * the ground lies at -2, which explains most of the numbers here.
 */
#include "tests/playsets/quendle/TownFixture.h"

using namespace Engine;
using namespace Quendle;

namespace {

struct BuildingTest : Quendle::Testing::TownFixture {
  void BuildTower(const std::string& more = "") {
    BuildTown(BlockAt("Low", 0, 0) + BlockAt("Middle", 0, 3, "window") + BlockAt("Attic", 0, 6) + more);
  }
  std::string WhereTowerIs() { return WhereIs("Low") + WhereIs("Middle") + WhereIs("Attic"); }
  size_t CountPiles() { return At("World/Air").GetChildCount(); }
  // Rounds the view's position to the nearest cell and back again. Only a block that has snapped
  // comes out where it was; it may still be held.
  bool IsOnCell(const char* block) {
    const Vector2 view = ViewOf(block), cell = TownGrid().GridPosition(TownGrid().GridCoordinate(view));
    return (view - cell).Length() < 0.002f;
  }
};

}  // namespace

TEST_F(BuildingTest, ABlockThatIsLetGoLandsOnWhatIsBelowOrIsGone) {
  // The house stands at column 6, so a block at column 5 overlaps it and lands on its roof in row
  // 3. Dropped at (6, 2.2) it sits 0.8 rows inside the house and is lifted to the roof, but at (5,
  // 0) it is too deep and is gone. In the same way -0.9 is near enough to the ground and -3 is
  // not.
  struct {
    float X, Y;
    const char* Where;
  } const cases[] = {{-4, 0, "(-4, 0)"},  {-4, 9, "(-4, 0)"}, {-4, -0.9f, "(-4, 0)"}, {5, 8, "(5, 3)"},
                     {6, 2.2f, "(6, 3)"}, {5, 0, "gone"},     {-4, -3, "gone"}};
  for (const auto& drop : cases) {
    BuildTown(BlockAt("Block", -9, 0) + BlockAt("House", 6, 0));
    Lift(0, Grip(-9, 0), Grip(-9, 9));
    // Too fast to snap on the way.
    Move(0, Grip(drop.X, drop.Y));
    RunFrames(20);
    Up(0, Grip(drop.X, drop.Y));
    Wait(1.5f);
    EXPECT_EQ(WhereIs("Block"), drop.Where) << drop.X << ", " << drop.Y;
    EXPECT_EQ(CountPiles(), 0u);
    // Clears the town for the next case, and the extra frame lets the removal take effect before
    // anything is built.
    Destroy(&At());
    RunFrames();
  }
}

TEST_F(BuildingTest, APileThatIsFlickedUpLandsHoweverFastItFalls) {
  // Nine throws, from 1.5 to 3.5 in exact quarters. A longer way in the same time throws the pile
  // harder, so it also comes down faster and could skip past its landing place.
  for (float way = 1.5f; way < 3.75f; way += 0.25f) {
    BuildTower();
    Lift(0, Grip(0, 0), Grip(-4, 3));
    // At once, so that it still rises when it is let go.
    const Vector2 end = Grip(-4, 3) + Vector2(0, way);
    Move(0, end);
    Up(0, end);
    Wait(5);
    EXPECT_EQ(WhereTowerIs(), "(-4, 0)(-4, 3)(-4, 6)") << way;
    Destroy(&At());
    RunFrames();
  }
}

TEST_F(BuildingTest, AHeldBlockSnapsOnlyWhileItIsSlow) {
  BuildTown(BlockAt("Block", -10, 0));
  Lift(0, Grip(-10, 0), Grip(-7.7f, 0.2f));
  Wait(1);
  EXPECT_EQ(WhereIs("Block"), "air");
  EXPECT_TRUE(IsOnCell("Block"));
  Move(0, Grip(-4, 0.2f));
  EXPECT_FALSE(IsOnCell("Block"));
}

TEST_F(BuildingTest, ABlockThatComesUpFromTheBarStaysOnTheCellThatItCatches) {
  BuildTown(BlockAt("Block", -10, 0));
  Lift(0, Grip(-10, 0), Grip(-6.7f, -4));
  // Creeps up by 0.05 rows until the block snaps. If it has not done so by row 0 the loop ends,
  // and the checks below fail. They go on for another quarter of a row, in which the block may not
  // let go again.
  float y = -4;
  while (y < 0 && !IsOnCell("Block")) Move(0, Grip(-6.7f, y += 0.05f));
  for (int frame = 0; frame < 5; ++frame) {
    EXPECT_TRUE(IsOnCell("Block")) << frame;
    Move(0, Grip(-6.7f, y += 0.05f));
  }
}

TEST_F(BuildingTest, ABlockFollowsItsFingerAlongTheGroundWhileAnotherIsHeldInTheSky) {
  BuildTown(BlockAt("Kite", -9, 0) + BlockAt("Sledge", -4, 0));
  Lift(0, Grip(-9, 0), Grip(-9, 12));
  Lift(1, Grip(-4, 0), Grip(2, 0));
  // Column 2 times 0.36; column 8 below gives 2.88.
  EXPECT_NEAR(ViewOf("Sledge").X, 0.72f, 0.01f);
  Up(0, Grip(-9, 12));
  Slide(1, Grip(2, 0), Grip(8, 0));
  EXPECT_NEAR(ViewOf("Sledge").X, 2.88f, 0.01f);
}

TEST_F(BuildingTest, AFingerTakesWhatIsDrawnInFront) {
  BuildTower(BlockAt("House", 6, 0));
  // So low that the middle of the pile covers the house.
  Lift(0, Grip(0, 0), Grip(6, -3));
  // The pile hangs three rows below the ground, which puts its middle block in row 0, just where
  // the house is.
  EXPECT_NEAR(ViewOf("Middle").Y, -2, 0.2f);
  Lift(1, Grip(6, 1), Grip(-6, 6));
  EXPECT_EQ(WhereIs("House"), "(6, 0)");
  // The second finger got the middle block with the attic on it, and the lowest one stays with the
  // first finger.
  EXPECT_EQ(CountPiles(), 2u);
}

TEST_F(BuildingTest, RidersComeAlongAndStillAnswerOnce) {
  BuildTower();
  // Each carry starts at the bottom block and goes three columns further. After three changes of
  // pile, the window must not have signed up more than once for a tap.
  for (float x : {0.0f, 3.0f, 6.0f}) Carry(Grip(x, 0), Grip(x + 3, 6));
  EXPECT_EQ(WhereTowerIs(), "(9, 0)(9, 3)(9, 6)");
  Tap(Grip(9, 4));
  EXPECT_EQ(CountSounds("window"), 1);
  Wait(1);

  // Gripped by its middle block, the tower splits and the lowest block stays behind.
  Lift(0, Grip(9, 3), Grip(-3, 3));
  EXPECT_EQ(WhereTowerIs(), "(9, 0)airair");
  EXPECT_EQ(CountPiles(), 1u);
  EXPECT_EQ(CountSounds("block-lift"), 0);
}

TEST_F(BuildingTest, APileLandsOnlyWhereItsRidersFitToo) {
  BuildTower(BlockAt("Pillar", -9, 0) + BlockAt("Beam", -9, 3, "plank"));
  // The lowest block would fit beside the pillar, but the plank on top of the pillar reaches into
  // the way of the one above it. One rider without room is enough to lose the whole pile.
  Carry(Grip(0, 0), Grip(-6, 0));
  Wait(1);
  EXPECT_EQ(WhereTowerIs(), "gonegonegone");
  // Their cells are free again, and nothing stumbles over them.
  Carry(Grip(-9, 0), Grip(0, 6));
  EXPECT_EQ(WhereIs("Beam"), "(0, 3)");
}

TEST_F(BuildingTest, ASecondFingerPullsARiderOffACarriedPile) {
  BuildTower();
  Lift(0, Grip(0, 0), Grip(-6, 3));
  // Taken from the view, as the block is in the air and on no known cell. 0.54 is one and a half
  // columns, half the width of a block that is three wide.
  const Vector2 grip = ViewOf("Middle") + Vector2(0.54f, 0.1f);
  Lift(1, grip, Grip(6, 3));
  EXPECT_EQ(CountPiles(), 2u);
  Up(0, Grip(-6, 3));
  Up(1, Grip(6, 3));
  Wait(1);
  EXPECT_EQ(WhereTowerIs(), "(-6, 0)(6, 0)(6, 3)");
}

TEST_F(BuildingTest, ShortDragsDoNotAddUp) {
  BuildTower();
  for (int i = 0; i < 3; ++i) {
    // Each drag is too short to lift the block, but three of them make 1.2 columns. The distance
    // must start from zero at each touch.
    Lift(0, Grip(0, 0), Grip(0.4f, 0));
    EXPECT_EQ(WhereIs("Low"), "(0, 0)");
    Up(0, Grip(0.4f, 0));
  }
}

TEST_F(BuildingTest, APileBouncesAsOneBodyWhenItIsTouchedCaughtOrLands) {
  BuildTower();
  // Stretching keeps the area, so width times height stays 1. The attic stands six rows, or 2.16
  // units, above the lowest block, and that gap must grow by the same factor: at a scale of 1.05
  // it is 2.268. Blocks that bounced each for themselves would keep the gap at 2.16.
  auto expectOneBody = [&](bool isStretched) {
    const Vector2 scale = ScaleOf("Attic");
    EXPECT_GT(isStretched ? scale.Y - 1 : 1 - scale.Y, 0.02f);
    EXPECT_NEAR(scale.X * scale.Y, 1, 1e-4);
    EXPECT_NEAR(ViewOf("Attic").Y - ViewOf("Low").Y, 2.16f * scale.Y, 1e-3);
  };
  Down(0, Grip(0, 0));
  RunFrames(2);
  expectOneBody(true);

  Slide(0, Grip(0, 0), Grip(0, 5));
  Wait(1);
  Up(0, Grip(0, 5));
  RunFrames(2);
  Down(0, Grip(0, 6));
  RunFrames(2);
  expectOneBody(true);

  Up(0, Grip(0, 6));
  RunUntil([&] { return WhereIs("Low") != "air"; });
  RunFrames(2);
  expectOneBody(false);
  EXPECT_EQ(CountSounds("block-land"), 1);
  Wait(1.5f);
  EXPECT_NEAR(ScaleOf("Attic").Y, 1, 1e-3);
  // The helpers of the scale groups have gone: what is left are the rows.
  EXPECT_EQ(TownGrid().GetSceneObject().GetChildCount(), 30u);
}

TEST_F(BuildingTest, LowerRowsAndRoofsAreDrawnInFront) {
  BuildTower(BlockAt("Roof", 0, 9, "roof") + BlockAt("High", 0, 15));
  auto rank = [](const char* name) { return Find(name)->GetGriddable().GetLayer().GetRank(); };
  EXPECT_GT(rank("Middle"), rank("Attic"));
  EXPECT_GT(rank("Low"), rank("Middle"));
  EXPECT_GT(rank("Roof"), rank("Low"));
  EXPECT_EQ(Find("High")->GetSceneObject().GetParent(), &TownGrid().GetSceneObject());
}

TEST_F(BuildingTest, TheViewFollowsABlockOnlyWhileItIsHeld) {
  BuildTown(BlockAt("Block", 0, 0));
  // The world moves instead of the camera, so a view that goes right makes this negative.
  auto pan = [&] { return At("World").GetTransform().GetPosition().X; };
  Lift(0, Grip(0, 0), Grip(14, 2));
  Wait(1);
  EXPECT_LT(pan(), -1);
  Up(0, Grip(14, 2));
  Wait(2);
  const float rest = pan();
  Wait(1);
  EXPECT_NEAR(pan(), rest, 1e-3);
  EXPECT_NE(WhereIs("Block"), "gone");
}

TEST_F(BuildingTest, ABlockThatIsHeldAtTheEdgeStaysUnderItsFingerWhileTheViewScrolls) {
  for (float edge : {-15.0f, 15.0f}) {
    BuildTown(BlockAt("Block", 0, 0));
    Lift(0, Grip(0, 0), Grip(edge, 0));
    // Measured while the block is held at the edge. The world moves by more than 2 units
    // afterwards, and the block must make up for it in each frame.
    const float pan = At("World").GetTransform().GetPosition().X, x = ViewOf("Block").X;
    for (int frame = 0; frame < 60; ++frame) {
      RunFrames();
      EXPECT_NEAR(ViewOf("Block").X, x, 0.1f) << edge << ", " << frame;
    }
    EXPECT_GT(std::abs(At("World").GetTransform().GetPosition().X - pan), 2);
    Up(0, Grip(edge, 0));
    Destroy(&At());
    RunFrames();
  }
}

TEST_F(BuildingTest, NothingFallsWhileTheTownIsPaused) {
  BuildTown(BlockAt("Block", 0, 0));
  Lift(0, Grip(0, 0), Grip(0, 6));
  Get<Quendle::Core::TownSceneController>().SetPaused(true);
  Up(0, Grip(0, 6));
  Wait(1);
  EXPECT_EQ(WhereIs("Block"), "air");
  Get<Quendle::Core::TownSceneController>().SetPaused(false);
  Wait(1);
  EXPECT_EQ(WhereIs("Block"), "(0, 0)");
}

TEST_F(BuildingTest, AViewGoesToTheModelThatItIsGiven) {
  BuildTown(BlockAt("Block", 3, 0));
  BlockViewController& view = Find("Block")->GetViewController();
  auto& drag = Find("Block")->GetSceneObject().FindChild("DragModel")->AddComponent<DragModel>();
  drag.GetMoveable()->SetPosition({-1, 2});
  // The view follows whichever model it is handed, and must not hold on to the drag model when the
  // grid model comes back.
  view.UpdatePosition(drag);
  EXPECT_THAT(ViewOf("Block"), KippoPlayset::Testing::IsAt(-1, 2));
  view.UpdatePosition(Find("Block")->GetGriddable().GetGridModel());
  EXPECT_THAT(ViewOf("Block"), KippoPlayset::Testing::IsAt(1.08f, -2));
}

TEST_F(BuildingTest, PartsAnswerMessagesOnceHoweverOftenTheBlockWasEnabled) {
  BuildTown(BlockAt("Lamp", 0, 0, "round-window") + BlockAt("Door", 3, 0, "door"));
  Block &lamp = *Find("Lamp"), &door = *Find("Door");
  // If enabling signed the lamp up a second time, one tap would switch the light twice and seem to
  // do nothing.
  lamp.GetSceneObject().SetActive(false);
  lamp.GetSceneObject().SetActive(true);
  for (bool isOn : {true, false}) {
    Tap(Grip(0, 1));
    EXPECT_EQ(FindSceneObject("Light") != nullptr, isOn);
  }
  // The leaf is there only while the door is shut. A citizen who moves in opens it, and it stays
  // open when they leave, until it is closed.
  for (auto [step, isShut] : {std::pair{&Block::Open, false},
                              {&Block::Close, true},
                              {&Block::AddCitizen, false},
                              {&Block::RemoveCitizen, false},
                              {&Block::Close, true}}) {
    (door.*step)();
    EXPECT_EQ(FindSceneObject("Leaf") != nullptr, isShut);
  }
}

TEST_F(BuildingTest, ASpringyPartSwaysWhenItsPileIsCarriedAndComesToRest) {
  BuildTown(BlockAt("Wall", 0, 0) + BlockAt("Aerial", 0, 3, "aerial"));
  // DeltaAngle wraps round, so a lean of 359 degrees reads as -1 and can be compared with 0.
  auto lean = [] { return DeltaAngle(0, FindSceneObject("Mast")->GetTransform().GetLocalAngle()); };
  Lift(0, Grip(0, 0), Grip(0, 4));
  // Four columns in a single move give the mast the jerk that makes it lean.
  Move(0, Grip(4, 4));
  RunFrames();
  EXPECT_GT(lean(), 5);
  Up(0, Grip(4, 4));
  Wait(4);
  EXPECT_NEAR(lean(), 0, 0.5f);
}
