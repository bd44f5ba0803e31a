/*
 * Plays the packing scene with simulated touches and checks what becomes of the laundry, the
 * accessory, the suitcase and its lid. The fixture's constructor builds the scene and runs it
 * until the lid has opened once, so a PackingTest begins with a case that can take things. Its
 * tests fetch items from the clothesline, drag or tap them by the middle of their drawing, let
 * time pass and then read states, counts and positions. An Item is a Ref that tests false once its
 * object has been destroyed. The last fixture starts empty, for a test that needs only a suitcase.
 */
#include <gmock/gmock.h>

#include <set>

#include "engine/drawing/Renderer.h"
#include "engine/physics/joints/DistanceJoint.h"
#include "engine/sound/AudioSource.h"
#include "playsets/kestrow/story/packing/Clothesline.h"
#include "playsets/kestrow/story/packing/Clothespin.h"
#include "playsets/kestrow/story/packing/Clothing.h"
#include "playsets/kestrow/story/packing/PackingSceneController.h"
#include "playsets/kestrow/story/packing/Suitcase.h"
#include "playsets/kestrow/story/packing/SuitcaseLid.h"
#include "playsets/kestrow/story/tazzle/TazzleFace.h"
#include "tests/playsets/kestrow/KestrowFixture.h"

namespace Kestrow::Testing {

struct PackingTest : KestrowFixture {
  using Item = Engine::Ref<Packing::PackableObject>;
  using State = Packing::PackableObject::State;
  using Vector2 = Engine::Vector2;

  static constexpr Vector2 OverTheCase{0.2f, -0.5f}, TopOfPile{0.2f, -2.1f}, BesideTheCase{-5, 0},
      FrontOfCase{0.5f, -3.8f};

  // With the lid open.
  PackingTest() {
    BuildScene("packing");
    RunUntil([&] { return Lid().IsFirstOpenComplete(); });
  }
  Packing::Clothesline& Line() { return Get<Packing::Clothesline>("Clothesline"); }
  Packing::Suitcase& Case() { return Get<Packing::Suitcase>("Suitcase"); }
  Packing::SuitcaseLid& Lid() { return Get<Packing::SuitcaseLid>("Suitcase/Lid"); }
  bool IsEnding() { return Get<Packing::PackingSceneController>().IsNavigating(); }
  float Rim() { return Case().GetTransform().GetPosition().Y; }
  // The point is fixed in the lid's own space and so turns with it. Ask for it again before each
  // touch, because an earlier result no longer lies on a lid that has moved.
  Vector2 OnLid() { return Lid().GetTransform().PointToScene({2.8f, 0.3f}).XY(); }
  static Vector2 MiddleOf(const Item& item) {
    return item->GetComponentInChildren<Engine::Renderer>()->GetBounds().Center.XY();
  }

  // The finger stays down.
  void Pull(Vector2 from, Vector2 to) {
    Press(from);
    for (float step = 1; step <= 20; ++step) Move(Vector2::Lerp(from, to, step / 20));
    Wait(0.2f);
  }
  void Drag(Vector2 from, Vector2 to) {
    Pull(from, to);
    Release(to);
  }
  // Returns once nothing is passing through the opening any more. It hands back the item it was
  // given, since the slot on the line may hold nothing or another piece by then.
  Item Pack(Item item) {
    Tap(MiddleOf(item));
    RunUntil([&] { return !Case().IsOpeningInUse(); });
    return item;
  }
  // Adds the free rope between two bodies to the rope that runs across them. A joint with distance
  // 2, its own anchor at -0.5 and the connected one at 0.5 counts as 2 + 0.5 + 0.5 = 3.
  float GetRopeLength() {
    float length = 0;
    for (auto* joint : Line().GetComponentsInChildren<Engine::DistanceJoint>()) {
      // An end that is tied to no body spans no gap between two of them, so it adds nothing.
      if (!joint->GetConnectedBody()) continue;
      length += joint->GetDistance() + joint->GetConnectedAnchor().X - joint->GetAnchor().X;
    }
    return length;
  }
};

TEST_F(PackingTest, APieceStaysOnTheLineUnlessItIsPulledFarOrTappedWithTheLidOpen) {
  Item piece = Line().GetClothing(1);
  // 0.8 units is too short a pull; the next test shows that 1.5 is enough.
  Drag(MiddleOf(piece), MiddleOf(piece) - Vector2(0, 0.8f));
  EXPECT_EQ(piece->GetCurrentState(), State::Waiting);
  Wait(1);

  Pull(OnLid(), {0, 0});
  ASSERT_TRUE(Lid().IsPartiallyClosed());
  // Another finger, because the first one still holds the lid half closed. The same tap with the
  // lid open would send the piece to the case.
  Press(MiddleOf(piece), 2);
  Release(MiddleOf(piece), 2);
  EXPECT_EQ(piece->GetCurrentState(), State::Waiting);
  EXPECT_TRUE(piece->IsAttached());
}

TEST_F(PackingTest, AQuickPullTakesAPieceOffTheLineThoughNoPhysicsStepSeesItsEnd) {
  Item piece = Line().GetClothing(0);
  const Vector2 middle = MiddleOf(piece);
  Press(middle);
  // There is no Move or Wait in between, so the whole distance is known only when the finger goes
  // up. A check made in physics steps alone would leave the piece attached.
  Release(middle - Vector2(0, 1.5f));
  EXPECT_FALSE(piece->IsAttached());
}

TEST_F(PackingTest, WhatIsDroppedBesideTheCaseGoesWithItsPegsAndAnotherComes) {
  Item piece = Line().GetClothing(2), accessory = Line().GetActiveAccessory();
  Drag(MiddleOf(accessory), BesideTheCase);
  Drag(MiddleOf(piece), BesideTheCase);
  // The slot is empty at once and is filled again only after a while, so callers must expect null
  // in between.
  EXPECT_EQ(Line().GetClothing(2), nullptr);
  Wait(3);
  EXPECT_FALSE(piece);
  EXPECT_FALSE(accessory);
  EXPECT_NE(Line().GetClothing(2), nullptr);
  EXPECT_NE(Line().GetActiveAccessory(), nullptr);
  EXPECT_EQ(At().GetComponentsInChildren<Packing::Clothespin>().size(), 6u);
  EXPECT_EQ(Case().GetCount(), 0);
}

TEST_F(PackingTest, WhatIsLetGoOnTheFrontHopsOverTheRimAndWhatIsPulledStraightDownGoesIn) {
  Item accessory = Line().GetActiveAccessory();
  auto isInFront = [&] {
    return accessory->GetTransform().GetPosition().Z < Case().GetTransform().GetPosition().Z;
  };
  Drag(MiddleOf(accessory), FrontOfCase);
  ASSERT_EQ(accessory->GetCurrentState(), State::Fold);
  // The item changes depth at the top of its hop. Its lower edge, the middle less half its height,
  // must have cleared the rim by then, or it would be seen cutting through the front of the case.
  RunUntil([&] { return !isInFront(); });
  EXPECT_GT(MiddleOf(accessory).Y - accessory->GetHalfHeight(), Rim() - 0.1f);

  for (int slot : {0, 2}) {
    const Vector2 middle = MiddleOf(Line().GetClothing(slot));
    Drag(middle, middle - Vector2(0, 3));
  }
  Wait(1.5f);
  // The accessory and the two pieces from slots 0 and 2.
  EXPECT_EQ(Case().GetCount(), 3);
}

TEST_F(PackingTest, AllKindsComeNeverTwoAlikeAndTheRopeKeepsItsLength) {
  std::set<Packing::PackableObjectType> seen;
  for (int round = 0; round < 20; ++round) {
    std::set<Packing::PackableObjectType> hanging;
    // A set drops duplicates, so its size is 3 only if the three kinds differ. This has to be
    // checked before the merge below, which moves the entries out of it.
    for (int slot = 0; slot < 3; ++slot) hanging.insert(Line().GetClothing(slot)->GetObjectType());
    ASSERT_EQ(hanging.size(), 3u);
    ASSERT_NEAR(GetRopeLength(), 10, 0.001f);
    seen.merge(hanging);
    seen.insert(Line().GetActiveAccessory()->GetObjectType());

    Drag(MiddleOf(Line().GetActiveAccessory()), FrontOfCase);
    // The pair of slots moves on each round: 0 and 1, then 1 and 2, then 2 and 0. One piece stays
    // behind, and the newcomers must differ from it as well.
    for (int slot : {round % 3, (round + 1) % 3}) Tap(MiddleOf(Line().GetClothing(slot)));
    // Long enough for the empty slots to be filled, since the next round uses them without a check
    // for null.
    Wait(3);
  }
  EXPECT_EQ(seen.size(), 32u);
  // Twenty rounds of one accessory and two pieces.
  EXPECT_EQ(Case().GetCount(), 60);
  EXPECT_FALSE(Case().IsOpeningInUse());
}

// Pieces from the left of the line are tilted clockwise, and come upright from just under 360 degrees.
TEST_F(PackingTest, TheNextItemHidesTheTopOneWhichComesBackAsItWas) {
  Item first = Pack(Line().GetClothing(0));
  Wait(1);
  const Vector2 rest = MiddleOf(first);
  EXPECT_NEAR(rest.X, 0.2f, 0.01f);
  EXPECT_NEAR(rest.Y + first->GetHalfHeight(), Rim() + 0.55f, 0.02f);

  Item second = Pack(Line().GetActiveAccessory());
  Wait(1);
  EXPECT_EQ(first->GetCurrentState(), State::Hide);
  EXPECT_FALSE(first->GetSceneObject().IsActive());

  // Taking the top item away must wake the hidden one, at the place where it rested before.
  Drag(TopOfPile, BesideTheCase);
  Wait(1.5f);
  EXPECT_FALSE(second);
  EXPECT_EQ(Case().GetCount(), 1);
  EXPECT_LT(Vector2::Distance(MiddleOf(first), rest), 0.01f);
}

struct PackableObjectTest : KestrowFixture {};

TEST_F(PackableObjectTest, AThingThatCannotFoldShrinksToTheWidthOfTheSuitcase) {
  // The thing is kinematic so that it does not fall while the test waits, and the lid's script is
  // off so that it plays no part.
  Build(R"(
    Children:
      - {Name: Camera, Template: templates/demo/camera.yaml}
      - Name: Suitcase
        Template: templates/kestrow/packing/suitcase.yaml
        Override: {Lid: {Components: {Kestrow.Packing.SuitcaseLid: {Enabled: false}}}}
      - Name: Thing
        Position: [3, 2]
        Components: {Engine.RigidBody: {BodyType: Kinematic}, Kestrow.Packing.PackableObject: null}
        Children: [{Name: Look, Scale: 2, Picture: pictures/kestrow/packing/accessories/ball.svg}])");
  auto& thing = Get<Packing::PackableObject>("Thing");
  auto getWidth = [&] { return Get<Engine::Renderer>("Thing/Look").GetBounds().Size().X; };
  Wait(1);
  ASSERT_NEAR(getWidth(), 3.2f, 0.02f);
  thing.SetState(Packing::PackableObject::State::BeginPacking);
  Wait(2);
  EXPECT_EQ(thing.GetCurrentState(), Packing::PackableObject::State::TopOfSuitcase);
  // From 3.2 to 2 is a factor of 0.625, applied to a picture that the scene had already scaled by
  // 2.
  EXPECT_NEAR(getWidth(), 2, 0.02f);
}

TEST_F(PackingTest, AnItemThatIsSnatchedBackBeforeItRestsDoesNotHoldTheLidOpen) {
  Item item = Line().GetActiveAccessory();
  Drag(MiddleOf(item), OverTheCase);
  RunUntil([&] { return item->GetCurrentState() == State::TopOfSuitcase; });
  // The item is already on top but has not settled, so it still blocks the opening. Snatching it
  // now must free the opening, or the lid could not be pulled shut below.
  ASSERT_TRUE(Case().IsOpeningInUse());
  Press(MiddleOf(item), 2);
  Move({4, 0}, 2);
  ASSERT_EQ(item->GetCurrentState(), State::Dragging);

  Pull(OnLid(), {2, -2.3f});
  Wait(0.5f);
  EXPECT_LT(Lid().GetRotation(), 10);
}

TEST_F(PackingTest, AClosingLidPacksAtOnceWhatIsStillInTheAir) {
  Item first = Line().GetClothing(0), last = Line().GetClothing(2);
  Tap(MiddleOf(first));
  Tap(MiddleOf(last));
  Tap(OnLid());
  RunUntil([&] { return Lid().GetRotation() < 80; });
  // Both were still on their way when the lid was tapped. They are packed in the order of the
  // taps, so the later one ends on top and hides the other.
  EXPECT_EQ(first->GetCurrentState(), State::Hide);
  EXPECT_EQ(last->GetCurrentState(), State::TopOfSuitcase);
  EXPECT_NEAR(MiddleOf(last).X, 0.2f, 0.01f);
  EXPECT_FALSE(Case().IsOpeningInUse());
  // It does not look out above the lid, either.
  for (int frame = 0; frame < 25; ++frame) {
    RunFrames();
    // A top item rests 0.55 above the rim, so this leaves 0.11 for it to overshoot.
    EXPECT_LT(MiddleOf(last).Y + last->GetHalfHeight(), Rim() + 0.66f) << frame;
  }
}

TEST_F(PackingTest, EachTapTurnsASwingingLidRound) {
  Tap(OnLid());
  RunUntil([&] { return Lid().GetRotation() < 30; });
  Tap(OnLid());
  RunUntil([&] { return Lid().GetRotation() > 60; });
  // The lid was turned back before it shut, so the scene must go on.
  EXPECT_FALSE(IsEnding());
  Tap(OnLid());
  Wait(0.3f);
  EXPECT_LT(Lid().GetRotation(), 50);
}

TEST_F(PackingTest, ALidShutByFingerClicksOnceAndEndsTheSceneWhenLetGo) {
  auto& click = Get<Engine::AudioSource>("Suitcase/Lid");
  int clicks = 0;
  auto listen = [&] {
    // Looks before it runs a frame, so a click that began before the call is counted too. Stopping
    // the sound keeps one click from being counted again in the next frame.
    for (int frame = 0; frame < 50; ++frame, RunFrames())
      if (click.IsPlaying()) ++clicks, click.Stop();
  };
  Pull(OnLid(), {0, 0});
  Move({2, -3});
  listen();
  // The lid is shut but still held, and only letting go may end the scene.
  EXPECT_FALSE(IsEnding());
  Release({2, -3});
  listen();
  EXPECT_EQ(clicks, 1);
  EXPECT_TRUE(IsEnding());
}

TEST_F(PackingTest, IdlingMovesTheCatsEyesAndEndsTheSceneOnlyWithSomethingPacked) {
  Tazzle::TazzleFace& face = Get<Tazzle::TazzleController>("Tazzle").GetFace();
  RunUntil([&] { return face.GetLookTarget() == &Lid().GetTransform(); });
  Wait(1.8f);
  ASSERT_NE(face.GetLookTarget(), nullptr);
  EXPECT_NE(face.GetLookTarget()->GetComponent<Packing::Clothing>(), nullptr);
  // Longer than the 11.2 seconds that end the scene further down, but here the case is empty.
  Wait(12);
  EXPECT_FALSE(IsEnding());

  Pack(Line().GetClothing(1));
  // With something packed, the scene ends between 9 and 11.2 seconds after the item has settled.
  Wait(9);
  EXPECT_FALSE(IsEnding());
  Wait(2.2f);
  EXPECT_TRUE(IsEnding());
  EXPECT_LT(Lid().GetRotation(), 130);
}

}  // namespace Kestrow::Testing
