/*
 * Checks how a scene is laid out before play: stagings and mappings bring pieces to their sockets,
 * and the view travels to the chosen staging. Expected places are worked out from the position of
 * the panned world, so the first test compares them after the glide has ended. Pieces that cannot
 * go where they are meant to must be reported and must not vanish.
 */
#include "playset/core/pieces/Piece.h"
#include "playset/scene/stagings/StagingController.h"
#include "tests/playset/spots/SpotFixture.h"

using namespace Engine;

namespace KippoPlayset::Testing {

namespace {

using StagingTest = SpotFixture;

TEST_F(StagingTest, AllStagingsPlaceTheirPiecesAndTheViewGlidesToTheChosenOne) {
  auto staged = [](const std::string& more) {
    return "{Template: templates/playset/staged.yaml, " + more + "},";
  };
  // Ends with the brace that closes With, so it has to come last in the text given to staged.
  std::string onShelf = "In: /Pan/World/Places/Shelf}";
  Build("{Template: templates/playset/scene.yaml, With: {Left: -9, Right: 9, Floor: -4, Places: [" +
        Shelf("Shelf", {1, 0}) + "], Kinds: [" + Kind("Block", 3) + "]}," + R"(
    Children: [{Name: Opening, Components: {KippoPlayset.Stagings.StagingController: {PanController: /Pan, PanDistance: 5, SelectedStaging: Second}}, Children: [
      {Name: First, Components: [KippoPlayset.Stagings.Staging, KippoPlayset.Stagings.PieceAttacher], Children: [)" +
        staged("With: {SKU: Unknown}") + staged("With: {SKU: Block, " + onShelf) +
        staged("With: {SKU: Block, " + onShelf) + R"(]},
      {Name: Second, Components: {KippoPlayset.Stagings.Staging: {ProjectorPosition: 3}, KippoPlayset.Stagings.PieceAttacher: {}}, Children: [)" +
        staged("Position: [6, 2], With: {SKU: Block}") + "]}]}]}");
  RunFrames();
  // The one entry is for the unknown kind. It must not keep the staging from placing the pieces
  // that follow.
  EXPECT_EQ(log.Take().size(), 1u);
  auto& world = Get<Core::Moveable>("Pan/World");
  // The chosen staging lies at 3, so the world has to end at -3. It starts PanDistance away from
  // there, at -3 + 5 = 2.
  EXPECT_NEAR(world.GetPosition().X, 2, 0.05);
  Wait(4);
  EXPECT_THAT(world.GetPosition(), IsAt(-3, 0));
  // Both blocks of the staging that was not chosen went to the shelf, and the second stands on the
  // first: x is 1 - 3 = -2, and y is one above the shelf. The loose block was staged at x 6 and
  // height 2; it has come down to the floor at x 6 - 3 = 3.
  EXPECT_THAT(SocketAt("Shelf").GetChildSocket()->GetFirstContent()->GetMoveable()->GetPosition(),
              IsAt(-2, 1));
  EXPECT_THAT(SocketAt("Floor").GetFirstContent()->GetMoveable()->GetPosition(), IsAt(3, -4));
}

TEST_F(StagingTest, APieceIsNotLostWithoutASocketOrATopToStandOn) {
  BuildSpot("Components: [KippoUtils.Depth.Layer, KippoPlayset.Stagings.PieceAttacher], Children: [" +
                Shelf("Shelf", {}) + R"(,
      {Name: Below, Components: {KippoPlayset.Stagings.PieceSocketMapping: {SKU: Bare, Socket: ../Shelf}}},
      {Name: Above, Components: {KippoPlayset.Stagings.PieceSocketMapping: {SKU: Block, Socket: ../Shelf}}},
      {Name: Loose, Position: [4, 1], Components: {KippoPlayset.Stagings.PieceSocketMapping: {SKU: Litter}}}])",
            BareKind);
  // Bare takes the shelf but offers nothing to stand on, so the block meant for the same shelf
  // ends on the floor. The litter has no socket in its mapping and stays where its mapping stands.
  Part<Stagings::PieceAttacher>().AttachMappedPieces();
  EXPECT_EQ(log.Take().size(), 1u);
  Wait(1);
  EXPECT_EQ(SocketAt("Floor").GetCount(), 1);
  auto* loose = Part("Loose").GetComponentInChildren<Pieces::Piece>();
  ASSERT_TRUE(loose && IsInPlay(*loose));
  EXPECT_THAT(PositionOf(*loose), IsAt(4, 1));
  Manager().StashPiece(loose);
}

}  // namespace

}  // namespace KippoPlayset::Testing
