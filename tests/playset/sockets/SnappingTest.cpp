/*
 * A piece that is let go is offered to the sockets around it, and these tests settle which one
 * takes it, by distance, speed, finger, floor and blockers, and what happens to a stack that grows
 * too tall. Most scenes add shelves and doors under Pan/World/Places, and the names of the sockets
 * serve as results: Air means that nothing took the piece, Top is the socket on another piece. The
 * later tests cover the maps behind that choice, the hints that show free sockets, and the force
 * and spring that answer an arrival.
 */
#include "engine/drawing/Camera.h"
#include "engine/drawing/MeshRenderer.h"
#include "playset/core/detaching/DetacherUtil.h"
#include "playset/core/snapping/SnappingForce.h"
#include "playset/core/snapping/SnappingPieceAcceptor.h"
#include "playset/core/snapping/SocketScaleSpring.h"
#include "tests/playset/PieceFixture.h"

using namespace Engine;
using namespace KippoPlayset;
using namespace KippoPlayset::Sockets;
using namespace KippoPlayset::Testing;
using KippoPlayset::Pieces::IPiece;
using testing::ElementsAre;

namespace {

struct SnappingTest : PieceFixture {
  // Lets go of a piece there, and tells the name of the socket that takes it.
  std::string Drop(IPiece& piece, Vector2 position, Vector2 velocity = {}) {
    // The piece goes through Air whatever held it before, so every drop starts alike. Place and
    // velocity are set while it is there, ahead of the detach, because the choice of socket
    // depends on both.
    SocketAt("Air").Attach(&piece);
    piece.GetMoveable()->SetPosition(position);
    piece.GetMoveable()->SetVelocity(velocity);
    DetacherUtil::Detach(&SocketAt("Air"), &piece);
    return HolderOf(piece)->GetName();
  }
  std::vector<IPiece*> Stack(Socket& socket, int count) {
    std::vector<IPiece*> stack;
    // Builds upwards, so stack[0] is the bottom piece. The step to the next socket runs only after
    // a piece has been added, which keeps back() valid; a count of 0 gives an empty stack.
    for (Socket* top = &socket; count-- > 0; top = stack.back()->GetSocket()) stack.push_back(&Put(*top));
    return stack;
  }
  static std::string Door(const std::string& name, Vector2 position, bool allowsEating = false) {
    return Format(
        "{{Name: {0}, Position: [{1}, {2}], Components: [KippoUtils.Depth.Layer, Engine.BoxCollider, "
        "KippoPlayset.Sockets.SocketBlocker: {{AllowsEating: {3}}}]}}",
        name, position.X, position.Y, allowsEating ? "true" : "false");
  }
};

TEST_F(SnappingTest, OffersTheNearestFreeSocketInReachToASlowPiece) {
  // The order of the list matters: BackDoor comes before Left and does not cover it, while Door
  // comes after Hidden and does.
  BuildScene(Door("BackDoor", {0, 0}) + "," + Shelf("Right", {1, 0}) + "," + Shelf("Left", {0, 0}) + "," +
             Shelf("Hidden", {4, 0}) + "," + Door("Door", {4, 0}) + "," + Shelf("Taken", {-4, 0}));
  Put(SocketAt("Taken"));
  IPiece& piece = Put(SocketAt("Air"));
  const struct {
    Vector2 Position, Velocity;
    const char* Socket;
  } cases[] = {{{0.6f, 0.5f}, {}, "Right"}, {{0.5f, 0}, {}, "Left"},        {{0, 1.7f}, {}, "Air"},
               {{0, 0}, {0.5f, 0}, "Air"},  {{0.2f, 0}, {0.3f, 0}, "Left"}, {{4, 0}, {}, "Air"},
               {{-4, -0.7f}, {}, "Air"},    {{-4, 0.2f}, {}, "Top"}};
  for (auto [position, velocity, socket] : cases)
    EXPECT_EQ(Drop(piece, position, velocity), socket) << position.X << " " << position.Y;
  // Relies on the last case above, which left the piece on top of the one in Taken.
  EXPECT_THAT(PositionOf(piece), IsAt(-4, 1));

  At("Pan/World/Places/Door").SetActive(false);
  EXPECT_EQ(Drop(piece, {4, 0.3f}, {0.1f, 0}), "Hidden");
  EXPECT_EQ(piece.GetMoveable()->GetVelocity(), Vector2());
}

TEST_F(SnappingTest, APieceGoesWhereTheFingerIsThatLetsItGo) {
  // The extents count from the centre to each side, so the area spans -1 to 1 across and -0.5 to
  // 4.5 in height.
  BuildScene(Shelf("Window", {0, 0},
                   "Components: {KippoPlayset.Sockets.FingerArea: {Center: [0, 2], Extents: [1, 2.5]}}"));
  IPiece &piece = Put(SocketAt("Air"), {-5, 3}), &other = Put(SocketAt("Air"), {5, 3});
  auto carry = [&](IPiece& held, Vector2 position) {
    // The position of a piece is its foot, so the finger takes hold 0.8 above it.
    Down(0, PositionOf(held) + Vector2(0, 0.8f));
    Wait(0.5f);
    Move(0, position);
    Wait(0.5f);
    Up(0, position);
    return HolderOf(held)->GetName();
  };
  EXPECT_EQ(carry(piece, {1.2f, 4}), "Air");
  EXPECT_EQ(carry(piece, {0.8f, 4}), "Window");
  // The finger is inside the area, but Window already holds the first piece, so the second lands
  // on top of that one.
  EXPECT_EQ(carry(other, {-0.8f, 4}), "Top");
  EXPECT_EQ(carry(other, {0, -1}), "Air");
}

TEST_F(SnappingTest, APieceThatIsSetDownStaysThereBeforeTheLargestPlace) {
  BuildScene(Shelf("Window", {0, 0},
                   "Components: {KippoPlayset.Sockets.FingerArea: {Center: [0, -1], Extents: [4, 4]}}"));
  Put(SocketAt("Floor"), {0, -4});
  IPiece& piece = Put(SocketAt("Air"));
  // The finger is inside Window's area, -4 to 4 by -5 to 3, in every case, yet Window comes last.
  // The socket on the floor piece, at (0, -3), takes what is near it. A foot 0.4 or 0.5 above the
  // floor at -4 counts as set down and stays in Air to land; at 0.8 above, Window takes it.
  const struct {
    Vector2 Foot;
    const char* Socket;
  } cases[] = {{{0, -3}, "Top"},
               {{0.4f, -2.6f}, "Top"},
               {{1.1f, -3.5f}, "Air"},
               {{2, -3.6f}, "Air"},
               {{2, -3.2f}, "Window"}};
  for (auto [foot, socket] : cases) {
    SocketAt("Air").Attach(&piece);
    piece.GetMoveable()->SetPosition(foot);
    piece.GetMoveable()->SetVelocity({});
    Down(0, foot + Vector2(0, 0.8f));
    Up(0, foot + Vector2(0, 0.8f));
    EXPECT_EQ(HolderOf(piece)->GetName(), socket) << foot.X << " " << foot.Y;
  }
}

TEST_F(SnappingTest, AMapFollowsSocketsThatMoveComeAndGo) {
  BuildScene(Shelf("A", {1, 9}) + "," + Shelf("B", {2, 0}) + "," + Shelf("C", {3, -9}));
  auto between = [&](float min, float max) {
    std::string names;
    for (const auto& point : Get<SocketProximityMap>("Pan/World/Places").GetPoints({min, 0}, {max, 0}))
      names += point->GetSocket()->GetName();
    return names;
  };
  EXPECT_EQ(between(1.5f, 2.5f), "B");
  // A range whose ends are the wrong way round is empty.
  EXPECT_EQ(between(9, 0), "");
  Get<Core::Moveable>("Pan/World/Places/A").SetPosition({4, 0});
  Get<Core::Moveable>("Pan/World/Places/C").SetPosition({0.5f, 0});
  // Points come in order of their X, not of the scene: C at 0.5, B at 2, A at 4.
  EXPECT_EQ(between(0, 9), "CBA");
  IPiece& piece = Put(SocketAt("Floor"), {3, 0});
  SocketAt("B").Attach(&piece);
  // B and the socket on its new piece share one X, so either may come first. Only the length of
  // the names is compared.
  EXPECT_EQ(between(1, 3).size(), std::string("BTop").size());
  // A moves and is switched off with no query in between, so the map has to cope with a change to
  // a socket that is already gone.
  Get<Core::Moveable>("Pan/World/Places/A").SetPosition({5, 0});
  At("Pan/World/Places/A").SetActive(false);
  SocketAt("Air").Attach(&piece);
  EXPECT_EQ(between(0, 9), "CB");
}

TEST_F(SnappingTest, AnArrivalPushesTheBottomOfTheStackByItsJumpAndMass) {
  BuildScene(Shelf("Seat", {2, 0}, "Components: {KippoPlayset.Sockets.SnappingForce: {ForceClamp: 2}}"));
  std::vector<Vector2> forces;
  auto& force = Get<SnappingForce>("Pan/World/Places/Seat");
  force.OnForceAt.Add([&](Vector2 push, Vector2 position) {
    EXPECT_THAT(position, IsAt(2, 0));
    forces.push_back(push);
  });
  // Two pieces drop by 0.5 onto the seat: a mass of 2 times -0.5 gives the push of -1.
  Drop(*Stack(SocketAt("Air"), 2)[0], {2, 0.5f});
  // The third place is at height 2, so a piece from -3 jumps up by 5, which the clamp cuts to 2.
  // The push still applies at the seat, not where the piece arrived.
  Put(*SocketAt("Seat").GetChildSocket()->GetChildSocket(), {2, -3});
  EXPECT_THAT(forces, ElementsAre(IsAt(0, -1), IsAt(0, 2)));
}

TEST_F(SnappingTest, AStackShedsWhatIsTooMuchAndTakesMoreOnceItIsLifted) {
  BuildScene(Shelf("Shelf", {0, -2}));
  Stack(SocketAt("Shelf"), 2);
  std::vector<IPiece*> more = Stack(SocketAt("Air"), 2);
  // Two pieces stand on the shelf and two arrive. The third fits and the fourth is shed to Air;
  // dropped again, it is refused, since the stack is full.
  EXPECT_EQ(Drop(*more[0], {0, 0}), "Top");
  EXPECT_EQ(HolderOf(*more[1]), &SocketAt("Air"));
  EXPECT_EQ(Drop(*more[1], {0, 1}), "Air");

  SocketAt("Floor").Attach(more[0]);
  more[0]->GetMoveable()->SetPosition({5, -4});
  // The same piece that could carry nothing as the third of its stack takes a rider once it is the
  // first.
  EXPECT_EQ(Drop(*more[1], {5, -3}), "Top");
}

TEST_F(SnappingTest, WithoutADestinationTheSurplusGoesToTheSpotCalledAir) {
  const char* text = R"(
    Children:
      - {{Name: Base, Components: [KippoPlayset.Sockets.Socket, KippoPlayset.Sockets.PruneStackSize]}}
      - {{Name: Ground, Components: [KippoPlayset.Sockets.Socket, KippoPlayset.Spots.{0}]}}
      - {{Name: {1}, Components: [KippoPlayset.Sockets.Socket, KippoPlayset.Spots.{0}]}})";
  const struct {
    // A spot called air in any case wins, even over Ground, which comes before it. Without that
    // name the first AirSpot serves. A plain Spot does not count whatever its name, so the surplus
    // stays on top and the one warning is logged.
    const char *Spot, *Name, *Holder;
  } cases[] = {{"Air.AirSpot", "AIR", "AIR"}, {"Air.AirSpot", "air2", "Ground"}, {"Spot", "air", "Top"}};
  BuildScene();
  for (auto [spot, name, holder] : cases) {
    SceneObject& tree = Engine::Testing::BuildTree(Format(text, spot, name));
    EXPECT_EQ(HolderOf(*Stack(*tree.GetComponentInChildren<Socket>(), 2)[1])->GetName(), holder);
  }
  EXPECT_THAT(log.Take(), ElementsAre(testing::HasSubstr("PruneStackSize: Missing destination socket")));
}

TEST_F(SnappingTest, AStackIsCutWhereItReachesBehindABlockerOrOutOfView) {
  BuildScene(Shelf("Low", {0, 0},
                   "Components: {KippoPlayset.Sockets.PruneBlockedStack: {Destination: //Pan/World/Air}}") +
             "," + Door("Door", {0, 2}) + "," + Shelf("High", {5, 4.5f}));
  for (const char* shelf : {"Low", "High"}) {
    std::vector<IPiece*> stack = Stack(SocketAt("Air"), 3);
    // The third piece rides 2 above the first. On Low it would stand at (0, 2), where Door is, and
    // on High at (5, 6.5), out of view.
    Vector2 position = SocketAt(shelf).GetPosition() + Vector2(0.5f, 0.25f);
    EXPECT_EQ(Drop(*stack[0], position, {0.1f, 0}), shelf);
    EXPECT_EQ(SocketAt(shelf).GetNestedChildCount(), 2);
    EXPECT_EQ(HolderOf(*stack[2]), &SocketAt("Air"));
    // The piece that is cut off keeps the place and velocity it had on the way instead of moving
    // to the shelf with the other two.
    EXPECT_THAT(PositionOf(*stack[2]), IsAt(position.X, position.Y + 2));
    EXPECT_THAT(stack[2]->GetMoveable()->GetVelocity(), IsAt(0.1, 0));
  }
}

TEST_F(SnappingTest, OnACrowdedFloorTheStackThatArrivesIsCutAndNoOther) {
  BuildScene();
  // So low a view that the top of a stack's second piece is above it.
  Get<Camera>("Camera").GetTransform().SetLocalPosition({0, -8.5f, -500});
  Socket& floor = SocketAt("Floor");
  IPiece& first = Put(floor, {-5, -4});
  IPiece& bystander = Put(*Put(*first.GetSocket()).GetSocket());

  std::vector<IPiece*> stack = Stack(SocketAt("Air"), 3);
  stack[0]->GetMoveable()->SetPosition({5, -4});
  floor.Attach(stack[0]);
  EXPECT_EQ(HolderOf(*stack[1]), stack[0]->GetSocket());
  EXPECT_EQ(HolderOf(*stack[2]), &SocketAt("Air"));
  // This stack is just as tall, but it was built piece by piece and nothing new reached its foot,
  // so the arrival of the other must leave it whole.
  EXPECT_EQ(&HolderOf(bystander)->GetRootSocket(), &floor);
}

TEST_F(SnappingTest, AMouthIsBlockedOnlyByWhatForbidsEating) {
  BuildScene(Door("Bars", {0, 0}, true) + "," + Door("Door", {0.6f, 0}));
  auto& map = Get<SocketBlockerMap>();
  EXPECT_TRUE(map.IsBlocked({0, 0}, 0));
  EXPECT_FALSE(map.IsEaterBlocked({0, 0}, 0));
  // Door covers 0.3 but not 0, where only Bars stands, and Bars lets eaters through.
  EXPECT_TRUE(map.IsEaterBlocked({0.3f, 0}, 0));
  // Seen from the layer of Bars itself, Bars is not in front and blocks nothing.
  EXPECT_FALSE(map.IsBlocked({0, 0}, Get<KippoUtils::Depth::Layer>("Pan/World/Places/Bars").GetRank()));
}

TEST_F(SnappingTest, HintsMarkTheFreeSocketsInView) {
  // Taken is full with one piece, so neither it nor the socket on that piece earns a hint. Far
  // lies out of view at 30.
  BuildScene(Shelf("Free", {1, 2}) + "," + Shelf("Taken", {4, 0}, "With: {MaxStack: 1}") + "," +
             Shelf("Far", {30, 0}) +
             R"(, {Name: Hints, Components: {KippoPlayset.Sockets.SnappingSocketHintRenderer:
                  {Camera: //Camera, SnappingPieceAcceptor: .., Mesh: pictures/demo/pieces/ball.svg}}})");
  Put(SocketAt("Taken"));
  RunFrames();
  std::vector<Vector2> hints;
  // A renderer may exist without showing, so only the enabled ones count as hints.
  for (const auto* hint : At("Pan/World/Places/Hints").GetComponentsInChildren<MeshRenderer>())
    if (hint->IsEnabled()) hints.push_back(hint->GetTransform().GetPosition().XY());
  EXPECT_THAT(hints, ElementsAre(IsAt(1, 2)));
}

TEST_F(SnappingTest, AScaleSpringGrowsFromNearlyNothing) {
  BuildScene(Shelf("Tree", {},
                   "Components: {KippoPlayset.Sockets.SocketScaleSpring: {Stiffness: 0.1, Damping: 0.2}}"));
  auto& spring = Get<SocketScaleSpring>("Pan/World/Places/Tree");
  spring.SetScale(0);
  spring.UpdateSpring();
  // A scale of 0 is raised to 0.01. The first step then adds 0.1 * (1 - 0.01) = 0.099, with no
  // speed yet to damp, which makes 0.109.
  EXPECT_NEAR(spring.GetScale(), 0.109, 1e-5);
  for (int i = 0; i < 100; ++i) spring.UpdateSpring();
  EXPECT_NEAR(spring.GetScale(), 1, 1e-3);
}

}  // namespace
