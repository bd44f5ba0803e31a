/*
 * Plays the dunk tank: a piece on the seat falls when the lever opens the flaps, and ends up among
 * the floats of the pond. The tests work the lever by a tap, a drag or a weight on its tray, and
 * read the outcome from the left flap's rest angle and from where the piece hangs in the scene.
 * The last two look at the floats themselves, at how they bob, go away and drift apart.
 */
#include "playset/core/rotation/RotationSpring.h"
#include "playsets/glimmet/pond/FloatingSocketDriver.h"
#include "tests/playsets/glimmet/games/GameFixture.h"

using namespace Engine;

namespace KippoPlayset::Testing {

namespace {

struct DunkTankTest : GameFixture {
  DunkTankTest() { BuildGame("dunk-tank"); }
  // Reads where the flap is bound for, not where it is, so the answer changes before the flap has
  // swung.
  bool IsOpen() const { return Part<Core::RotationSpring>("LeftFlap").GetRestAngle() != 0; }
  Vector2 Target() const { return Part("Lever").GetTransform().PointToScene({2.1f, -0.3f, 0}).XY(); }
  bool Floats(Pieces::IPiece& piece) const {
    return piece.GetMoveable()->GetSceneObject().GetPath().find("Floats") != std::string::npos;
  }
};

TEST_F(DunkTankTest, TheTenthRiderFallsAsLongAsTheFirst) {
  std::set<int> durations;
  for (int i = 0; i < 10; ++i) {
    Pieces::IPiece& rider = PutIn("Seat");
    Tap(Target());
    durations.insert(CountFramesUntil([&] { return Floats(rider); }));
    RunUntil([&] { return !IsOpen(); });
  }
  // Equal times leave a single entry in the set: ten riders, one number from 16 to 39 frames.
  EXPECT_THAT(durations, testing::ElementsAre(testing::AllOf(testing::Gt(15), testing::Lt(40))));
}

TEST_F(DunkTankTest, ARiderWhoIsCaughtStaysCaught) {
  Pieces::IPiece& rider = PutIn("Seat");
  Tap(Target());
  // A whole fall takes more than 15 frames, so after five the rider is caught in the air.
  RunFrames(5);
  PutIn("Lever/Tray").GetSocket()->Attach(&rider);
  Wait(2);
  EXPECT_FALSE(Floats(rider));
}

TEST_F(DunkTankTest, AWeightHoldsTheLeverDownAndBringsItBackDownAfterATap) {
  Pieces::IPiece& weight = PutIn("Lever/Tray");
  Wait(4);
  EXPECT_TRUE(IsOpen());
  Tap(Target());
  EXPECT_FALSE(IsOpen());
  Wait(1.2f);
  EXPECT_TRUE(IsOpen());
  Manager().StashPiece(&weight);
  EXPECT_FALSE(IsOpen());
}

TEST_F(DunkTankTest, ADraggedLeverGoesToTheNearerEnd) {
  for (auto [way, opens] : {std::pair(0.42f, false), std::pair(0.8f, true)}) {
    Drag(Target(), Target() - Vector2(0, way), 30);
    // The turning point lies between these two: 0.42 springs back, 0.8 goes through.
    EXPECT_EQ(IsOpen(), opens) << way;
    Wait(3);
    EXPECT_FALSE(IsOpen());
  }
}

TEST_F(DunkTankTest, AFloatGoesWithItsPieceUnlessThatIsBackAtOnce) {
  Pieces::IPiece& duck = PutIn("Pond/Floats/Duck1/Socket");
  Sockets::Socket& socket = *HolderOf(duck);
  SocketAt("Air").Attach(&duck);
  // No frame runs in between, so the float stays although its piece was gone for a moment.
  socket.Attach(&duck);
  Wait(8);
  ASSERT_TRUE(Floats(duck));
  // It never quite comes to rest.
  float before = PositionOf(duck).Y, farthest = 0;
  for (int i = 0; i < 40; ++i, RunFrames())
    farthest = std::max(farthest, std::abs(PositionOf(duck).Y - before));
  EXPECT_THAT(farthest, testing::AllOf(testing::Gt(0.02f), testing::Lt(0.2f)));

  Manager().StashPiece(&duck);
  RunFrames(3);
  EXPECT_EQ(Part("Pond/Floats").FindChild("Duck1"), nullptr);
}

TEST_F(DunkTankTest, WhoRidesOnARubberDuckAndWhoFloatsDriftApart) {
  auto& floats = Part<Glimmet::Spots::Floating::FloatingSocketDriver>("Pond/Floats");
  for (bool ridesFirst : {true, false}) {
    Pieces::IPiece &duck = Put(SocketAt("Air"), {}, "RubberDuck"), &bear = Put(SocketAt("Air"), {}, "Bear"),
                   &cat = Put(SocketAt("Air"), {}, "Cat");
    floats.TemporarilySocketPiece(duck);
    if (ridesFirst) duck.GetSocket()->Attach(&bear);
    cat.GetMoveable()->SetPosition(PositionOf(duck));
    floats.TemporarilySocketPiece(cat);
    // Changes nothing if the bear rides already; otherwise he gets on only now, after the cat was
    // put on the very same spot.
    duck.GetSocket()->Attach(&bear);
    Wait(3);
    EXPECT_GT(std::abs(PositionOf(bear).X - PositionOf(cat).X), 1.6f) << ridesFirst;
    for (Pieces::IPiece* piece : {&bear, &cat, &duck}) Manager().StashPiece(piece);
    RunFrames(3);
  }
}

}  // namespace

}  // namespace KippoPlayset::Testing
