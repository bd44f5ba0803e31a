/*
 * Feeds the treat machine and follows the food from the input, past the lamps, to a treat in the
 * output. Some tests let it run through, others disturb it with slow frames, a piece pulled out or
 * an empty supply. In each the lamps, the sockets and the supply show whether food was lost.
 */
#include "playset/scene/effects/MaterialColorer.h"
#include "tests/playsets/glimmet/games/GameFixture.h"

using namespace Engine;

namespace KippoPlayset::Testing {

namespace {

struct TreatMachineTest : GameFixture {
  static constexpr const char *Input = "Cart/Body/Input", *Output = "Cart/Body/Output";

  TreatMachineTest() { BuildGame("treat-machine"); }
  int CountLit() const {
    // Counts the lamps by their colorers. The search passes over inactive objects, so a dark lamp
    // adds nothing.
    return static_cast<int>(
        Part("Cart/Body/Lamps").GetComponentsInChildren<Effects::Color::MaterialColorer>().size());
  }
  void WaitUntilSinking(Pieces::IPiece& food) {
    // Food that is lower than 5.8 above the body has begun to sink into the machine.
    RunUntil([&] { return PositionOf(food).Y < PositionOfPart("Cart/Body").Y + 5.8f; });
  }
};

TEST_F(TreatMachineTest, AStackGoesThroughOneByOneAsTheTreatsAreTaken) {
  // The cherry stands in the banana's own socket and the block in the cherry's, so the machine
  // must hand the rest of the stack back to the input each time it swallows the lowest piece.
  Pieces::IPiece& banana = PutIn(Input, "Banana");
  Pieces::IPiece& cherry = Put(*banana.GetSocket(), banana.GetSocket()->GetPosition(), "Cherry");
  Put(*cherry.GetSocket(), cherry.GetSocket()->GetPosition());
  RunUntil([&] { return CountLit() == 5; });
  EXPECT_EQ(Part<Effects::Color::MaterialColorer>("Cart/Body/Lamps/Lamp5/Lit").GetColor(),
            banana.GetEdibleColors()[0]);
  Wait(5);
  EXPECT_THAT(KindIn(Output), testing::AnyOf("BananaCone", "BananaPop"));
  EXPECT_EQ(KindIn(Input), "Cherry");
  EXPECT_EQ(CountLit(), 0);

  // The cherry has to wait until the treat is taken, since the output is still full. The block is
  // no food, so it stays in the input and the output stays empty.
  SocketAt("Air").Attach(SocketAt(std::string("It/") + Output).GetFirstContent());
  Wait(5);
  EXPECT_THAT(KindIn(Output), testing::AnyOf("CherryCone", "CherryPop"));
  SocketAt("Air").Attach(SocketAt(std::string("It/") + Output).GetFirstContent());
  Wait(5);
  EXPECT_EQ(KindIn(Input), "Block");
  EXPECT_EQ(KindIn(Output), "");
}

TEST_F(TreatMachineTest, ALampThatWasStillDarkIsDarkAfterwards) {
  PutIn(Input, "Banana");
  RunUntil([&] { return CountLit() == 1; });
  // A lamp comes on every 0.4 seconds. Two slow frames make the next ones late, and the treat is not.
  for (int i = 0; i < 2; ++i) {
    Wait(0.37f);
    world.RunFrame(0.33);
  }
  int most = 0;
  for (int i = 0; i < 180; ++i, RunFrames()) most = std::max(most, CountLit());
  EXPECT_EQ(most, 4);
  EXPECT_NE(KindIn(Output), "");
  EXPECT_EQ(CountLit(), 0);
}

TEST_F(TreatMachineTest, FoodThatIsPulledOutDuringTheSwallowIsSaved) {
  Pieces::IPiece& banana = PutIn(Input, "Banana");
  WaitUntilSinking(banana);
  SocketAt("Air").Attach(&banana);
  Wait(5);
  EXPECT_TRUE(IsInPlay(banana));
  EXPECT_EQ(KindIn(Output), "");
  EXPECT_EQ(CountLit(), 0);
}

TEST_F(TreatMachineTest, WithoutATreatLeftTheFoodComesOutAsItWas) {
  // Uses up both kinds of treat a banana can become, so the machine has nothing to give but the
  // banana.
  for (const char* treat : {"BananaCone", "BananaPop"})
    while (Manager().GetInventorySupply(treat) > 0) Put(SocketAt("Air"), {7, 0}, treat);
  PutIn(Input, "Banana");
  Wait(5);
  EXPECT_EQ(KindIn(Output), "Banana");
}

}  // namespace

}  // namespace KippoPlayset::Testing
