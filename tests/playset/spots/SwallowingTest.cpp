/*
 * Checks how bins and ponds make litter vanish while other pieces survive. A piece is put or
 * dropped into a socket, the socket sinks with it, and the inventory takes it back; IsInPlay tells
 * whether that has happened. What stood on the litter takes over its place, which the tests follow
 * by comparing holders. Sockets move while they swallow, so resting positions are read before the
 * first piece goes in.
 */
#include "playset/core/pieces/Piece.h"
#include "playset/scene/water/PondSocketDriver.h"
#include "tests/playset/spots/SpotFixture.h"

using namespace Engine;

namespace KippoPlayset::Testing {

namespace {

struct SwallowingTest : SpotFixture {
  void BuildPond() { BuildSpot("Position: [0, -4], Template: templates/demo/spots/pond.yaml"); }
  // Goes through the hand into the air, as a piece does that a finger lets go, and returns as soon
  // as something has caught it. In a pond that is a float.
  Pieces::IPiece& Drop(std::string_view sku) {
    Pieces::IPiece& piece = Put(SocketAt("Hand"), {0, 0}, sku);
    SocketAt("Air").Attach(&piece);
    RunUntil([&] { return HolderOf(piece) != &SocketAt("Air"); });
    return piece;
  }
  // A trashable piece that the inventory does not know.
  Pieces::IPiece& MakeStranger() {
    // Built directly and not drawn from the supply, so the test that uses it has to destroy it as
    // well.
    return *Build(
                "Components: {KippoPlayset.Pieces.Piece: {SKU: Stranger, IsTrashable: true}, "
                "KippoPlayset.Sockets.Socketable: {}}",
                &At("Pan"))
                .GetComponent<Pieces::Piece>();
  }
  // One child of Floats is there from the start and is not a float.
  size_t CountFloats() const { return Part("Water/Floats").GetChildCount() - 1; }
};

TEST_F(SwallowingTest, ABinTakesLitterBottomFirstAndCarriesTheRest) {
  BuildSpot("Position: [0, -4], Template: templates/playset/spots/bin.yaml");
  Sockets::Socket& socket = SocketAt("It/Socket");
  Vector2 rest = socket.GetPosition();
  // A stack of three: litter, litter on it, and a toy that must not be swallowed on top.
  Pieces::IPiece& first = Put(socket, rest, "Litter");
  Pieces::IPiece& second = Put(*first.GetSocket(), rest + Vector2(0, 1), "Litter");
  Pieces::IPiece& toy = Put(*second.GetSocket(), rest + Vector2(0, 2));
  float start = Engine::Time::GetTime();
  RunUntil([&] { return !IsInPlay(first); });
  float firstTook = Engine::Time::GetTime() - start;
  // By the time the first piece is gone, the second must have come down to where the first one
  // lay.
  EXPECT_NEAR(PositionOf(second).Y, rest.Y, 0.1);
  RunUntil([&] { return !IsInPlay(second); });
  // The left side is the time since the first piece went. The second must take at least a quarter
  // of a second less than the first did.
  EXPECT_LT(Engine::Time::GetTime() - start - firstTook, firstTook - 0.25f);
  Wait(3);
  EXPECT_EQ(HolderOf(toy), &socket);
  EXPECT_THAT(PositionOf(toy), IsAt(rest.X, rest.Y));
}

TEST_F(SwallowingTest, WhatLiesInAMouthMakesRoomForLitterUnlessItIsACharacter) {
  BuildSpot("Position: [0, -4], Template: templates/playset/spots/bin.yaml",
            "{Template: templates/cast/animals.yaml}");
  Sockets::Socket &mouth = SocketAt("It/Socket"), &floor = SocketAt("Floor");
  // Lets a finger take litter from the floor to the bin; there `prepare` is called before it lets go.
  auto bring = [&](const std::function<void()>& prepare) -> Pieces::IPiece& {
    Pieces::IPiece& litter = Put(floor, {5, -4}, "Litter");
    RunFrames(2);
    Down(0, {5, -3.5f});
    Move(0, {0, -1.4f});
    RunFrames(30);
    // The finger still holds the litter over the bin, so the mouth is filled at the last moment
    // and the bin has had no time to swallow what prepare puts there.
    prepare();
    Up(0, {0, -1.4f});
    return litter;
  };

  Pieces::IPiece *toy = nullptr, *first = nullptr;
  auto waitUntilTheToyLiesOnTheFloor = [&] {
    // An empty mouth means that the bin has also finished with the litter, so the next case starts
    // with nothing in it. The toy goes back to the supply for the same reason.
    RunUntil([&] { return HolderOf(*toy) == &floor && mouth.IsEmpty(); });
    Manager().StashPiece(toy);
  };
  EXPECT_EQ(HolderOf(bring([&] { toy = &Put(mouth); })), &mouth);
  waitUntilTheToyLiesOnTheFloor();

  // Litter that it is about to swallow stays, and the next stands on it.
  Pieces::IPiece& second = bring([&] { toy = &Put(*(first = &Put(mouth, {}, "Litter"))->GetSocket()); });
  EXPECT_EQ(HolderOf(*first), &mouth);
  // The toy stood on the first piece of litter and has to give up that place to the second.
  EXPECT_EQ(HolderOf(second), first->GetSocket());
  waitUntilTheToyLiesOnTheFloor();

  Pieces::IPiece* bear = nullptr;
  // The bear is a character and keeps its place, so this time the litter is the one that has to go
  // elsewhere.
  EXPECT_NE(HolderOf(bring([&] { bear = &Put(mouth, {}, "Bear"); })), &mouth);
  EXPECT_EQ(HolderOf(*bear), &mouth);
}

TEST_F(SwallowingTest, APieceThatIsPulledOutOfTheBinIsSaved) {
  BuildSpot("Template: templates/playset/spots/bin.yaml");
  Sockets::Socket& socket = SocketAt("It/Socket");
  Vector2 rest = socket.GetPosition();
  Pieces::IPiece& piece = Put(socket, rest, "Litter");
  // Waits until the socket has sunk by 0.4, so the piece is taken out in the middle of being
  // swallowed. The socket must be back at once, before another frame runs.
  RunUntil([&] { return socket.GetPosition().Y < rest.Y - 0.4f; });
  SocketAt("Air").Attach(&piece);
  EXPECT_THAT(socket.GetPosition(), IsAt(rest.X, rest.Y));
  Wait(2);
  EXPECT_TRUE(IsInPlay(piece));
}

TEST_F(SwallowingTest, WhatTheInventoryRefusesIsOfferedOnce) {
  BuildScene(
      "{Name: Bin, Template: templates/playset/spots/bin.yaml}, {Name: It, Position: [5, -4], Template: "
      "templates/demo/spots/pond.yaml}");
  Pieces::IPiece& piece = MakeStranger();
  SocketAt("Bin/Socket").Attach(&piece);
  // Long enough for several tries. Since the inventory refuses the piece, a bin that kept offering
  // it would fill the log. The pond gets the same check below, with the log emptied in between.
  Wait(4);
  EXPECT_EQ(log.Take().size(), 1u);
  Part<Spots::Water::PondSocketDriver>("Water/Floats").TemporarilySocketPiece(piece);
  Wait(15);
  EXPECT_EQ(log.Take().size(), 1u);
  // Refused by the inventory, the piece must still be afloat and not be lost in the depths.
  EXPECT_TRUE(HolderOf(piece)->GetSceneObject().IsBelow(Part("Water/Floats")));
  Destroy(&piece.GetMoveable()->GetSceneObject());
  RunFrames();
}

TEST_F(SwallowingTest, AToyTakesOverTheFloatOfTheLitterBelowIt) {
  BuildPond();
  Pieces::IPiece& litter = Drop("Litter");
  Sockets::Socket* raft = HolderOf(litter);
  Pieces::IPiece& toy = Put(*litter.GetSocket());
  // With a toy aboard the raft must not have gone down yet after 1.4 seconds.
  Wait(1.4f);
  EXPECT_GT(raft->GetTransform().GetLocalPosition().Y, -0.9);
  Wait(10);
  EXPECT_FALSE(IsInPlay(litter));
  // The litter is gone and the toy sits on the very same float, which has come up again to its
  // resting height of -0.014 / 0.05 = -0.28.
  EXPECT_EQ(HolderOf(toy), raft);
  EXPECT_NEAR(raft->GetTransform().GetLocalPosition().Y, -0.014 / 0.05, 0.01);

  // A float goes only if it is still empty a frame later.
  SocketAt("Hand").Attach(&toy);
  // The toy is back before a frame has run, so the float stays. The second time it is left empty
  // for three frames, and goes.
  raft->Attach(&toy);
  RunFrames(3);
  EXPECT_EQ(CountFloats(), 1u);
  SocketAt("Hand").Attach(&toy);
  RunFrames(3);
  EXPECT_EQ(CountFloats(), 0u);
  Manager().StashPiece(&toy);
}

TEST_F(SwallowingTest, ALastingFloatGivesEachPieceOfLitterItsDelay) {
  BuildSpot(R"(Components: {KippoUtils.Depth.Layer: {}, KippoPlayset.Spots.Water.PondDriver: {},
      KippoPlayset.Sockets.SnappingForce: {Sockets: [Raft]}, KippoPlayset.Spots.Water.PondSocketDriver: {SubmergedSocket: Depths}},
    Children: [{Name: Depths, Position: [0, -0.5], Components: [KippoUtils.Depth.Layer, KippoPlayset.Sockets.Socket]}, )" +
            Shelf("Raft", {}) + "]");
  // The socket outlives the first piece. If its time ran on from there, the second piece would be
  // deeper than -0.2 after 1.4 seconds, or gone.
  for (int round = 0; round < 2; ++round) {
    Pieces::IPiece& litter = Put(SocketAt("It/Raft"), {}, "Litter");
    Wait(1.4f);
    EXPECT_NEAR(PositionOf(litter).Y, -0.2, 0.02) << round;
    RunUntil([&] { return !IsInPlay(litter); });
  }
}

TEST_F(SwallowingTest, APondLeavesAlonePiecesThatHaveLandedElsewhere) {
  BuildPond();
  Pieces::IPiece& piece = Put(SocketAt("Hand"), {-6, 0});
  SocketAt("Air").Attach(&piece);
  Wait(1);
  // Sets the falling piece down at the place of the pond itself. One frame later the floor must
  // have it, although a pond is near.
  piece.GetMoveable()->SetPosition({0, -4});
  RunFrames();
  EXPECT_EQ(HolderOf(piece), &SocketAt("Floor"));
}

}  // namespace

}  // namespace KippoPlayset::Testing
