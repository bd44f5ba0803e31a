/*
 * Plays with two machines side by side: the bank "It", which offers coins in its slot and takes
 * them in, and the register "Till", which counts what is put there. The tests put coins into
 * sockets or take them out, run frames and read the number on each machine's label. A coin has a
 * socket of its own, so coins and other pieces can be stacked on it.
 */
#include "playsets/glimmet/coins/CashMachine.h"
#include "tests/playset/spots/SpotFixture.h"

using namespace Engine;

namespace KippoPlayset::Testing {

namespace {

// "It" is a bank at x = -4, "Till" a register at x = 4.
struct CoinTest : SpotFixture {
  void BuildMachines(int count) {
    // The text begins inside the braces of "It", closes them after Count and leaves those of Till
    // open, so BuildSpot has to add the first and the last brace.
    BuildSpot(
        "Position: [-4, -4], Template: templates/playset/spots/cash-machine.yaml, With: {Class: "
        "Glimmet.Spots.CashMachine.CashMachine, Drawing: pictures/glimmet/cash-machine.svg, Coins: [Coin], "
        "Count: " +
            std::to_string(count) +
            "}}, {Name: Till, Position: [4, -4], Template: templates/playset/spots/cash-register.yaml, With: "
            "{Class: Glimmet.Spots.CoinMachine.CashRegister, Drawing: pictures/glimmet/register.svg, Coins: "
            "[Coin]}",
        Kind("Coin", 9));
  }
  std::string Shown(const std::string& machine = "It") {
    return Get<Text>("Pan/World/Places/" + machine + "/Front/Label").GetText();
  }
  Sockets::Socket& Slot() { return SocketAt("It/Socket"); }
  Pieces::IPiece& PutCoin(Sockets::Socket& socket) { return Put(socket, socket.GetPosition(), "Coin"); }
  Pieces::IPiece& TakeCoin() {
    RunUntil([&] { return !Slot().IsEmpty(); });
    Pieces::IPiece& coin = *As<Pieces::IPiece>(Slot().GetFirstContent());
    SocketAt("Air").Attach(&coin);
    return coin;
  }
};

TEST_F(CoinTest, ABankCountsTheCoinThatItOffersUntilItIsTaken) {
  BuildMachines(2);
  Wait(3);
  EXPECT_EQ(Slot().GetNestedChildCount(), 1);
  EXPECT_EQ(Shown(), "2");
  EXPECT_GT(VolumeOf("Sounds/Withdraw"), 0);
  EXPECT_EQ(VolumeOf("Sounds/Deposit"), -1);
  TakeCoin();
  EXPECT_EQ(Shown(), "1");
  TakeCoin();
  Wait(3);
  EXPECT_EQ(Shown(), "0");
  EXPECT_TRUE(Slot().IsEmpty());
}

TEST_F(CoinTest, ABankSwallowsACoinOnlyFromUnderAnother) {
  BuildMachines(0);
  Pieces::IPiece& lower = PutCoin(Slot());
  // The block is no coin, so the lower coin stays in the slot; the coin put there later is what
  // makes the bank swallow it.
  Pieces::IPiece& block = Put(*lower.GetSocket(), lower.GetSocket()->GetPosition());
  Wait(3);
  EXPECT_EQ(HolderOf(lower), &Slot());
  EXPECT_EQ(Shown(), "1");
  SocketAt("Air").Attach(&block);
  Pieces::IPiece& upper = PutCoin(*lower.GetSocket());
  Wait(4);
  EXPECT_FALSE(IsInPlay(lower));
  EXPECT_EQ(HolderOf(upper), &Slot());
  EXPECT_EQ(Shown(), "2");
}

TEST_F(CoinTest, AHalfSwallowedCoinComesBackUpWhenTheUpperOneIsTaken) {
  BuildMachines(0);
  Vector2 rest = Slot().GetPosition();
  Pieces::IPiece& lower = PutCoin(Slot());
  Pieces::IPiece& upper = PutCoin(*lower.GetSocket());
  // Half a unit down, the coin is on its way in but not yet swallowed.
  RunUntil([&] { return PositionOf(lower).Y < rest.Y - 0.5f; });
  SocketAt("Air").Attach(&upper);
  Wait(2);
  EXPECT_THAT(PositionOf(lower), IsAt(rest.X, rest.Y));
}

TEST_F(CoinTest, ARegisterCountsABurstAndItsCoinsReturnToTheirBankOnce) {
  BuildMachines(1);
  Pieces::IPiece& coin = TakeCoin();
  Part<Glimmet::Spots::CashMachine::CashMachine>().SetEnabled(false);
  SocketAt("Till/Socket").Attach(&coin);
  PutCoin(*coin.GetSocket());
  Wait(3);
  EXPECT_EQ(Shown("Till"), "2");
  // Only the coin that came from the bank returns there and brings its count from 0 to 1; the one
  // put on top never belonged to it.
  EXPECT_EQ(Shown(), "1");
  // The same piece again, fresh from the pool.
  PutCoin(SocketAt("Till/Socket"));
  PutCoin(*SocketAt("Till/Socket").GetChildSocket());
  Wait(3);
  // Two more coins, but the bank stays at 1: having gone back once, the piece no longer belongs to
  // it.
  EXPECT_EQ(Shown("Till"), "4");
  EXPECT_EQ(Shown(), "1");
  Wait(10);
  EXPECT_EQ(Shown("Till"), "0");
}

TEST_F(CoinTest, ACoinOutlivesItsBank) {
  BuildMachines(1);
  Pieces::IPiece& coin = TakeCoin();
  Destroy(&Part());
  RunFrames();
  EXPECT_TRUE(Manager().StashPiece(&coin));
}

}  // namespace

}  // namespace KippoPlayset::Testing
