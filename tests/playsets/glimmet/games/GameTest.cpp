/*
 * Plays the prize wheel, the strongman, the moles, the barn doors and the silo bell, and checks
 * what is lit, held, moved or heard. Touches go through the finger helpers; where the way of
 * touching does not matter, a test applies a force or raises a sensor's event directly. The wheel
 * and the strongman are built by their fixtures' constructors. The moles, the barn and the bell
 * are built inside each test, since their fields differ or the fixture is shared.
 */
#include "playset/core/inventory/PieceSKUList.h"
#include "playsets/glimmet/moles/BoopAMoleDriver.h"
#include "playsets/glimmet/strongman/ScoreAnimationOnForce.h"
#include "tests/playsets/glimmet/games/GameFixture.h"

using namespace Engine;

namespace KippoPlayset::Testing {

namespace {

struct PrizeWheelTest : GameFixture {
  PrizeWheelTest() {
    BuildGame("prize-wheel");
    // After these six seconds a prize lies in Booth/Prize. Tests that need the place empty stash
    // that piece first.
    Wait(6);
  }
  // Gives the first lit segment in the order of the names, and throws if none is lit, so a wheel
  // without lights fails loudly and not with a wrong name.
  SceneObject& LitSegment() const {
    for (const char* name : {"Bears", "Bunnies", "Sea", "Dinos", "Mascots", "Toys"})
      if (SceneObject& segment = Part(std::string("Booth/Wheel/") + name);
          segment.FindChild("Light")->IsActive())
        return segment;
    throw std::logic_error("no segment is lit");
  }
  void Spin() {
    Tap(PositionOfPart("Booth/Hub") + Vector2(1, 1));
    Wait(6);
  }
};

// Six spins must give six different names, so no segment may come twice before each of the others
// has had its turn.
TEST_F(PrizeWheelTest, SixTapsWinFromEachListWithItsSegmentUnderThePointer) {
  std::set<std::string> won;
  for (int i = 0; i < 6; ++i) {
    Spin();
    SceneObject& segment = LitSegment();
    won.insert(segment.GetName());
    // The cosine is 1 at 0 degrees and at every full turn, so it does not matter how often the
    // wheel has gone round.
    EXPECT_NEAR(std::cos(segment.GetTransform().GetAngle() * DegreesToRadians), 1, 1e-3);
    EXPECT_TRUE(segment.GetComponentInChildren<Pieces::PieceSKUList>()->Contains(KindIn("Booth/Prize")));
    EXPECT_GT(Part("Booth/Door").GetTransform().GetLocalPosition().Y, 2);
  }
  EXPECT_EQ(won.size(), 6u);
}

TEST_F(PrizeWheelTest, ANudgeWithinTheSegmentWinsNothing) {
  // The place is emptied first, so that anything found there at the end would have to be a new
  // win.
  Manager().StashPiece(As<Pieces::IPiece>(SocketAt("It/Booth/Prize").GetFirstContent()));
  Vector2 rim = PositionOfPart("Booth/Hub") + Vector2(0, 2.5f);
  // Half a unit sideways at a radius of 2.5 turns the wheel by about 11 degrees, and slowly, over
  // 40 frames.
  Drag(rim, rim + Vector2(0.5f, 0), 40);
  Wait(6);
  EXPECT_EQ(KindIn("Booth/Prize"), "");
}

TEST_F(PrizeWheelTest, WhatCannotBeThrownAwayIsPutOnTheGroundOutOfSight) {
  Manager().StashPiece(As<Pieces::IPiece>(SocketAt("It/Booth/Prize").GetFirstContent()));
  // The block takes the prize's place, so the spin has to move it away before it can put a new
  // prize there.
  Pieces::IPiece& toy = PutIn("Booth/Prize");
  Spin();
  EXPECT_EQ(HolderOf(toy), &SocketAt("Floor"));
  EXPECT_LT(PositionOf(toy).X, 0);
}

TEST_F(PrizeWheelTest, PrizesNeverRunOutAndDoNotFillTheGround) {
  for (int i = 0; i < 12; ++i) Spin();
  // Twelve spins bring more prizes than the six pieces on the ground, so older ones must have gone
  // back to the supply.
  EXPECT_EQ(SocketAt("Floor").GetCount(), 6);
  // Then a child collects the bears, farther along the path.
  auto& bears = *Part("Booth/Wheel/Bears").GetComponentInChildren<Pieces::PieceSKUList>();
  // Putting down every bear until the supply is 0 leaves none to win, unless the wheel takes some
  // back from the ground. The six spins then pass each segment, the bears too.
  for (const std::string& kind : bears.GetAll())
    while (Manager().GetInventorySupply(kind) > 0) Put(SocketAt("Floor"), {-30, -5.5f}, kind);
  for (int i = 0; i < 6; ++i) {
    Spin();
    EXPECT_NE(KindIn("Booth/Prize"), "") << LitSegment().GetName();
  }
}

TEST_F(PrizeWheelTest, AToyInViewIsNeverTakenBack) {
  // At the edge half of it can still be seen.
  const float edge = Camera::GetMain()->GetSceneRect().Right();
  std::vector<Pieces::IPiece*> shown;
  auto& bears = *Part("Booth/Wheel/Bears").GetComponentInChildren<Pieces::PieceSKUList>();
  for (const std::string& kind : bears.GetAll())
    while (Manager().GetInventorySupply(kind) > 0)
      shown.push_back(&Put(SocketAt("Floor"), {shown.empty() ? edge + 0.5f : 5, -5.5f}, kind));
  for (int i = 0; i < 6; ++i) {
    Spin();
    for (Pieces::IPiece* bear : shown) ASSERT_EQ(HolderOf(*bear), &SocketAt("Floor"));
  }
}

struct StrongmanTest : GameFixture {
  using Tower = Glimmet::Spots::StrongMan::ScoreAnimationOnForce;

  StrongmanTest() { BuildGame("strongman"); }
  int CountLit() const {
    int lit = 0;
    for (int i = 1; i <= 8; ++i) lit += Part("Tower/Tier" + std::to_string(i)).IsActive();
    return lit;
  }
  // Until the lights are down again.
  int WatchHighest() {
    // Looks at the lights before each of 240 frames and keeps the highest count. The check for 0
    // afterwards also makes sure that the next case starts dark.
    int highest = 0;
    for (int i = 0; i < 240; ++i, RunFrames()) highest = std::max(highest, CountLit());
    EXPECT_EQ(CountLit(), 0);
    return highest;
  }
};

TEST_F(StrongmanTest, TheLightsClimbAsHighAsTheStrongestForce) {
  struct Case {
    float First, Second;
    int Lit;
  };
  // The count follows the stronger force, whichever comes first: 0.5 then 0.2 stays at 4 tiers,
  // and 0.3 then 0.7 climbs on to 6, as 0.7 of 8 tiers is 5.6. A force of 3 is past the scale and
  // lights all 8, the one case with the gong.
  for (Case c : {Case{0.1f, 0, 1}, Case{0.5f, 0.2f, 4}, Case{0.3f, 0.7f, 6}, Case{3, 0, 8}}) {
    Part<Tower>("Tower").ApplyForce({0, c.First});
    RunFrames(2);
    Part<Tower>("Tower").ApplyForce({0, c.Second});
    EXPECT_EQ(WatchHighest(), c.Lit) << c.First;
    EXPECT_EQ(VolumeOf("Sounds/Gong") > 0, c.Lit == 8);
  }
}

TEST_F(StrongmanTest, AFasterSwingScoresMoreAndHalfASwingNothing) {
  Vector2 head = PositionOfPart("Hammer") + Vector2(-1.2f, 1.8f),
          pad = PositionOfPart("Hammer") + Vector2(-2, -0.8f);
  // The way from head to pad goes down by 2.6. This drag goes down by only 0.8 and lifts, so the
  // hammer never strikes.
  Drag(head, head + Vector2(-0.8f, -0.8f), 40);
  EXPECT_EQ(WatchHighest(), 0);
  for (auto [frames, least, most] : {std::tuple(6, 8, 8), std::tuple(60, 1, 3)}) {
    Down(1, head);
    // The moves are written out because Drag would lift the finger at the end. Here the score is
    // watched while the finger still holds the hammer on the pad.
    for (int i = 1; i <= frames; ++i) Move(1, Vector2::Lerp(head, pad, static_cast<float>(i) / frames));
    EXPECT_THAT(WatchHighest(), testing::AllOf(testing::Ge(least), testing::Le(most))) << frames;
    Up(1, pad);
    Wait(1);
  }
  // Pulled back and let go, it strikes by itself.
  Drag(head, head + Vector2(1.2f, 0.4f), 30);
  EXPECT_GT(WatchHighest(), 4);
  Tap(head);
  EXPECT_GT(WatchHighest(), 0);
}

TEST_F(StrongmanTest, ItFindsItsVoiceAlsoIfItWasSwitchedOffAtTheStart) {
  Part("Tower").SetActive(false);
  Part("Tower").SetActive(true);
  // So soon after the tower is switched on again, the force is not heard yet. The same force two
  // seconds later must be.
  Part<Tower>("Tower").ApplyForce({0, 0.1f});
  EXPECT_EQ(VolumeOf("Sounds/Ding"), -1);
  Wait(2);
  Part<Tower>("Tower").ApplyForce({0, 0.1f});
  EXPECT_GT(VolumeOf("Sounds/Ding"), 0);
}

struct MolesTest : GameFixture {
  using Driver = Glimmet::Spots::BoopAMole::BoopAMoleDriver;
  using State = Driver::GameState;

  void BuildMoles(const std::string& fields) {
    // The fields are pasted between the driver's own braces, so a test passes them as a plain list
    // with commas.
    BuildGame("moles", "Components: {Glimmet.Spots.BoopAMole.BoopAMoleDriver: {" + fields + "}}");
  }
  void WaitFor(State state) {
    RunUntil([&] { return Part<Driver>().GetState() == state; });
  }
  void Boop(const std::string& mole) {
    // Raises the sensor's event without a finger, so a mole can be booped in any state of the
    // game, wherever it is.
    Part<Glimmet::Effects::BlockablePassiveTouchSensor>(mole + "Mole/Sensor").OnTrigger.Raise();
  }
};

TEST_F(MolesTest, TheShowComesWheneverTheMolesAreBoopedAndOnlyOnce) {
  for (const char* lights : {"", ", Lights: []"}) {
    // The first entry is empty, so this runs only in the second round. It takes the old scene down
    // before the next one is built.
    if (*lights) Destroy(&At()), RunFrames();
    BuildMoles(std::string("MolePauseRange: [2, 2]") + lights);
    // After a win the game is at Draw again, which is where the next pass begins. Each pass boops
    // all three moles in another state and must still reach Win, stay there for more than 120
    // frames and then go on to Draw, not to a second show.
    for (State when : {State::Draw, State::Play, State::Paused}) {
      WaitFor(when);
      for (const char* mole : {"Left", "Middle", "Right"}) Boop(mole);
      WaitFor(State::Win);
      EXPECT_GT(CountFramesUntil([&] { return Part<Driver>().GetState() != State::Win; }), 120);
      EXPECT_EQ(Part<Driver>().GetState(), State::Draw) << static_cast<int>(when);
    }
  }
}

TEST_F(MolesTest, ABoopedMoleStaysUpWithItsOwnLightsAndTheNextGameIsFaster) {
  // With the chances of one and of two moles at 0, all three take part, and the test boops all
  // three to win.
  BuildMoles("Probability1Mole: 0, Probability2Moles: 0");
  auto isPaused = [&] { return Part<Driver>().GetState() == State::Paused; };
  int firstRise = CountFramesUntil(isPaused);
  Vector2 up = PositionOfPart("MiddleMole");
  Tap(up + Vector2(0, 1.5f));
  Wait(5);
  EXPECT_THAT(PositionOfPart("MiddleMole"), IsAt(up.X, up.Y));
  // Of the nine lights, 4 to 6 belong to the middle mole, and the others must stay dark while only
  // it has been booped.
  for (int i = 1; i <= 9; ++i)
    EXPECT_EQ(Part("Lights/Light" + std::to_string(i)).IsActive(), i >= 4 && i <= 6) << i;
  Boop("Left");
  Boop("Right");
  WaitFor(State::Win);
  WaitFor(State::Draw);
  // Both counts end when the game reaches Paused. The second must be at least three frames
  // shorter.
  EXPECT_LT(CountFramesUntil(isPaused), firstRise - 2);
}

using FarmTest = GameFixture;

TEST_F(FarmTest, TheBarnsDoorsMirrorEachOtherBetweenTheirStops) {
  BuildGame("barn");
  // The right door may be 0.15 off its stop, since it may still be settling, but the left door
  // must be its exact mirror image.
  auto expectOpen = [&](float x) {
    Wait(2);
    EXPECT_NEAR(PositionOfPart("Doors/RightDoor").X, x, 0.15);
    EXPECT_FLOAT_EQ(PositionOfPart("Doors/LeftDoor").X, -PositionOfPart("Doors/RightDoor").X);
  };
  Tap({1, -2});
  expectOpen(2.1f);
  Tap({-3, -2});
  expectOpen(0);
  // The left door is pulled 7 units, far more than it can travel, and must end at the same stop as
  // after a tap.
  Drag({-1, -2}, {-8, -2}, 10);
  expectOpen(2.1f);
  // A slow drag of one unit takes the right door from 2.1 to about 1.1, which is within 0.15 of
  // 1.05, and there it stays.
  Drag({3, -2}, {2, -2}, 30);
  expectOpen(1.05f);
}

TEST_F(FarmTest, ABellThatLeansOnItsMalletRingsOnce) {
  // The mallet is pulled upwards, so it leans on the wall, at whatever angle the bell hangs.
  BuildGame("silo-bell",
            "Components: {Glimmet.Spots.Silo.BellDriver: {StrikeBounce: 0}}, Override: {"
            "Mallet: {Angle: 1, Components: {KippoPlayset.Core.Pendulum: {Gravity: -0.02}}},"
            "Bell: {Angle: 7, Components: {KippoPlayset.Core.Pendulum: {Gravity: 0.001, Damping: 0.2}}}}");
  auto& ring = Part<KippoAudio::AudioSetElement>("Sounds/Ring");
  size_t most = 0;
  // Keeps the greatest number of players that sound at one time. A bell that struck again on every
  // frame of contact would pile them up, and one that never rang would leave 0.
  for (int i = 0; i < 600; ++i, RunFrames()) most = std::max(most, ring.GetAudioPlayers().size());
  EXPECT_EQ(most, 1u);
}

}  // namespace

}  // namespace KippoPlayset::Testing
