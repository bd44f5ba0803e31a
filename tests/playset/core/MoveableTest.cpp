/*
 * Checks how moving objects in a tree report changes to each other, keep a velocity relative to
 * their parent, answer to forces and gravity, and line up by their anchors. The first three tests
 * share one scene whose listeners write each event as a line of text, so one compare covers both
 * wording and order. The last two build a scene of their own and leave the shared pointers alone.
 */
#include "playset/core/aligning/Alignable.h"
#include "playset/core/motion/Dropper.h"
#include "playset/core/motion/ForceRouting.h"
#include "playset/core/motion/Moveable.h"
#include "tests/playset/FingerFixture.h"

using namespace Engine;
using namespace KippoPlayset::Core;
using namespace KippoPlayset::Testing;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct MoveableTest : FingerFixture {
  std::vector<std::string> heard;

  MoveableTest() {
    Build(R"(
      Children:
        - Name: Cart
          Position: [1, 0, 3]
          Angles: [0, 0, 90]
          Scale: [2, 2, 1]
          Components: {KippoPlayset.Core.Moveable: {}}
          Children:
            - Name: Plain
              Children: [{Name: Bear, Position: [1, 0, -1], Components: {KippoPlayset.Core.Moveable: {}}}]
        - {Name: Shelf, Position: [5, 5], Components: {KippoPlayset.Core.Moveable: {}}})");
    for (Moveable* moveable : At().GetComponentsInChildren<Moveable>()) {
      auto note = [this](const char* what) {
        return [this, what](Moveable& who, Vector2 by) {
          // Rounding keeps the small float errors of a 90 degree turn out of the compared text.
          heard.push_back(
              Format("{0} {1} {2},{3}", who.GetName(), what, std::lround(by.X), std::lround(by.Y)));
        };
      };
      moveable->OnDidMove.Add(note("moves"));
      moveable->OnDidAccelerate.Add(note("speeds"));
      moveable->OnDidMoveInHierarchy.Add([this](Moveable& who, Moveable& root) {
        heard.push_back(who.GetName() + " with " + root.GetName());
      });
    }
    cart = &Get<Moveable>("Cart");
    bear = &Get<Moveable>("Cart/Plain/Bear");
    shelf = &Get<Moveable>("Shelf");
  }
  // Empties the log while reading it, so a check sees only what came since the last Take.
  std::vector<std::string> Take() { return std::exchange(heard, {}); }

  Moveable *cart, *bear, *shelf;
};

TEST_F(MoveableTest, AllEnabledOnesBelowHearOfAChangeUnlessItIsNone) {
  cart->SetPosition({3, 1});
  cart->SetVelocity({0, 4});
  EXPECT_THAT(Take(), ElementsAre("Cart moves 2,1", "Bear moves 2,1", "Cart speeds 0,4", "Bear speeds 0,4"));
  EXPECT_EQ(bear->GetTransform().GetPosition().Z, 2);
  // Neither call is a real change: the velocity is the same, and a step of about 0.000002 counts
  // as none.
  cart->SetVelocity({0, 4});
  cart->SetPosition({3, 1.000002f});
  EXPECT_THAT(Take(), IsEmpty());
  bear->SetEnabled(false);
  // Announces a push without storing it, so the velocity is still 0,4 afterwards.
  Moveable::TriggerAccelerationEvent(cart, {1, 0});
  EXPECT_THAT(Take(), ElementsAre("Cart speeds 1,0"));
  EXPECT_THAT(cart->GetVelocity(), IsAt(0, 4));
}

TEST_F(MoveableTest, AVelocityTurnsWithTheParent) {
  // The Cart is turned by 90 degrees and scaled by 2, so 0,2 in the scene is 1,0 to the Bear. The
  // local value is the one that lasts: with the Cart at 180 degrees it becomes -2,0, which takes
  // the Bear from -1,0 to -3,0.
  bear->SetVelocity({0, 2});
  EXPECT_THAT(bear->GetLocalVelocity(), IsAt(1, 0));
  cart->GetTransform().SetLocalAngle(180);
  Take();
  bear->ApplyVelocity();
  EXPECT_THAT(Take(), ElementsAre("Bear moves -2,0"));
  EXPECT_THAT(bear->GetPosition(), IsAt(-3, 0));
}

TEST_F(MoveableTest, ItFollowsItsObjectToANewParentWhoeverMovedThat) {
  // As a Layer does before the socket asks.
  At("Cart").SetParent(&At("Shelf"));
  // The object already hangs below the Shelf, yet the first call must still announce it. The
  // second finds nothing new and stays silent.
  cart->SetParent(&At("Shelf"));
  cart->SetParent(&At("Shelf"));
  EXPECT_THAT(Take(), ElementsAre("Cart with Cart", "Bear with Cart"));
  EXPECT_THAT(bear->GetPosition(), IsAt(1, 2));
  // Away behind its back, and back to where it believes it is.
  cart->GetSceneObject().SetParent(nullptr);
  cart->SetParent(&At("Shelf"));
  EXPECT_EQ(cart->GetSceneObject().GetParent(), &At("Shelf"));

  // A listener takes the bear away in the middle of the news.
  cart->OnDidMove.Add([&](Moveable&, Vector2) { bear->SetParent(&At()); });
  Take();
  shelf->SetPosition({6, 5});
  EXPECT_THAT(Take(), ElementsAre("Shelf moves 1,0", "Cart moves 1,0", "Bear with Bear"));
}

TEST_F(MoveableTest, ThingsArePushedByTheirMassAndFall) {
  SceneObject& ball = Build(R"(
    Components:
      KippoPlayset.Core.Moveable: {}
      KippoPlayset.Core.MoveableForceApplier: {Moveable: ., Mass: 4}
      KippoPlayset.Core.ForceRouting: {Target: .}
      KippoPlayset.Core.Dropper: {Gravity: 0.5})");
  auto& item = ball.AddComponent<TestDraggable>();
  Get<ForceRouting>().ApplyForce({4, 0});
  // A force of 4 on a mass of 4 gives a sideways speed of 1. Gravity is added before each step, so
  // Y falls by 0.5 and then by 1. The null item changes nothing.
  for (int i = 0; i < 2; ++i) Get<Dropper>().ApplyDropper(&item);
  Get<Dropper>().ApplyDropper(nullptr);
  EXPECT_THAT(Get<Moveable>().GetPosition(), IsAt(2, -1.5));
}

TEST_F(MoveableTest, AnAlignableUsesItsOwnAnchorsAndNotItsRiders) {
  Build(R"(
    Components: {KippoPlayset.Core.Moveable: {}, KippoPlayset.Core.Alignable: {}}
    Children:
      - Name: Rider
        Components: {KippoPlayset.Core.Alignable: {}, KippoPlayset.Core.FootAnchor: {}, KippoPlayset.Core.ButtAnchor: {}}
      - {Name: Foot, Position: [0, -1], Components: {KippoPlayset.Core.FootAnchor: {}}})");
  Alignable& alignable = Get<Alignable>();
  std::vector<float> heights;
  auto note = [&](Alignable&, AlignableAnchor& anchor, Vector2) {
    heights.push_back(anchor.GetPosition().Y);
  };
  alignable.OnWillAlign.Add(note);
  alignable.OnDidAlign.Add(note);
  // The only ButtAnchor belongs to the Rider's own Alignable, so this neither moves nor notifies.
  alignable.AlignAnchorWithPoint(alignable.GetAnchor<ButtAnchor>(), {9, 9});
  alignable.AlignAnchorWithPoint(alignable.GetAnchor(AlignableAnchor::FindKind("FootAnchor")), {3, 4});
  // One height from before the move and one from after. The Rider's FootAnchor would have given 0
  // first.
  EXPECT_THAT(heights, ElementsAre(-1, 4));
  EXPECT_THAT(Get<Moveable>().GetPosition(), IsAt(3, 5));
}

}  // namespace
