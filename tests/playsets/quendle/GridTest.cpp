/*
 * Checks the cell arithmetic of the grid and its rules for where a piece may stand, what rests on
 * what and what a removal leaves behind. Most of it runs on a built town whose pieces are found by
 * name; a spare piece called Probe, parked far to the left, is used to ask about other places
 * without being moved there. One test compares the cell data of the block templates with their
 * drawn meshes.
 */
#include <filesystem>

#include "engine/drawing/Mesh.h"
#include "engine/drawing/Renderer.h"
#include "tests/playsets/quendle/TownFixture.h"

using namespace Engine;
using namespace Quendle;
using namespace Quendle::Grids;

using GridTest = Quendle::Testing::TownFixture;

TEST_F(GridTest, RoundsHalfCellsToTheEvenOne) {
  // With cells of 0.36, 0.18 is 0.5 cells and goes to 0, while 0.54 is 1.5 cells and goes to 2.
  // Plain rounding away from zero would give 1 for the first.
  for (auto [x, cell] : {std::pair{0.17f, 0}, {0.18f, 0}, {0.19f, 1}, {0.54f, 2}, {-0.18f, 0}, {-0.54f, -2}})
    EXPECT_EQ(Grid::GetCoordinateForLocalPosition({x, x}), (Coordinate{cell, cell})) << x;
}

TEST_F(GridTest, ACopyHasWhatIsLeftInTheOrderOfInsertion) {
  GridDataBool cells;
  // Cell 2 is set twice but keeps its first place in the order. Cell 0 holds false and still
  // counts as a key, since a stored false is not the same as no value.
  for (int x : {2, 0, 1, 2}) cells.SetValueAt({x, 0}, x != 0);
  cells.RemoveValueAt({1, 0});
  const GridDataBool copy = cells;
  EXPECT_THAT(copy.GetKeys(), testing::ElementsAre(Coordinate{2, 0}, Coordinate{0, 0}));
  EXPECT_TRUE(copy.GetValueAt({2, 0}));
  EXPECT_FALSE(copy.GetValueAt({0, 0}));
}

TEST_F(GridTest, APieceStandsWhereItFitsAndOneCellIsCarried) {
  BuildTown(BlockAt("Wall", 0, 0) + BlockAt("Spire", 10, 0, "spire") + BlockAt("Probe", -20, 0));
  struct {
    int X, Y;
    bool IsSupported, Fits;
  } const cases[] = {{3, 0, true, true},   {2, 0, true, false}, {2, 3, true, true},   {-2, 3, true, true},
                     {3, 3, false, true},  {0, 4, false, true}, {0, 2, false, false}, {11, 4, true, true},
                     {12, 4, false, true}, {5, -1, false, true}};
  // Wall covers columns and rows 0 to 2. At (2, 3) the probe rests on column 2 alone, which is
  // enough; at (3, 3) nothing is below it. At (5, -1) it fits but has no support, so the two
  // answers are independent. The 20 added to X makes up for the probe's place at -20: a test of
  // column 3 is an offset of 23 cells.
  for (const auto& cell : cases) {
    const Vector2 offset = Grid::CellLocalPosition({cell.X + 20, cell.Y});
    EXPECT_EQ(TownGrid().Supports(*Find("Probe"), offset), cell.IsSupported) << cell.X << ", " << cell.Y;
    EXPECT_EQ(TownGrid().Fits(*Find("Probe"), offset), cell.Fits) << cell.X << ", " << cell.Y;
  }
}

TEST_F(GridTest, AnswersForSingleCells) {
  BuildTown(BlockAt("Wall", 0, 0) + BlockAt("Probe", -20, 0));
  GridController& grid = TownGrid();
  struct {
    Coordinate Cell;
    bool IsEmpty, IsAvailable, Fits;
  } const cases[] = {{{0, 0}, false, false, false},
                     {{1, 2}, false, false, false},
                     {{-1, 0}, true, true, false},
                     {{3, 0}, true, true, true}};
  for (const auto& c : cases) {
    EXPECT_EQ(grid.IsCoordinateEmpty(c.Cell), c.IsEmpty) << c.Cell.ToString();
    EXPECT_EQ(grid.IsCoordinateAvailable(c.Cell), c.IsAvailable) << c.Cell.ToString();
    EXPECT_EQ(grid.Fits(*Find("Probe"), c.Cell), c.Fits) << c.Cell.ToString();
    EXPECT_EQ(!grid.GriddableAt(grid.GridPosition(c.Cell)), c.IsEmpty);
  }
  EXPECT_EQ(grid.GriddableToLocalCoordinate(*Find("Probe"), {1, 2}), (Coordinate{-19, 2}));
  EXPECT_FALSE(grid.IsCoordinateSupported({5, 9}));
  // A supportive cell carries the one above it: marking row 8 supports row 9.
  grid.MarkSupportive({5, 8});
  EXPECT_TRUE(grid.IsCoordinateSupported({5, 9}));

  // Another grid with a piece on its cell (1, 0), seen from cells of the town.
  GridController& pile = SceneObject::Create("Pile").AddComponent<GridController>();
  IGriddable& probe = *Find("Probe");
  grid.Remove(probe);
  // The probe leaves the town's grid before it joins the pile's, and gets its position before Add
  // so that it is entered at cell (1, 0). Seen from town cell 2 it then begins in column 3 and
  // clears the wall; from cell 1 it begins in column 2 and hits it.
  probe.GetGriddable().GetGridModel().SetPosition(pile.GridPosition(Coordinate{1, 0}));
  pile.Add(probe);
  BuildingSpot& spot = *FindComponent<BuildingSpot>();
  EXPECT_TRUE(spot.FitsGrid(Coordinate{2, 0}, pile));
  EXPECT_FALSE(spot.FitsGrid(Coordinate{1, 0}, pile));
}

TEST_F(GridTest, WhateverRestsOnABlockIsSeenToTouchIt) {
  std::string town;
  std::vector<std::string> kinds;
  // Kinds are read from the folder, so a new template is tested without a change here. The path is
  // relative and needs the right working directory.
  for (const auto& file : std::filesystem::directory_iterator("content/templates/quendle/blocks")) {
    kinds.push_back(file.path().stem().string());
    town += BlockAt(kinds.back(), 7 * static_cast<int>(kinds.size()), 0, kinds.back());
  }
  BuildTown(town);
  for (const std::string& kind : kinds) {
    const Block& block = *Find(kind);
    GridModel& model = block.GetGriddable().GetGridModel();
    auto isDrawnAt = [&](Vector2 position) {
      const Vector2 point = model.GetPosition() + position * Grid::CellSize;
      return std::ranges::any_of(block.GetComponentsInChildren<Renderer>(), [&](Renderer* renderer) {
        const Mesh* mesh = renderer->GetDrawnMesh();
        // The ray starts far in front and runs along z; a negative result means a miss.
        return mesh && mesh->Raycast(renderer->GetTransform().GetMatrix(),
                                     {{point.X, point.Y, -800}, {0, 0, 1}}) >= 0;
      });
    };
    // How much of a line across the cell is drawn, at a height in cells.
    auto widthAt = [&](Coordinate cell, float height) {
      int count = 0;
      for (int step = 0; step < 20; ++step)
        count +=
            isDrawnAt(Vector2(static_cast<float>(cell.X) + (static_cast<float>(step) + 0.5f) / 20, height));
      return static_cast<float>(count) / 20;
    };
    // Measured just below the top edge of a cell, and for the bottom just above it. At least 10 of
    // the 20 sample points have to hit the mesh.
    for (Coordinate cell : model.GetBuildingData().SupportingCells.GetKeys())
      EXPECT_GE(widthAt(cell, static_cast<float>(cell.Y) + 0.95f), 0.5f) << kind << ": the top at " << cell.X;
    for (Coordinate cell : model.GetBlockData().CellsRequiringSupport.GetKeys())
      EXPECT_GE(widthAt(cell, 0.05f), 0.5f) << kind << ": the bottom at " << cell.X;
  }
}

TEST_F(GridTest, FindsAllThatRestsOnAPieceOnce) {
  BuildTown(BlockAt("Base", 0, 0, "balcony") + BlockAt("Left", 0, 3) + BlockAt("Right", 3, 3) +
            BlockAt("Roof", 0, 6, "wide-roof") + BlockAt("Neighbour", 6, 0));
  auto riders = [&](const char* name) {
    std::string names;
    for (const auto& piece : TownGrid().GetConnected(*Find(name)))
      names += piece->GetGriddable().GetName() + " ";
    return names;
  };
  // Roof lies on both Left and Right but is listed once. It comes before Right because the search
  // follows Left all the way up first.
  EXPECT_EQ(riders("Base"), "Left Roof Right ");
  EXPECT_EQ(riders("Right"), "Roof ");
  EXPECT_EQ(riders("Neighbour"), "");
}

TEST_F(GridTest, ARemovalClearsSharedCellsAndWarnsOfThoseThatAreEmpty) {
  BuildTown(BlockAt("First", 0, 0, "little-brick") + BlockAt("Second", 1, 1, "little-brick"));
  // Both bricks cover cell (1, 1). Removing First empties it, so removing Second finds it empty
  // and warns once, for that cell alone.
  TownGrid().Remove(*Find("First"));
  EXPECT_EQ(TownGrid().GriddableAt(Coordinate{1, 1}), nullptr);
  EXPECT_FALSE(Find("First")->GetGriddable().IsGridded());
  TownGrid().Remove(*Find("Second"));
  EXPECT_THAT(log.Take(), testing::ElementsAre(testing::HasSubstr("Could not remove value at (1, 1)!")));
}
