/*
 * Checks who ends up where when a finger brings a bear to a seat that is free for it, loaded with
 * things, or taken. The constructor builds the scene and puts the bear on the floor at x = 5;
 * SeatBear carries it over, and the tests compare which socket holds each piece.
 */
#include "tests/playset/PieceFixture.h"

using namespace Engine;

namespace KippoPlayset::Testing {
namespace {

// A seat at x = 0 and a finger that brings a bear to it from x = 5.
struct SeatTest : PieceFixture {
  SeatTest() {
    BuildScene(
        "{Name: Seat, Position: [0, -1], Template: templates/playset/seat.yaml, With: {Lift: 0.4, Detacher: "
        "DetachOnPluck}, Components: {KippoPlayset.Sockets.DetachOnPluck: {Distance: 3}}}",
        "{Template: templates/cast/animals.yaml}, {Template: templates/cast/treats.yaml}");
    Bear = &Put(SocketAt("Floor"), {5, -4}, "Bear");
    RunFrames(30);
  }
  // Presses 1.5 above the bear's origin, so at the release the origin hangs near y = -1.5, close
  // to the seat. The bear has to stand at (5, -4) beforehand.
  void SeatBear() {
    Down(0, {5, -2.5f});
    Move(0, {0, 0});
    RunFrames(40);
    Up(0, {0, 0});
    RunFrames(2);
  }
  Sockets::Socket& Seat() const { return SocketAt("Seat"); }

  Pieces::IPiece* Bear = nullptr;
};

TEST_F(SeatTest, WhoGetsOnPutsWhatLiesThereOnTheHead) {
  Pieces::IPiece& melon = Put(Seat(), {}, "Melon");
  Pieces::IPiece& hat = Put(*melon.GetSocket(), {}, "PartyHat");
  // The seat is at y = -1 and lifts what it holds by 0.4.
  EXPECT_THAT(PositionOf(melon), IsAt(0, -0.6f));
  SeatBear();
  EXPECT_EQ(HolderOf(*Bear), &Seat());
  EXPECT_EQ(HolderOf(melon), Bear->GetSocket());
  EXPECT_EQ(HolderOf(hat), melon.GetSocket());
}

TEST_F(SeatTest, WhatFindsNoRoomOnTheHeadFalls) {
  // The bear's only place for things is filled first, so the hat from the seat cannot move there.
  Pieces::IPiece& worn = Put(*Bear->GetSocket(), {}, "PartyHat");
  Pieces::IPiece& other = Put(Seat(), {}, "PartyHat");
  SeatBear();
  EXPECT_EQ(HolderOf(*Bear), &Seat());
  EXPECT_EQ(HolderOf(worn), Bear->GetSocket());
  RunUntil([&] { return HolderOf(other) == &SocketAt("Floor"); });
}

TEST_F(SeatTest, ItIsTakenByACharacterAndByAThingThatAFingerHolds) {
  Pieces::IPiece& melon = Put(Seat(), {}, "Melon");
  RunFrames();
  // A second finger holds the melon on the seat during the whole attempt, so the melon cannot be
  // moved to the bear's head.
  Down(1, {0, -0.3f});
  SeatBear();
  EXPECT_NE(HolderOf(*Bear), &Seat());
  Up(1, {0, -0.3f});
  Manager().StashPiece(&melon);

  Pieces::IPiece& cat = Put(Seat(), {}, "Cat");
  // SeatBear needs the bear back at its starting place after the failed attempt.
  SocketAt("Floor").Attach(Bear);
  Bear->GetMoveable()->SetPosition({5, -4});
  RunFrames();
  SeatBear();
  EXPECT_NE(HolderOf(*Bear), &Seat());
  EXPECT_EQ(HolderOf(cat), &Seat());
}

}  // namespace
}  // namespace KippoPlayset::Testing
