/*
 * Asks the mesh loader for small flip books and watches the order, sharing, cancelling and release
 * of what it loads. Requests go in either directly or through animators, and the world's frames
 * then carry them out. Serve runs until no operation is active and tells their order, while Settle
 * just lets a fixed time pass for work that has no visible end. Whether a book is still in the
 * asset store shows if the loader let go of it.
 */
#include "mesh/frames/MeshLoader.h"
#include "tests/content/ContentFixture.h"
#include "tests/mesh/frames/FlipBookFixture.h"

using namespace Engine;
using namespace KippoEngine;
using State = MeshLoadOperationState;

namespace {

struct FlipBookLoaderTest : ContentFixture {
  MeshLoader& loader = *MeshLoader::GetInstance();

  // "a", "b" and "c" are flip books, "t" is a text.
  FlipBookLoaderTest() {
    // The text comes first without a comma, so each book can add its entry with a comma in front.
    std::string values = R"({"Guid": "t", "ResourcePath": "t"})";
    AddText("t", "hello");
    for (std::string name : {"a", "b", "c"}) {
      Add(*builtIn, "KippoEngine.MeshAnimationAsset", name, name, name,
          R"({"Duration": 1, "Meshes": [{}, {}]})");
      values += Format(R"(,{{"Guid": "{0}", "ResourcePath": "{0}"}})", name);
    }
    Add(*builtIn, "KippoCore.Resources.ResourceMap", Guid('1'), "map", "ResourceMap",
        R"({"Values": [)" + values + "]}");
  }

  // A third of a second, which has to outlast the slowest thing waited for here, the 0.1 s of
  // TakeTime.
  void Settle() {
    for (int i = 0; i < 20; ++i) world.RunFrame(1.0 / 60);
  }
  // The order in which all that are queued get their turn.
  std::string Serve() {
    std::string order;
    // The condition is asked again and again while the world runs, and so serves as the observer.
    // An operation that runs for several frames is written down once, because its one-letter
    // identifier already ends the text. More than one running at a time is an error.
    RunUntil([&] {
      int running = 0;
      for (const auto& operation : loader.GetActiveOperations())
        if (operation->State == State::Running && ++running && !order.ends_with(operation->AssetGuid))
          order += operation->AssetGuid;
      EXPECT_LE(running, 1);
      return loader.GetActiveOperations().empty();
    });
    return order;
  }
  static bool IsInMemory(const char* guid) { return AssetStore::Get().Find(guid); }
  // The object is active from the start, so Load can be called on the result at once.
  static MeshAnimator& MakeAsync(const char* guid) {
    auto& animator = SceneObject::Create("Egg").AddComponent<MeshAnimator>();
    animator.SetIsAsync(true);
    animator.SetAnimationAssetGuid(guid);
    return animator;
  }
};

// Loads as the animator's header tells to, a frame after its start.
FrameTask LoadAndLook(Ref<MeshAnimator> animator, std::string* seen) {
  co_await NextFrame();
  // The animator is asked after the wait and not before, so that the load itself must have put the
  // animation in place by the time the waiting task goes on.
  TaskHandle load = animator->Load();
  co_await load;
  *seen += animator->IsLoaded() ? "+" : "-";
}

TEST_F(FlipBookLoaderTest, TheMostUrgentComesFirstAndThenTheLatest) {
  // A capital asks with priority 2, a small letter with 0; setting bit 0x20 turns both into the
  // same lower-case identifier. Letters without a blank between them share one timestamp.
  auto ask = [&](std::string_view requests) {
    // Nothing is served meanwhile, but the clock goes on at each blank.
    for (char request : requests)
      if (request == ' ')
        world.GetClock().Advance(1);
      else
        loader.Load(std::string(1, request | 0x20), std::isupper(request) ? 2 : 0);
    return Serve();
  };
  EXPECT_EQ(ask("a b C"), "cba");
  // Asking again with less priority does not push a request back: "a" still goes first.
  EXPECT_EQ(ask("A b c a"), "acb");
  // Asking again makes a waiting request the latest, so "a" overtakes "c" and "b".
  EXPECT_EQ(ask("a b c a"), "acb");
  // With equal times the order of asking decides, and the last one wins here too.
  EXPECT_EQ(ask("abca"), "acb");
  // Both orders are turned round: low priority first, and among equals the oldest, which leaves
  // the urgent "c" for the end.
  MeshLoadOperation::PrioritySortOrder = MeshLoadOperationSortOrder::Ascending;
  MeshLoadOperation::TimestampSortOrder = MeshLoadOperationSortOrder::Ascending;
  EXPECT_EQ(ask("C a b"), "abc");
}

TEST_F(FlipBookLoaderTest, CancelledLoadsKeepNothingAndCanBeAskedForAgain) {
  auto done = loader.Load("a");
  Serve();
  // Both have the same time, so "c", asked for last, runs first and "b" is still waiting when the
  // cancel comes. That covers both states.
  auto waiting = loader.Load("b"), running = loader.Load("c");
  RunUntil([&] { return running->State == State::Running; });
  loader.CancelAllLoadOperations();
  Settle();
  EXPECT_EQ(done->State, State::Done);
  for (const auto& operation : {waiting, running}) {
    EXPECT_EQ(operation->State, State::Cancelled);
    EXPECT_FALSE(operation->Asset);
    // The cancelled operation itself is put to use again, so those who still hold it see the new
    // result.
    EXPECT_EQ(loader.Load(operation->AssetGuid), operation);
    Serve();
    EXPECT_TRUE(operation->Asset);
  }
}

TEST_F(FlipBookLoaderTest, WhatIsNoFlipBookEndsEmptyAndIsNotTriedAgain) {
  for (const char* guid : {"t", "unknown"}) {
    MeshAnimator& animator = MakeAsync(guid);
    TaskHandle load = animator.Load();
    RunUntil([&] { return !load.IsRunning(); });
    EXPECT_FALSE(animator.IsLoaded() || animator.IsLoading());
    // The empty result is remembered: a new request is done at once instead of being queued.
    EXPECT_EQ(loader.Load(guid)->State, State::Done);
  }
}

TEST_F(FlipBookLoaderTest, WhoeverWaitsFindsTheAnimationInPlace) {
  std::string seen;
  // A Ref, because the tasks started below hold on to this animator over several frames.
  Ref<MeshAnimator> first = &MakeAsync("a");
  // Before the load, at each moment of it, and with another animator when it is done.
  for (int frame = 0; frame < 6; ++frame) {
    // Each frame starts one task on the shared animator and one on a new animator, so six frames
    // make the twelve marks expected. A "-" would mean that a wait ended before the animation was
    // assigned.
    loader.StartTask(LoadAndLook(first, &seen));
    loader.StartTask(LoadAndLook(&MakeAsync("a"), &seen));
    world.RunFrame(1.0 / 60);
  }
  Settle();
  EXPECT_EQ(seen, std::string(12, '+'));
}

TEST_F(FlipBookLoaderTest, AnAnimationStaysUntilItsLastAnimatorLetsGo) {
  MeshAnimator &first = MakeAsync("a"), &second = MakeAsync("a");
  first.Load();
  second.Load();
  Settle();
  first.Unload();
  // The second animator still uses the book, so even an explicit clean-up must leave it.
  MeshLoader::UnloadUnusedAssets();
  Settle();
  EXPECT_TRUE(IsInMemory("a"));
  // Destroying the last user is enough; nobody asks for a clean-up here.
  Destroy(&second);
  Settle();
  EXPECT_FALSE(IsInMemory("a"));
  EXPECT_TRUE(loader.GetCachedOperations().empty());

  first.Load();
  // Letting go before the load has had a frame must not leave a book behind when it finishes.
  first.Unload();
  Settle();
  EXPECT_FALSE(first.IsLoaded() || IsInMemory("a"));
}

TEST_F(FlipBookLoaderTest, AnAnimatorThatWasOffCanAskAgain) {
  for (bool isOffFirst : {true, false}) {
    MeshAnimator& animator = MakeAsync(isOffFirst ? "a" : "b");
    animator.GetSceneObject().SetActive(!isOffFirst);
    animator.Load();
    // An animator that is off does not count as loading, and switching one off ends its loading as
    // well.
    EXPECT_EQ(animator.IsLoading(), !isOffFirst);
    animator.GetSceneObject().SetActive(false);
    EXPECT_FALSE(animator.IsLoading());
    Settle();
    animator.GetSceneObject().SetActive(true);
    animator.Load();
    // No frame lies between the request and this check, so the book has to be found ready.
    EXPECT_TRUE(animator.IsLoaded());
  }
  EXPECT_THAT(problems, testing::IsEmpty());
}

FrameTask TakeTime() { co_await Seconds(0.1f); }

TEST_F(FlipBookLoaderTest, WhatIsLetGoDuringACleanUpGetsAnother) {
  auto held = loader.Load("a");
  int count = 0;
  loader.OnUnloadUnusedAssets = [&] {
    // The second clean-up fails on purpose. "a" then stays in memory although nobody holds it, and
    // the loader still serves "b".
    if (++count == 2) throw std::runtime_error("The loader goes on all the same.");
    return loader.StartTask(TakeTime());
  };
  Serve();
  MeshLoader::UnloadUnusedAssets();
  RunUntil([&] { return count == 1; });
  // The first clean-up is still busy with its 0.1 s task at this moment, so it cannot be relied on
  // to notice the release; a second one must follow by itself.
  held.reset();
  Settle();
  EXPECT_EQ(count, 2);
  EXPECT_TRUE(IsInMemory("a"));
  held = loader.Load("b");
  EXPECT_EQ(Serve(), "b");
}

}  // namespace
