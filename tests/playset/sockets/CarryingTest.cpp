/*
 * Checks how pieces pass between shelves, the hand, the air and the floor when they are touched,
 * dropped or thrown. A touch goes to the detacher of the holding socket, which decides when the
 * hand gets the piece. After release the piece returns to its shelf or falls until the floor takes
 * it over. Most tests play touches and frames and then ask who holds the piece, while two of the
 * floor tests call the floor's steps directly to check exact positions.
 */
#include "playset/core/detaching/DetachOnGrab.h"
#include "playset/core/detaching/DetachOnPluck.h"
#include "playset/core/detaching/DetacherUtil.h"
#include "tests/playset/PieceFixture.h"

using namespace Engine;
using namespace KippoPlayset;
using namespace KippoPlayset::Flooring;
using namespace KippoPlayset::Sockets;
using namespace KippoPlayset::Testing;
using KippoPlayset::Pieces::IPiece;

namespace {

struct CarryingTest : PieceFixture {
  CarryingTest() {
    BuildScene(Shelf("Shelf", {0, 0}) + "," +
               Shelf("Branch", {5, 0},
                     "With: {Detacher: DetachOnPluck}, Components: {KippoPlayset.Sockets.DetachOnPluck: "
                     "{Distance: 1, IsDirectional: true, Direction: 90}}"));
  }
  // Gives the piece up to 200 frames to reach the floor. A failed ASSERT leaves only this helper,
  // so the calling test still runs on.
  void Land(IPiece& piece) {
    for (int i = 0; i < 200 && HolderOf(piece) != &SocketAt("Floor"); ++i) RunFrames();
    ASSERT_EQ(HolderOf(piece), &SocketAt("Floor"));
  }
  void SetFloorEnds(Vector2 left, Vector2 right) {
    Get<Core::Moveable>("Pan/World/Floor/LeftEnd").SetPosition(left);
    Get<Core::Moveable>("Pan/World/Floor/RightEnd").SetPosition(right);
  }
};

TEST_F(CarryingTest, ATapLeavesAPieceButAPressOrASlideTakesIt) {
  IPiece& piece = Put(SocketAt("Shelf"));
  const struct {
    float Seconds, Slide;
    const char* Socket;
  } cases[] = {{0.2f, 0, "Shelf"}, {0.4f, 0, "Hand"}, {0, 0.15f, "Hand"}};
  // One piece serves all the cases, so each round ends by waiting until it is back on its shelf.
  for (auto [seconds, slide, socket] : cases) {
    Down(0, {0, 1.3f});
    Wait(seconds);
    Move(0, {slide, 1.3f});
    EXPECT_EQ(HolderOf(piece), &SocketAt(socket)) << seconds;
    Up(0, {slide, 1.3f});
    Wait(1);
    EXPECT_EQ(HolderOf(piece), &SocketAt("Shelf"));
  }
}

TEST_F(CarryingTest, AFallingPieceIsCaughtInTheFrameOfTheTouch) {
  IPiece& piece = Put(SocketAt("Air"), {-5, 3});
  Down(0, {-5, 3.5f});
  EXPECT_EQ(HolderOf(piece), &SocketAt("Hand"));
  // Still at its starting point, so it was caught before it could fall any further.
  EXPECT_THAT(PositionOf(piece), IsAt(-5, 3));
}

TEST_F(CarryingTest, APieceThatIsPassedOnWhileAFingerHoldsItGoesToTheHand) {
  IPiece& piece = Put(SocketAt("Shelf"));
  Down(0, {0, 0.5f});
  // The finger is already down when the Air receives the piece, so there is no new touch to wait
  // for, and it must be handed on within this call.
  SocketAt("Air").Attach(&piece);
  EXPECT_EQ(HolderOf(piece), &SocketAt("Hand"));
  Up(0, {0, 0.5f});

  // Where a tap takes nothing out, it may still be a tap.
  SocketAt("Shelf").Attach(&piece);
  Down(0, {0, 0.5f});
  SocketAt("Floor").Attach(&piece);
  EXPECT_EQ(HolderOf(piece), &SocketAt("Floor"));
  Wait(0.5f);
  EXPECT_EQ(HolderOf(piece), &SocketAt("Hand"));
}

TEST_F(CarryingTest, WhatIsThrownLandsBesideOthersAndWhatIsLetGoWhereItFalls) {
  Put(SocketAt("Floor"), {0, -4});
  IPiece &thrown = Put(SocketAt("Air"), {0.3f, 0}), &held = Put(SocketAt("Air"), {-7, 2});
  // Caught first, so that it does not fall while the other one lands.
  Down(0, {-7, 2.5f});
  Land(thrown);
  Wait(1);
  // It came down at about 0.3, on top of the piece at 0, and had to make room.
  EXPECT_GT(PositionOf(thrown).X, 1.9);
  Move(0, {-1.5f, 2.5f});
  Wait(0.5f);
  Up(0, {-1.5f, 2.5f});
  const float x = PositionOf(held).X;
  Land(held);
  Wait(1);
  // Dropped at about -1.5, close to the piece at 0, it still may not be pushed aside.
  EXPECT_NEAR(PositionOf(held).X, x, 0.05);
}

TEST_F(CarryingTest, PluckingCountsOnlyThePullAlongItsLine) {
  IPiece& piece = Put(SocketAt("Branch"));
  int plucks = 0;
  auto& pluck = Get<DetachOnPluck>("Pan/World/Places/Branch");
  pluck.OnDetach.Add([&](Socket&, ISocketable&) { ++plucks; });
  Down(0, {5, 0.5f});
  // Two units sideways are more than the distance of 1, but they lie across the line and do not
  // count. The next move pulls 1.1 straight down, which does.
  Move(0, {3, 1.2f});
  Wait(1);
  EXPECT_EQ(HolderOf(piece), &SocketAt("Branch"));
  Move(0, {5, -0.6f});
  EXPECT_EQ(HolderOf(piece), &SocketAt("Hand"));
  EXPECT_EQ(plucks, 1);
}

TEST_F(CarryingTest, ADetacherThatWasOffKeepsItsOwnPiecesAndLetsGoOfOthers) {
  auto& detacher = Get<DetachOnGrab>("Pan/World/Air");
  IPiece &gone = Put(SocketAt("Air")), &kept = Put(SocketAt("Air"), {-5, 3});
  detacher.SetEnabled(false);
  // This piece leaves while the detacher is off. Once on again, the detacher has to notice that
  // and leave the touch to the Branch, which wants a pull and not just a finger.
  SocketAt("Branch").Attach(&gone);
  detacher.SetEnabled(true);
  Down(0, {-5, 3.5f});
  Down(1, {5, 0.5f});
  EXPECT_EQ(HolderOf(kept), &SocketAt("Hand"));
  EXPECT_EQ(HolderOf(gone), &SocketAt("Branch"));
}

TEST_F(CarryingTest, AHeldPieceSlidesAlongASlopeAndStopsAtTheEdge) {
  SetFloorEnds({-10, -5}, {10, -3});
  IPiece& piece = Put(SocketAt("Air"), {-5, -2});
  Down(0, {-5, -1.5f});
  // The finger runs below the floor, so the piece is pressed against it and has to follow the
  // slope, which rises by 1 in 10 and is at -4 in the middle.
  for (float x = -5; x < 9.5f; x += 0.25f) Move(0, {x, -5.9f});
  Wait(0.5f);
  EXPECT_NEAR(PositionOf(piece).Y, -4 + PositionOf(piece).X / 10, 1e-3);
  Move(0, {9.55f, 2});
  Wait(0.5f);
  EXPECT_NEAR(PositionOf(piece).X, 8.7, 0.01);
  EXPECT_FALSE(FloorableUtil::IsFloored(piece));
}

TEST_F(CarryingTest, HoweverAPieceIsThrownItSoonStandsOnTheFloorInView) {
  // Three throws start below the floor at -4, and the last two rise so slowly that they barely
  // clear it or fail to. Earlier pieces stay where they landed, so later ones also have to find
  // room.
  const struct {
    Vector2 Position, Velocity;
  } throws[] = {{{0, 3}, {}},  {{0, 0}, {0, 8}},   {{0, 0}, {15, 1}},          {{-9, 0}, {-3, -9}},
                {{2, -7}, {}}, {{2, -7}, {0, -1}}, {{2, -4.1f}, {0, 0.0149f}}, {{7.3f, -4}, {0.3f, 0.015f}}};
  for (auto [position, velocity] : throws) {
    IPiece& piece = Put(SocketAt("Air"), position);
    piece.GetMoveable()->SetVelocity(velocity);
    Land(piece);
    Wait(1.5f);
    EXPECT_NEAR(PositionOf(piece).Y, -4, 1e-4);
    EXPECT_LE(std::abs(PositionOf(piece).X), 8.71);
    // Compared exactly: a piece at rest may not keep even a tiny speed.
    EXPECT_EQ(piece.GetMoveable()->GetVelocity(), Vector2());
  }
}

TEST_F(CarryingTest, ALandingKeepsTheSpeedAlongTheFloorAndARiseIsNoLanding) {
  IPiece& piece = Put(SocketAt("Floor"), {0, -3.5f});
  auto& floor = Get<FloorSegment>("Pan/World/Floor");
  piece.GetMoveable()->SetVelocity({0, 1});
  piece.GetFloorable()->ApplyFloor(&floor);
  EXPECT_FALSE(FloorableUtil::IsFloored(piece));

  // Stepping back by the velocity gives 0,-3.5, so the path crosses the floor halfway, at 0.5,-4.
  // The piece is put there and loses only the speed into the floor.
  piece.GetMoveable()->SetPosition({1, -4.5f});
  piece.GetMoveable()->SetVelocity({1, -1});
  piece.GetFloorable()->ApplyFloor(&floor);
  EXPECT_THAT(PositionOf(piece), IsAt(0.5, -4));
  EXPECT_THAT(piece.GetMoveable()->GetVelocity(), IsAt(1, 0));
}

TEST_F(CarryingTest, APieceStaysOnItsFloorUntilItRisesOrPassesAnEnd) {
  SetFloorEnds({-2, -4}, {2, -4});
  IPiece& piece = Put(SocketAt("Floor"));
  // Each side of the tolerance is tried: 0.00004 above the floor still counts as on it, 0.001 does
  // not, and the same holds for 0.0001 and 0.001 past the end. Below the floor it stays at any of
  // the tried depths.
  const struct {
    Vector2 Position;
    bool Stays;
  } moves[] = {{{1, -3.99996f}, true},
               {{1, -5}, true},
               {{1, -3.999f}, false},
               {{2.0001f, -4}, true},
               {{2.001f, -4}, false}};
  for (auto [position, stays] : moves) {
    // Lifts the piece off first, so that each case starts from a fresh snap.
    piece.GetMoveable()->SetPosition({});
    piece.GetFloorable()->SnapToFloor(&Get<FloorSegment>("Pan/World/Floor"));
    piece.GetMoveable()->SetPosition(position);
    EXPECT_EQ(FloorableUtil::IsFloored(piece), stays) << position.X << " " << position.Y;
    // A piece that stays is pulled back to exactly -4, while one that leaves keeps the height it
    // was given.
    EXPECT_EQ(PositionOf(piece).Y == -4, stays || position.Y == -4);
  }
}

TEST_F(CarryingTest, AFlooredPieceThatIsDroppedGoesStraightToItsFloor) {
  IPiece& piece = Put(SocketAt("Air"), {0, -3});
  Land(piece);
  // It still counts as floored, so it must not fall again: no frame runs between these calls and
  // the checks.
  SocketAt("Air").Attach(&piece);
  EXPECT_EQ(HolderOf(piece), &SocketAt("Floor"));
  DetacherUtil::Detach(&SocketAt("Floor"), &piece);
  EXPECT_EQ(HolderOf(piece), &SocketAt("Floor"));
}

TEST_F(CarryingTest, AHeldPieceGoesWithItsScene) {
  IPiece& piece = Put(SocketAt("Air"), {-5, 3});
  Down(0, {-5, 3.5f});
  At().SetActive(false);
  // The hand must keep the piece below the scene's root, or it would remain on screen after the
  // scene is switched off.
  EXPECT_FALSE(piece.GetMoveable()->GetSceneObject().IsActive());
}

}  // namespace
