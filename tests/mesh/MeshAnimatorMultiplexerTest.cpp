/*
 * Checks the multiplexer, which shows one of several animators below its object and hides the
 * rest, and two helpers used with it: an observer with delegates and a pool that picks the next
 * animator. The fixture makes three animators under one object before it adds the multiplexer.
 * Tests compare the active children with the recorded notices, since the order of hiding, stopping
 * and starting matters as much as the result.
 */
#include "mesh/MeshAnimatorMultiplexer.h"

#include "mesh/MeshAnimatorObserver.h"
#include "mesh/MeshAnimatorPool.h"
#include "tests/mesh/AnimatorFixture.h"

using namespace Engine;
using namespace KippoMesh;
using namespace KippoMesh::Testing;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// A frog that is idle, hops, and sits.
struct MeshAnimatorMultiplexerTest : AnimatorFixture {
  SceneObject& frog = SceneObject::Create("Frog");
  MeshAnimator& idle = MakeAnimator("Idle", &MakeAnimation(4, 10), &frog);
  MeshAnimator& hop = MakeAnimator("Hop", &MakeAnimation(4, 10), &frog);
  MeshAnimator& sit = MakeAnimator("Sit", &MakeAnimation(4, 10), &frog);
  // Added after its animators. From here on they are hidden until one is chosen.
  MeshAnimatorMultiplexer& multiplexer = frog.AddComponent<MeshAnimatorMultiplexer>();

  std::vector<std::string> GetShown() const {
    std::vector<std::string> names;
    // Looks at direct children only, in child order, whether or not they hold an animator.
    for (size_t i = 0; i < frog.GetChildCount(); ++i)
      if (frog.GetChild(i).IsActive()) names.push_back(frog.GetChild(i).GetName());
    return names;
  }
};

TEST_F(MeshAnimatorMultiplexerTest, ShowsAndPlaysOneAndStopsTheOthers) {
  EXPECT_THAT(GetShown(), IsEmpty()) << "none is chosen yet";
  multiplexer.Play(multiplexer.GetAnimator("Idle"));
  TakeNotices();
  // The old animator is hidden before it is stopped, so its stop notice already finds it inactive.
  When(idle, "stop", [&] { EXPECT_FALSE(idle.GetSceneObject().IsActive()); });
  multiplexer.Play(multiplexer.GetAnimator("Hop"), 2);
  EXPECT_THAT(TakeNotices(), ElementsAre("Idle stop", "Hop jump 2", "Hop play"));
  EXPECT_THAT(GetShown(), ElementsAre("Hop"));
  EXPECT_EQ(multiplexer.GetAnimator(), &hop);

  // Solo changes what is shown and leaves the playing state alone, unlike Play and Jump, which
  // stop the animator shown before.
  multiplexer.Solo(&sit);
  EXPECT_THAT(GetShown(), ElementsAre("Sit"));
  EXPECT_TRUE(hop.IsPlaying()) << "only hidden";
  multiplexer.Stop(&hop, 1);
  EXPECT_EQ(hop.GetCurrentIndex(), 1);
  EXPECT_FALSE(hop.IsPlaying());

  multiplexer.Play(&hop);
  multiplexer.Jump(&sit);
  EXPECT_FALSE(hop.IsPlaying());
  multiplexer.Play(&hop);
  // The same again with an index, as both forms of Jump must stop the other one.
  multiplexer.Jump(&sit, 2);
  EXPECT_FALSE(hop.IsPlaying());

  multiplexer.Play(&hop);
  // No animator has this key, so Play gets null: it hides and stops the current one and leaves
  // none chosen.
  multiplexer.Play(multiplexer.GetAnimator("Swim"));
  EXPECT_THAT(GetShown(), IsEmpty());
  EXPECT_FALSE(hop.IsPlaying());
  EXPECT_EQ(multiplexer.GetAnimator(), nullptr);
}

TEST_F(MeshAnimatorMultiplexerTest, OnlyAnimatorsOfItsLayersBelowItTakePart) {
  SceneObject& head = SceneObject::Create("Head", &frog);
  MeshAnimator& face = MakeAnimator("Face", &MakeAnimation(1, 10), &head);
  MeshAnimator& own = frog.AddComponent<MeshAnimator>();
  MeshAnimator& foreign = MakeAnimator("Duck", &MakeAnimation(1, 10));
  MeshAnimator& second = MakeAnimator("Hop", &MakeAnimation(1, 10), &frog);
  sit.GetSceneObject().SetLayer(7);
  LayerMask mask = LayerMask::All();
  // Takes layer 7 out of the mask, and with it the sitting frog.
  mask.Value &= ~LayerMask::Of(7).Value;
  multiplexer.SetLayerMask(mask);
  // A key is the path below the multiplexer's object, joined with dots. The order is that of the
  // children, so Face comes before the second Hop, which was made after Head. Equal keys both stay
  // in the list.
  EXPECT_THAT(multiplexer.GetKeys(), ElementsAre("Idle", "Hop", "Head.Face", "Hop"));
  EXPECT_THAT(multiplexer.GetAnimators(), ElementsAre(&idle, &hop, &face, &second));
  EXPECT_EQ(multiplexer.GetKey(&face), "Head.Face");
  EXPECT_EQ(multiplexer.GetAnimator("Hop"), &hop) << "the first of two";
  for (const MeshAnimator* other : {&own, &foreign, &sit}) EXPECT_FALSE(multiplexer.Contains(other));

  sit.GetSceneObject().SetActive(true);
  multiplexer.Play(&hop);
  // Head has no animator of its own and stays active. The second Hop is hidden, although it shares
  // its key with the one that plays.
  EXPECT_THAT(GetShown(), ElementsAre("Hop", "Sit", "Head")) << "the one left out is left alone";
  multiplexer.Play(&foreign);
  EXPECT_TRUE(foreign.GetSceneObject().IsActive());
  EXPECT_FALSE(foreign.IsPlaying());
}

TEST_F(MeshAnimatorMultiplexerTest, TheNextOneMayStartWhenOneHasEnded) {
  MeshAnimatorObserver& observer = hop.GetSceneObject().AddComponent<MeshAnimatorObserver>();
  // IsComplete tells a hop that ran to its end from one that was cut short, which sends the same
  // stop notice.
  observer.StopDelegate.Add([&](MeshAnimator& animator) {
    if (animator.IsComplete()) multiplexer.Play(&idle);
  });
  multiplexer.Play(&hop);
  for (int i = 0; i < 4; ++i) {
    EXPECT_THAT(GetShown(), ElementsAre("Hop"));
    // A little more than the 0.1 seconds of a frame, so each step moves on by one. The fourth step
    // ends the last frame, and idle starts inside that stop notice.
    world.RunFrame(0.1001);
  }
  EXPECT_THAT(GetShown(), ElementsAre("Idle"));
  world.RunFrame(0.1001);
  // Idle did not move in the step that started it; otherwise it would be at 2 by now.
  EXPECT_EQ(GetShownFrame(idle), 1);
  EXPECT_EQ(hop.GetCurrentIndex(), 3);
}

TEST_F(MeshAnimatorMultiplexerTest, NoNoticeEverShowsTwo) {
  // Answers to the end of a hop, whether it was cut short or not.
  multiplexer.Play(&hop);
  // Asks for idle while Play(&sit) is still busy stopping hop. The outer call finishes after the
  // inner one, so sit is what remains.
  When(hop, "stop", [&] { multiplexer.Play(&idle); });
  multiplexer.Play(&sit);
  EXPECT_THAT(GetShown(), ElementsAre("Sit")) << "the child's wish goes first";
  EXPECT_EQ(multiplexer.GetAnimator(), &sit);
  // Of two that are asked for one after the other, the later one stays.
  When(hop, "play", [&] { multiplexer.Play(&idle); });
  // Here hop is already chosen when its play notice asks for idle, so the inner call is the later
  // wish and wins.
  multiplexer.Play(&hop);
  EXPECT_THAT(GetShown(), ElementsAre("Idle"));
  EXPECT_EQ(multiplexer.GetAnimator(), &idle);
}

TEST_F(MeshAnimatorMultiplexerTest, AnObserverListensWhileItIsEnabled) {
  MeshAnimatorObserver& observer = hop.GetSceneObject().AddComponent<MeshAnimatorObserver>();
  std::string notices;
  observer.JumpDelegate.Add([&](MeshAnimator&) { notices += "jump "; });
  observer.PlayDelegate.Add([&](MeshAnimator&) { notices += "play "; });
  observer.StopDelegate.Add([&](MeshAnimator&) { notices += "stop "; });
  hop.Play(1);
  // The observer misses the jump to 2, though hop itself makes it, so the list has only the jump
  // from Play(1).
  observer.SetEnabled(false);
  hop.Jump(2);
  observer.SetEnabled(true);
  hop.Stop();
  EXPECT_EQ(notices, "jump play stop ");
}

TEST_F(MeshAnimatorMultiplexerTest, APoolGivesEachOnceARoundAndNoneTwiceInARow) {
  MeshAnimatorPool& pool = frog.AddComponent<MeshAnimatorPool>();
  EXPECT_EQ(pool.GetNextAnimator(), nullptr);
  pool.SetAllAnimators({&idle});
  EXPECT_EQ(pool.GetNextAnimator(), &idle);
  // With a single animator the rule against repeats gives way.
  EXPECT_EQ(pool.GetNextAnimator(), &idle);

  pool.SetAllAnimators({&idle, &hop, &sit});
  // Two different ones, and then a third that is neither, make up a full round.
  std::set<const MeshAnimator*> first{pool.GetNextAnimator(), pool.GetNextAnimator()};
  const MeshAnimator* last = pool.GetNextAnimator();
  EXPECT_EQ(first.size(), 2u);
  EXPECT_FALSE(first.contains(last));
  // With three to a round this crosses the border between rounds many times, where the last of one
  // could come again as the first of the next.
  for (int i = 0; i < 100; ++i) {
    const MeshAnimator* next = pool.GetNextAnimator();
    ASSERT_NE(next, last);
    last = next;
  }
}

}  // namespace
