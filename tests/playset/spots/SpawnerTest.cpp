/*
 * Checks where new pieces come from: spawners that draw from lists, shelves that refill after a
 * delay, and machines that swap one kind for another. The supply given to a kind limits how many
 * pieces of it can be out at once, and several expectations rest on it running dry. Pieces are
 * moved to the Air socket to empty a place while they stay in use, which starts a refill or makes
 * room for the next round.
 */
#include "depth/Layer.h"
#include "playset/core/spawning/PieceSpawnerLists.h"
#include "tests/playset/spots/SpotFixture.h"
#include "touch/TouchArea.h"

using namespace Engine;

namespace KippoPlayset::Testing {

namespace {

using SpawnerTest = SpotFixture;

TEST_F(SpawnerTest, ListsMixInTheSpecialKindAndPassOverWhatIsUsedUp) {
  BuildSpot(
      R"(Components: {KippoPlayset.Pieces.PieceSpawnerLists: {RegularSpawner: Regular, SpecialSpawner: Special, SpecialRarity: 2}},
    Children: [
      {Name: Regular, Components: {KippoPlayset.Pieces.ListPieceSpawner: {}, KippoPlayset.Pieces.PieceSKUList: {SKUList: [A, B]}}},
      {Name: Special, Components: {KippoPlayset.Pieces.ListPieceSpawner: {}, KippoPlayset.Pieces.PieceSKUList: {SKUList: [S]}}}])",
      Kind("A", 2) + "," + Kind("B", 5) + "," + Kind("S", 2));
  // Two regular pieces go before each special one, and the regular list takes turns between A and
  // B. After ABSABS both A and S are used up, so the three B that are left follow. The loop ends
  // when Spawn finds nothing more.
  std::string drawn;
  while (Pieces::IPiece* piece = Part<Pieces::PieceSpawnerLists>().Spawn()) {
    drawn += piece->GetSKU();
    SocketAt("Air").Attach(piece);
  }
  EXPECT_EQ(drawn, "ABSABSBBB");
}

TEST_F(SpawnerTest, RefillsAfterItsDelayWithAPieceThatGrows) {
  BuildSpot("Template: templates/playset/spots/spawner.yaml, With: {SKUs: [Block], Delay: 1}");
  Sockets::Socket& socket = SocketAt("It/Socket");
  Wait(5);
  ASSERT_EQ(socket.GetCount(), 1);
  SocketAt("Air").Attach(socket.GetFirstContent());
  // The delay is one second, counted here in fixed steps. Two frames before its end the socket
  // must still be empty, and two frames after it must be full, with a piece that is still small.
  RunFrames(static_cast<int>(1 / Engine::Time::GetFixedStep()) - 2);
  EXPECT_TRUE(socket.IsEmpty());
  RunFrames(4);
  ASSERT_EQ(socket.GetCount(), 1);
  EXPECT_LT(socket.GetScale(), 0.6);
  Wait(1);
  EXPECT_NEAR(socket.GetScale(), 1, 0.01);
}

TEST_F(SpawnerTest, ShelvesThatFillTogetherMoveThePieceInFrontOnce) {
  // Goes on after a name; the two braces at its end close With and the object.
  const std::string shelf = ", Template: templates/playset/spots/spawner.yaml, With: {SKUs: [Block]}}";
  BuildScene("{Name: A" + shelf + ", {Name: B" + shelf);
  Pieces::IPiece& visitor = Put(SocketAt("Floor"));
  int toldCount = 0;
  Referable listener;
  KippoUtils::Depth::Layer& layer = *visitor.GetSocketable()->GetLayer();
  layer.OnDepthDidChange.Add(
      Event<KippoUtils::Depth::Layer&>::Listener([&](auto&) { ++toldCount; }, Ref<Referable>(&listener)));
  RunUntil([&] {
    // Starts the count again as long as shelf A is empty, so that what remains are the changes
    // from the frame in which it fills. Shelf B fills by then too, and still the visitor is told
    // just once.
    if (SocketAt("A/Socket").IsEmpty()) toldCount = 0;
    return !SocketAt("A/Socket").IsEmpty();
  });
  EXPECT_FALSE(SocketAt("B/Socket").IsEmpty());
  EXPECT_EQ(toldCount, 1);
  EXPECT_EQ(layer.GetComponentInChildren<KippoTouch::TouchArea>()->GetPriority(), layer.GetRank());
}

TEST_F(SpawnerTest, AMachineSwapsWhatItKnowsAndKeepsTheRider) {
  BuildSpot("Template: templates/demo/spots/machine.yaml, With: {Input: Litter, Output: Cake}",
            Kind("Cake", 1));
  Sockets::Socket& socket = SocketAt("It/Socket");
  // The second time there is no cake left.
  for (auto [input, output] : {std::pair{"Block", "Block"}, {"Litter", "Cake"}, {"Litter", "Litter"}}) {
    // Puts the input into the machine and the rider on top of it. Block is not the input this
    // machine knows, so it has to come out as it went in.
    Pieces::IPiece& rider = Put(*Put(socket, {}, input).GetSocket());
    Wait(2.5f);
    auto* result = As<Pieces::IPiece>(socket.GetFirstContent());
    ASSERT_EQ(socket.GetCount(), 1);
    EXPECT_EQ(result->GetSKU(), output);
    EXPECT_EQ(HolderOf(rider), result->GetSocket());
    // Empties the machine for the next round. The cake stays in use, and as there is just one, the
    // third round has to leave the litter as it is.
    SocketAt("Air").Attach(result);
  }
}

TEST_F(SpawnerTest, ARiderFallsWhenWhatComesOutCannotCarryIt) {
  BuildSpot("Template: templates/demo/spots/machine.yaml, With: {Input: Litter, Output: Bare}", BareKind);
  Pieces::IPiece& rider = Put(*Put(SocketAt("It/Socket"), {}, "Litter").GetSocket());
  Wait(3);
  EXPECT_EQ(HolderOf(rider), &SocketAt("Floor"));
}

TEST_F(SpawnerTest, AMachineWaitsForTheFingerToLetGo) {
  BuildSpot("Template: templates/demo/spots/machine.yaml, With: {Input: Litter, Output: Block}");
  Pieces::IPiece& piece = Put(SocketAt("It/Socket"), {0, 2.26f}, "Litter");
  Down(0, {0, 2.8f});
  // Longer than a swap needs when nobody holds the piece, to show that the finger is what delays
  // it. The swap then comes with the release.
  Wait(2);
  EXPECT_TRUE(IsInPlay(piece));
  Up(0, {0, 2.8f});
  EXPECT_FALSE(IsInPlay(piece));
}

}  // namespace

}  // namespace KippoPlayset::Testing
