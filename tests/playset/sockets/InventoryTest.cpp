/*
 * Pieces are handed out and taken back by SKU here, and the tests pin down the supply that
 * remains, the warnings for faulty tables, the faults the audit names, and how lists and maps of
 * SKUs choose. Each test first builds its own objects, with BuildScene for the fixture's whole
 * scene or with Build for a bare tree written as text. After that it works through Manager(),
 * which finds pieces in the inventory of that tree. Warnings gather in the fixture's log until
 * log.Take() hands them over in the order they came.
 */
#include <set>

#include "playset/core/inventory/PieceSKUMap.h"
#include "tests/playset/PieceFixture.h"

using namespace Engine;
using namespace KippoPlayset;
using namespace KippoPlayset::Pieces;
using namespace KippoPlayset::Testing;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct InventoryTest : PieceFixture {
  // The object has a piece and a socketable but no socket, which is enough for an inventory to
  // count it, though nothing can stand on it.
  static std::string Bare(const std::string& name, const std::string& sku) {
    return "{Name: " + name + ", Components: [KippoPlayset.Pieces.Piece: {SKU: '" + sku +
           "'}, KippoPlayset.Sockets.Socketable]}";
  }
};

TEST_F(InventoryTest, HandsOutEachPieceOnceUpToTheSupply) {
  BuildScene("", Kind("Pair", 2) + "," + Kind("None", 0));
  IPiece *first = Manager().GetPiece("Pair"), *second = Manager().GetPiece("Pair");
  ASSERT_TRUE(first && second);
  EXPECT_NE(first, second);
  EXPECT_FALSE(first->GetMoveable()->GetSceneObject().IsActive());
  // Pair has both of its 2 pieces out by now, and None began with a supply of 0. A SKU that cannot
  // be served gives null, not a failure.
  for (const char* sku : {"Pair", "None", "Unknown", ""}) EXPECT_EQ(Manager().GetPiece(sku), nullptr) << sku;

  SocketAt("Air").Attach(second);
  EXPECT_TRUE(second->GetMoveable()->GetSceneObject().IsActive());
  EXPECT_TRUE(Manager().StashPiece(second));
  // A piece that is already stashed is refused. If it were counted twice, the supply below would
  // be 2 and one piece could be handed out to two owners.
  EXPECT_FALSE(Manager().StashPiece(second));
  EXPECT_EQ(Manager().GetInventorySupply("Pair"), 1);
  EXPECT_EQ(Manager().GetPiece("Pair"), second);
}

TEST_F(InventoryTest, AStashedPieceLeavesItsRidersItsFloorAndItsFingerBehind) {
  BuildScene(Shelf("Cellar", {3, -5.5f}));
  IPiece& base = Put(SocketAt("Air"), {0, -3.9f});
  Wait(1);
  IPiece& rider = Put(*base.GetSocket());
  // The finger stays down for the rest of the test, so the base is still held at the moment it is
  // stashed.
  Down(0, {0, -3.8f});
  Wait(0.5f);
  int stashed = 0;
  Manager().OnStashed.Add([&](IPiece& piece) { stashed += &piece == &base; });
  Manager().StashPiece(&base);
  EXPECT_EQ(stashed, 1);
  EXPECT_EQ(HolderOf(rider), &SocketAt("Air"));
  EXPECT_EQ(HolderOf(base), nullptr);

  // The Cellar lies at -5.5, below the floor's -4. A piece that still kept to its old floor, or
  // still followed the finger, would not come to rest there.
  EXPECT_EQ(&Put(SocketAt("Cellar")), &base);
  EXPECT_THAT(PositionOf(base), IsAt(3, -5.5));
  EXPECT_FALSE(Core::GrabbableUtil::IsGrabbed(base));
}

TEST_F(InventoryTest, SinglesAreThemselvesAndKindsOfOneEntryShareItsSupply) {
  // Crown stands under the object that Singles points to, so it is handed out itself, and only
  // once. Apple and Pear stand under one entry and draw on the same supply of 2: one Pear taken
  // leaves 1 for Apple.
  Build(
      "{Components: [KippoPlayset.Pieces.PieceManager, KippoPlayset.Pieces.PieceInventory: {Singles: "
      "Singles}], "
      "Children: [{Name: Singles, Children: [" +
      Bare("Crown", "Crown") +
      "]}, "
      "{Name: Fruit, Components: {KippoPlayset.Pieces.PieceInventoryEntry: {Supply: 2}}, Children: [" +
      Bare("Apple", "Apple") + "," + Bare("Pear", "Pear") + "]}]}");
  IPiece* crown = At("Singles").GetComponentInChildren<IPiece>(WithInactive);
  EXPECT_EQ(Manager().GetPiece("Crown"), crown);
  EXPECT_EQ(Manager().GetPiece("Crown"), nullptr);
  EXPECT_EQ(Manager().GetPiece("Pear")->GetSKU(), "Pear");
  EXPECT_EQ(Manager().GetInventorySupply("Apple"), 1);
}

TEST_F(InventoryTest, WarnsOfFaultyTablesAndOfStrangers) {
  const std::string entry =
      "{Name: Entry, Components: [KippoPlayset.Pieces.PieceInventoryEntry], Children: [";
  // The first entry holds a piece without a SKU, then A, then A again under the name Twin. The
  // second entry brings A once more, and Stranger stands in no entry at all. Each of these
  // accounts for one of the four warnings below, the last of them only when Stranger is stashed.
  Build("{Components: [KippoPlayset.Pieces.PieceManager, KippoPlayset.Pieces.PieceInventory], Children: [" +
        entry + Bare("Nameless", "") + "," + Bare("A", "A") + "," + Bare("Twin", "A") + "]}, " + entry +
        Bare("A", "A") + "]}, " + Bare("Stranger", "B") + "]}");
  EXPECT_FALSE(Manager().StashPiece(&Get<IPiece>("Stranger")));
  EXPECT_THAT(log.Take(), ElementsAre(HasSubstr("No SKU found on Nameless"),
                                      HasSubstr("Entry already contains Piece with SKU A"),
                                      HasSubstr("Inventory already contains PieceSKU A"),
                                      HasSubstr("No PieceInventoryEntry found for SKU B")));
  At().SetActive(false);
}

TEST_F(InventoryTest, TheAuditFindsPiecesAstray) {
  BuildScene();
  IPiece& piece = Put(SocketAt("Hand"));
  EXPECT_THAT(PieceAudit::FindFault(), HasSubstr("nobody holds it"));
  SocketAt("Hand").Detach(&piece);
  EXPECT_THAT(PieceAudit::FindFault(), HasSubstr("is in 0 sockets"));
  SocketAt("Floor").Attach(&piece);
  piece.GetMoveable()->SetPosition({0, -500});
  EXPECT_THAT(PieceAudit::FindFault(), HasSubstr("is lost"));
  Manager().StashPiece(&piece);
  // Asking the inventory directly passes by the manager, so one of the 20 is gone from the supply
  // without being counted as in play: 19 + 0 falls short of 20.
  Manager().GetInventory()->GetPiece("Block");
  EXPECT_THAT(PieceAudit::FindFault(), HasSubstr("19 left and 0 in play, of 20"));
  Manager().StashPiece(&piece);
}

TEST_F(InventoryTest, AListCyclesAndDrawsWithoutGoingBack) {
  const struct {
    const char *List, *Next;
    // How many places a random draw may move forward, counted round the end of the list.
    std::set<int> Steps;
  } cases[] = {{"A", "AAAAA", {0}},
               {"A, B", "ABABA", {1}},
               {"A, B, C", "ABCAB", {1}},
               {"A, B, C, D", "ABCDA", {1, 2}}};
  for (const auto& [skus, next, steps] : cases) {
    Build(Format("Components: {{KippoPlayset.Pieces.PieceSKUList: {{SKUList: [{0}]}}}}", skus));
    auto& list = Get<PieceSKUList>();
    std::string drawn;
    // Five draws run past the end of even the longest list, so the return to the first SKU is
    // always seen.
    for (int i = 0; i < 5; ++i) drawn += list.GetNext();
    EXPECT_EQ(drawn, next);
    std::set<int> seen;
    for (int i = 0; i < 60; ++i) {
      int before = list.GetCurrentIndex();
      // Going from D to B in a list of four gives 1 - 3 + 4 = 2, a step of 2. Adding the count
      // keeps the remainder from being negative. The index has to be read before the draw, which
      // may change it.
      seen.insert((list.GetRandom()[0] - 'A' - before + list.GetCount()) % list.GetCount());
    }
    // The sets must be equal, so with four SKUs both 1 and 2 have to turn up in the 60 draws. A
    // step of 3 would be one place back, and 0 would repeat the SKU.
    EXPECT_EQ(seen, steps) << skus;
  }
  Build("Components: [KippoPlayset.Pieces.PieceSKUList]");
  EXPECT_EQ(Get<PieceSKUList>().GetRandom(), "");
}

TEST_F(InventoryTest, AMapKeepsTheFirstRuleForEachKind) {
  // The second rule takes its inputs from the list on the same object, which gathers Potato and
  // Apple. Potato already leads to Chips, so that half is refused with a warning and only Apple is
  // added. The third rule claims multiple input but names no list, so its single InputSKU is not
  // read and Hat stays unmapped.
  Build(R"(
    Components:
      - KippoPlayset.Pieces.PieceSKUMap
      - KippoPlayset.Pieces.PieceSKUList
      - KippoPlayset.Pieces.SerializedPieceSKU: {SKU: Potato}
      - KippoPlayset.Pieces.SerializedPieceSKU: {SKU: Apple}
      - KippoPlayset.Pieces.PieceSKUMapping: {InputSKU: Potato, OutputSKU: Chips}
      - KippoPlayset.Pieces.PieceSKUMapping: {HasMultipleInput: true, InputList: ., OutputSKU: Juice}
      - KippoPlayset.Pieces.PieceSKUMapping: {HasMultipleInput: true, InputSKU: Hat, OutputSKU: Juice})");
  EXPECT_EQ(Get<PieceSKUMap>().GetMapping("Potato")->GetOutputSKU(), "Chips");
  EXPECT_EQ(Get<PieceSKUMap>().GetMapping("Apple")->GetOutputSKU(), "Juice");
  EXPECT_EQ(Get<PieceSKUMap>().GetMapping("Hat"), nullptr);
  EXPECT_THAT(log.Take(), ElementsAre(HasSubstr("Potato is already mapped")));
}

}  // namespace
