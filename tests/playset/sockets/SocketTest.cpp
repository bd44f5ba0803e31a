/*
 * Attaching and detaching is followed here through its events, its counts of pieces and mass, and
 * the size, angle and layer a piece takes from its socket. The constructor builds two shelves, A
 * and B, for each test, beside the fixture's own Air and Floor. The later tests turn to what runs
 * on top of that: the order of work within a frame, and the messages a spot sends to a stack. Both
 * compare lines of text in the order they were written.
 */
#include "playset/core/pieces/Piece.h"
#include "playset/core/sockets/SocketManager.h"
#include "playset/core/spots/SpotManager.h"
#include "playset/scene/PlaysetSceneController.h"
#include "tests/playset/PieceFixture.h"

using namespace Engine;
using namespace KippoPlayset;
using namespace KippoPlayset::Sockets;
using namespace KippoPlayset::Testing;
using KippoPlayset::Pieces::IPiece;
using testing::ElementsAre;

namespace {

struct SocketTest : PieceFixture {
  SocketTest() { BuildScene(Shelf("A", {-3, 0}) + "," + Shelf("B", {3, 0}, "Scale: 0.5, Angle: 30")); }

  void Record(Socket& socket, const std::string& name) {
    // The two events for children are written down as "above": they tell of a change anywhere in
    // the stack on that socket.
    const std::pair<Socket::PieceEvent*, const char*> all[] = {
        {&socket.OnWillAttach, "will attach"},
        {&socket.OnContentAdded, "added"},
        {&socket.OnDidAttach, "did attach"},
        {&socket.OnWillDetach, "will detach"},
        {&socket.OnDidDetach, "did detach"},
        {&socket.OnDidAttachInChildren, "did attach above"},
        {&socket.OnDidDetachInChildren, "did detach above"}};
    for (auto [event, what] : all)
      event->Add([this, line = name + " " + what](Socket&, ISocketable&) { events.push_back(line); });
  }

  std::vector<std::string> events;
};

TEST_F(SocketTest, APieceLeavesOneSocketBeforeItEntersTheNext) {
  IPiece &base = Put(SocketAt("B")), &piece = Put(SocketAt("A"));
  Record(SocketAt("A"), "A");
  Record(SocketAt("B"), "B");
  Record(*base.GetSocket(), "top");
  base.GetSocket()->Attach(&piece);
  // Attaching to the socket that already holds the piece, and detaching from one that no longer
  // does, must both pass without an event.
  base.GetSocket()->Attach(&piece);
  SocketAt("A").Detach(&piece);
  EXPECT_THAT(events,
              ElementsAre("A will detach", "A did detach", "A did detach above", "top will attach",
                          "top added", "top did attach", "top did attach above", "B did attach above"));
  EXPECT_EQ(&piece.GetSocketable()->GetRoot(), base.GetSocketable());
  EXPECT_EQ(&piece.GetSocket()->GetRootSocket(), &SocketAt("B"));
}

TEST_F(SocketTest, CountsWholeStacksAsTheyComeAndGo) {
  IPiece &base = Put(SocketAt("A")), &carrier = Put(SocketAt("B"));
  IPiece& rider = Put(*carrier.GetSocket());
  // The carrier brings its rider along, so A counts base, carrier and rider, and B is left with
  // nothing. Each piece has a mass of 1.
  base.GetSocket()->Attach(&carrier);
  EXPECT_EQ(SocketAt("A").GetNestedChildCount(), 3);
  EXPECT_EQ(base.GetSocket()->GetNestedChildMass(), 2);
  EXPECT_EQ(SocketAt("B").GetNestedChildMass(), 0);
  // Taking the rider from the very top has to lower the count at the root as well, from 3 to 2.
  SocketAt("B").Attach(&rider);
  EXPECT_EQ(SocketAt("A").GetNestedChildMass(), 2);
}

TEST_F(SocketTest, APieceTakesOnTheSocketsSizeAndAngleOnlyWhileItIsThere) {
  IPiece& piece = Put(SocketAt("B"));
  const Transform& transform = piece.GetMoveable()->GetTransform();
  EXPECT_NEAR(transform.GetScale().X, 0.5, 1e-4);
  EXPECT_NEAR(transform.GetAngle(), 30, 1e-3);
  SocketAt("Air").Attach(&piece);
  EXPECT_NEAR(transform.GetScale().X, 1, 1e-4);
  EXPECT_NEAR(transform.GetAngle(), 0, 1e-3);
  // Air resets size and angle but leaves the piece where it was.
  EXPECT_THAT(PositionOf(piece), IsAt(3, 0));
  EXPECT_GT(piece.GetSocketable()->GetLayer()->GetRank(), SocketAt("Air").GetLayer()->GetRank());
}

TEST_F(SocketTest, RefusesThePieceThatCarriesIt) {
  IPiece& base = Put(SocketAt("A"));
  // The base would stand on its own rider, and the chain of sockets would have no root. The
  // attempt is logged once and changes nothing.
  Put(*base.GetSocket()).GetSocket()->Attach(&base);
  EXPECT_EQ(log.Take().size(), 1u);
  EXPECT_EQ(HolderOf(base), &SocketAt("A"));
}

TEST_F(SocketTest, ForgetsAPieceThatIsDestroyed) {
  SceneObject& stray =
      Build("Components: [KippoPlayset.Pieces.Piece, KippoPlayset.Sockets.Socketable]", &At());
  Put(SocketAt("A")).GetSocket()->Attach(stray.GetComponent<IPiece>());
  EXPECT_EQ(SocketAt("A").GetNestedChildCount(), 2);
  Destroy(&stray);
  RunFrames();
  EXPECT_EQ(SocketAt("A").GetNestedChildCount(), 1);
}

class StepRecorder final : public Component, public virtual Spots::ISpotDriver {
 public:
  // OnStep has to be set before the first frame runs, as calling an empty std::function throws.
  void UpdateDriver() override { OnStep(); }
  std::function<void()> OnStep;
};

TEST_F(SocketTest, AFrameStepsSpotsThenSocketsThenDelayedCallsUnlessPaused) {
  IPiece& piece = Put(SocketAt("Air"));
  auto& manager = Get<SocketManager>();
  auto note = [&](std::string what) {
    // The piece starts at height 0 and falls only when the sockets are stepped, so its height
    // tells whether that has happened yet.
    events.push_back(what + (PositionOf(piece).Y < 0 ? " after" : " before"));
  };
  auto& spot = At().AddComponent<StepRecorder>();
  spot.OnStep = [&] { note("spot"); };
  Get<Spots::SpotManager>().AddDriver(spot);
  manager.DelayCall([&] {
    note("call");
    // A call that is asked for during a delayed call waits for the next frame and does not run in
    // the same one.
    manager.DelayCall([&] { note("next call"); });
  });

  Get<KippoPlayset::Scene::PlaysetSceneController>().SetPaused(true);
  RunFrames(3);
  Get<KippoPlayset::Scene::PlaysetSceneController>().SetPaused(false);
  RunFrames(3);
  // The three paused frames leave no trace. Of the three that follow, the first gives "spot
  // before" and "call after", the second "spot after" and "next call after", the third only "spot
  // after".
  EXPECT_THAT(events,
              ElementsAre("spot before", "call after", "spot after", "next call after", "spot after"));
}

class MessageRecorder final : public Component, public virtual Spots::ISpotMessageReceiver {
 public:
  // Shared by the recorders on all pieces, so that one list shows the order between them. It
  // outlives a test and has to be cleared before use.
  inline static std::vector<std::string> s_Heard;
  void ReceiveMessage(const Spots::SpotMessage& message) override {
    bool isAttached = dynamic_cast<const Spots::AttachedMessage*>(&message);
    s_Heard.push_back(GetName() + (isAttached ? " enters " : " leaves ") + message.GetSender()->GetName());
  }
};

TEST_F(SocketTest, ASpotTellsAWholeStackByTheExactKindsThatEachPieceAsksFor) {
  ClassInfo::Of<MessageRecorder>();
  auto make = [&](const char* name, const char* spot) {
    // The rule is left open at the end: the text below adds the kind of message and the closing
    // brace, once for each of the two kinds.
    std::string rule = Format(
        "KippoPlayset.Spots.SpotMessageRouting: {{Receiver: ., SpotType: KippoPlayset.Spots.{0}, "
        "MessageType: KippoPlayset.Spots.",
        spot);
    return Build(Format(R"(
      Name: {0}
      Components:
        - KippoPlayset.Pieces.Piece: {{SpotMessageRouter: .}}
        - KippoPlayset.Sockets.Socketable
        - KippoPlayset.Spots.SpotMessageRouter
        - "{2}"
        - {1}AttachedMessage}}
        - {1}DetachedMessage}}
      Children: [{{Name: Top, Components: [KippoPlayset.Sockets.Socket]}}])",
                        name, rule, ClassInfo::Of<MessageRecorder>().GetFullName()),
                 &At())
        .GetComponent<IPiece>();
  };
  // Plain asks for Spot itself, and Air is an AirSpot, so it hears nothing, yet the message still
  // reaches Chick above it. Floor sends nothing that any of the three asks for.
  IPiece *bird = make("Bird", "Air.AirSpot"), *plain = make("Plain", "Spot"),
         *chick = make("Chick", "Air.AirSpot");
  bird->GetSocket()->Attach(plain);
  plain->GetSocket()->Attach(chick);
  MessageRecorder::s_Heard.clear();
  SocketAt("Air").Attach(bird);
  SocketAt("Floor").Attach(bird);
  EXPECT_THAT(MessageRecorder::s_Heard,
              ElementsAre("Bird enters Air", "Chick enters Air", "Bird leaves Air", "Chick leaves Air"));
}

}  // namespace
