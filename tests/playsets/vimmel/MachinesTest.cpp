/*
 * Runs the moving parts of the terminal: baggage belt, escalator, aircraft, security gate and
 * clock. BuildArea sets up one place from its template under the name It, and the other helpers
 * look up parts, sockets and drawing orders. A test then puts pieces into sockets or drives a part
 * directly, lets frames pass, and reads the outcome from holders, supplies, positions or sorting
 * orders.
 */
#include "playset/core/proximity/SocketProximityPoint.h"
#include "playsets/vimmel/aircraft/AircraftFloorer.h"
#include "playsets/vimmel/aircraft/AircraftMover.h"
#include "playsets/vimmel/carousel/CarouselOutlet.h"
#include "playsets/vimmel/escalator/EscalatorBelt.h"
#include "playsets/vimmel/hall/SortOrderOffset.h"
#include "tests/playset/PieceFixture.h"

using namespace Engine;
using namespace KippoPlayset;

namespace Vimmel {
namespace {

struct TerminalMachinesTest : KippoPlayset::Testing::PieceFixture {
  // One of the terminal's places as "It", with blocks, litter called "Paper" and a suitcase.
  void BuildArea(const std::string& file, const std::string& more = "") {
    // Luggage looks for its mask there.
    const std::string window =
        "{Name: Security, Children: [{Name: XRay, Children: [{Name: Window, Components: "
        "[Engine.MeshRenderer]}]}]}";
    // The extra text follows the template among the members of It, so it comes without braces
    // around the whole. It stands at (-7, -4), and the positions expected further down count from
    // there.
    BuildScene(
        "{Name: It, Position: [-7, -4], Template: templates/vimmel/places/" + file + ".yaml, " + more +
            "}, " + window,
        "{Template: templates/playset/kind.yaml, With: {SKU: Paper, Supply: 9, IsTrashable: true, "
        "Drawing: pictures/vimmel/litter/paper.svg}}, {Template: templates/vimmel/kinds/suitcases.yaml}");
  }
  // It brings nothing but litter.
  void BuildBelt(float frequency) {
    const std::string paper = "{Components: {KippoPlayset.Pieces.PieceSKUList: {SKUList: [Paper]}}}";
    BuildArea("baggage", "Components: {Vimmel.Spots.CarouselDriver: {Speed: 0.04, BaggageFrequency: " +
                             std::to_string(frequency) + "}}, Override: {Inlet/Odds: " + paper +
                             ", Inlet/Suitcases: " + paper + "}");
  }
  template <class T>
  T& Part(const std::string& path) {
    return Get<T>("Pan/World/Places/It/" + path);
  }
  static bool IsOpen(Sockets::Socket* socket) {
    return Sockets::SocketProximityPoint::FindInstance(socket)->IsEnabled();
  }
  int CountClosedSlots() {
    int count = 0;
    // A closed slot adds 1 and an open one 0. The slots are numbered from 1.
    for (int i = 1; i <= 6; ++i) count += !IsOpen(&SocketAt("It/Belt/Slot" + std::to_string(i)));
    return count;
  }
  int OrderOf(Pieces::IPiece& bag) {
    return bag.GetMoveable()
        ->GetSceneObject()
        .FindChild("Shell")
        ->FindChild("Inside")
        ->GetComponent<Renderer>()
        ->GetSortingOrder();
  }
};

TEST_F(TerminalMachinesTest, BaggageComesIntoEverySecondSlot) {
  BuildBelt(0.5f);
  // A slot passes in a second.
  Wait(6.5f);
  // Six slots pass in 6.5 seconds, and at a frequency of 0.5 three of them get a Paper. The odd
  // half second keeps the count away from the moment at which a slot passes.
  EXPECT_EQ(Manager().GetInventorySupply("Paper"), 9 - 3);
}

TEST_F(TerminalMachinesTest, BaggageThatIsCaughtInFlightLeavesNothingClosed) {
  BuildBelt(1);
  Sockets::Socket& carrier = SocketAt("It/Inlet/Carrier");
  RunUntil([&] { return !carrier.IsEmpty(); });
  auto* piece = As<Pieces::IPiece>(carrier.GetFirstContent());
  EXPECT_EQ(CountClosedSlots(), 1);
  EXPECT_FALSE(IsOpen(piece->GetSocket()));
  // While the piece flies, one slot of the belt and the socket on the piece itself are closed.
  // Taking it out of the carrier by hand has to open both again.
  SocketAt("Air").Attach(piece);
  EXPECT_EQ(CountClosedSlots(), 0);
  EXPECT_TRUE(IsOpen(piece->GetSocket()));
}

TEST_F(TerminalMachinesTest, TheOutletKeepsWhatStandsOnLitterOrIsPutOnItInMidAir) {
  BuildBelt(0);
  Pieces::IPiece& lower = Put(SocketAt("It/Belt/Slot6"), {}, "Paper");
  Pieces::IPiece& upper = Put(*lower.GetSocket(), {}, "Paper");
  Pieces::IPiece& rider = Put(*upper.GetSocket());
  RunUntil([&] { return HolderOf(lower) == &SocketAt("It/Outlet"); });
  EXPECT_EQ(HolderOf(rider), &SocketAt("Air"));
  RunFrames(5);
  // The litter is still in flight here. What is put on it goes straight to Air and takes over the
  // speed of the pile, which is still rising.
  Pieces::IPiece& late = Put(*upper.GetSocket());
  EXPECT_EQ(HolderOf(late), &SocketAt("Air"));
  EXPECT_GT(late.GetMoveable()->GetVelocity().Y, 0.1f);
  EXPECT_EQ(late.GetMoveable()->GetVelocity(), lower.GetMoveable()->GetVelocity());
  Wait(3);
  EXPECT_EQ(Manager().GetInventorySupply("Paper"), 9);
  // These are the rider and the late piece; the litter is back in the supply.
  EXPECT_EQ(SocketAt("Floor").GetCount(), 2);
}

TEST_F(TerminalMachinesTest, AnOutletThatTossesToANegativeHeightStillTakesLitter) {
  BuildArea("baggage",
            "Components: {Vimmel.Spots.CarouselDriver: {BaggageFrequency: 0}}, "
            "Override: {Outlet: {Components: {Vimmel.Spots.CarouselOutlet: {TossedHeight: -1}}}}");
  // The belt brings nothing at a frequency of 0, so a full supply of 9 means that this Paper was
  // taken in.
  Put(SocketAt("It/Belt/Slot6"), {}, "Paper");
  Wait(4);
  EXPECT_EQ(Manager().GetInventorySupply("Paper"), 9);
}

TEST_F(TerminalMachinesTest, TreadsKeepTheirSpacingAndTheirPathBothWays) {
  BuildArea("escalator");
  auto& belt = Part<Vimmel::Spots::EscalatorBelt>("Belt");
  auto& first = Part<Vimmel::Spots::EscalatorTread>("Belt/Tread1");
  for (float amount : {0.37f, -0.91f})
    for (int i = 0; i < 100; ++i) {
      belt.Move(amount);
      const float gap =
          Part<Vimmel::Spots::EscalatorTread>("Belt/Tread2").GetProgress() - first.GetProgress();
      // Progress wraps at 1, so the plain difference can be 1/9 - 1 = -8/9. Its floor is -1, and
      // taking that off gives 1/9 again.
      ASSERT_NEAR(gap - std::floor(gap), 1 / 9.0f, 1e-4);
      ASSERT_NEAR(first.GetTransform().GetPosition().X, -7 + 13 * first.GetProgress(), 1e-3);
    }
  // Halfway up the slope, and on the chord across the lower bend.
  EXPECT_NEAR(belt.CalculateTreadPosition(6.25f / 13).Y, -4 + 3.4f, 1e-3);
  // Progress times the width of 13 is the distance from the left end, so 2/13 asks for the height
  // at 2. The -4 is the height of It.
  EXPECT_NEAR(belt.CalculateTreadPosition(2.0f / 13).Y, -4 + 1.147f, 1e-3);
  // Adding 1 to so small a negative number rounds to exactly 1 in a float, yet progress has to
  // stay below 1.
  first.SetProgress(-1e-9f);
  EXPECT_LT(first.GetProgress(), 1);
}

TEST_F(TerminalMachinesTest, AnAircraftNeverPassesItsBoundsAndLandsOnce) {
  BuildArea("apron");
  auto& mover = Part<Vehicles::AircraftMover>("Racer");
  struct Counter : Component {
    void Count() { ++Landings; }
    int Landings = 0;
  };
  auto& counter = At().AddComponent<Counter>();
  Part<Vehicles::AircraftFloorer>("Racer").OnLandingForce.Add<&Counter::Count>(counter);
  for (const auto& [speed, bound] : {std::pair(9.0f, 23.5f), std::pair(-9.0f, -3.0f)}) {
    // The upward speed takes the aircraft off the ground, so that each of the two flights can end
    // in a landing.
    mover.SetVelocity({speed, 0.4f});
    for (int i = 0; i < 120; ++i) {
      RunFrames();
      // The sign makes one check do for both ways: going right it asks for X <= 23.5, going left
      // for X >= -3, with a small tolerance.
      ASSERT_LE(Sign(speed) * (mover.GetPosition().X - bound), 1e-4);
    }
    EXPECT_NEAR(mover.GetPosition().X, bound, 0.01);
    EXPECT_NEAR(mover.GetPosition().Y, -4.5f, 1e-4);
  }
  EXPECT_EQ(counter.Landings, 2);
}

TEST_F(TerminalMachinesTest, TheGateShiftsAWholeStackOnceAndFlipsOnlyForItsBottom) {
  BuildArea("security");
  Sockets::Socket& gate = SocketAt("It/XRay/Socket");
  // Its life begins in the gate.
  Pieces::IPiece& lower = Put(gate, {}, "Suitcase");
  // The gate holds the suitcase, and the trunk stands on the suitcase's own socket. Both must
  // still reach the same order, 2.
  Pieces::IPiece& upper = Put(*lower.GetSocket(), {}, "Trunk");
  RunFrames(2);
  EXPECT_TRUE(At("Pan/World/Places/It/XRay/Screen/Rays").IsActive());
  EXPECT_EQ(OrderOf(lower), 2);
  EXPECT_EQ(OrderOf(upper), 2);
  // One too many: it is cut off.
  EXPECT_EQ(OrderOf(Put(*upper.GetSocket(), {}, "Trolley")), -1);
  // Just the bottom piece is moved. The trunk goes with it and has to return to -1 too.
  SocketAt("Air").Attach(&lower);
  EXPECT_FALSE(At("Pan/World/Places/It/XRay/Screen/Rays").IsActive());
  EXPECT_EQ(OrderOf(lower), -1);
  EXPECT_EQ(OrderOf(upper), -1);
}

TEST_F(TerminalMachinesTest, TheClockHasThreeHands) {
  BuildArea("security",
            "Override: {Clock: {Components: {Vimmel.Spots.ClockHands: {SpecificTime: '15:30:45'}}}}");
  RunFrames();
  // Clockwise is negative. At 15:30:45 the hour hand has turned 15.5125 * 30 = 465.375 degrees, a
  // full turn and 105.375; the minute hand 30.75 * 6 = 184.5; the second hand 45 * 6 = 270. The
  // remainder drops full turns, so -105.375 and 254.625 count as the same angle.
  for (const auto& [hand, degrees] : {std::pair("Hour", -105.375f), {"Minute", -184.5f}, {"Second", -270.0f}})
    EXPECT_NEAR(
        std::remainder(
            At(std::string("Pan/World/Places/It/Clock/") + hand).GetTransform().GetLocalAngle() - degrees,
            360),
        0, 0.01)
        << hand;
}

}  // namespace
}  // namespace Vimmel
