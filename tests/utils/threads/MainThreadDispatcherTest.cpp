/*
 * Checks a component that runs work queued by other threads during the frames of the main thread.
 * Tests run the frames by hand, and the work appends letters to a string that is emptied after
 * each frame, which shows what ran in which frame and in what order.
 */
#include "utils/threads/MainThreadDispatcher.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/frame/World.h"

using namespace Engine;
using KippoUtils::MainThreadDispatcher;

namespace {

struct MainThreadDispatcherTest : testing::Test {
  // Declared before the world and so destroyed after it, as queued work refers to it.
  std::string done;
  std::optional<World> world{std::in_place};

  static MainThreadDispatcher& MakeDispatcher() {
    return SceneObject::Create("Dispatcher").AddComponent<MainThreadDispatcher>();
  }
  // What a frame does.
  std::string RunFrame() {
    world->RunFrame(1.0 / 60);
    return std::exchange(done, {});
  }
};

// Its routine writes once when started and again a frame later. Being Referable, it lets the
// dispatcher notice that it has gone.
struct Writer final : Referable {
  FrameTask Write(std::string* done) {
    *done += "1";
    co_await NextFrame();
    *done += "2";
  }
};

TEST_F(MainThreadDispatcherTest, WorkOfManyThreadsRunsOnTheMainOneInOrder) {
  MakeDispatcher();
  constexpr int Count = 2000;
  // One counter for each thread: order is promised within a thread, not between them. They need no
  // lock, since only the main thread touches them.
  std::array<int, 4> next{};
  std::atomic<size_t> finished = 0;
  std::vector<std::jthread> threads;
  for (int& own : next)
    threads.emplace_back([&, main = std::this_thread::get_id()] {
      for (int i = 0; i < Count; ++i)
        MainThreadDispatcher::Enqueue([&own, main, i] {
          EXPECT_EQ(std::this_thread::get_id(), main);
          EXPECT_EQ(own++, i);
        });
      ++finished;
    });
  while (finished < next.size()) RunFrame();
  // The last actions may have been queued after the loop's final frame had taken its work, so one
  // more is needed.
  RunFrame();
  for (int count : next) EXPECT_EQ(count, Count);
}

TEST_F(MainThreadDispatcherTest, WorkThatComesMeanwhileRunsInTheNextFrame) {
  MakeDispatcher();
  // A second dispatcher must not run the work twice.
  MakeDispatcher();
  MainThreadDispatcher::Enqueue([&] {
    // The join makes the first action wait until the inner one is queued. A lock held while
    // actions run would block here forever.
    std::thread([&] { MainThreadDispatcher::Enqueue([&] { done += "c"; }); }).join();
    done += "a";
    throw std::runtime_error("It ends only this action.");
  });
  MainThreadDispatcher::Enqueue([&] { done += "b"; });
  EXPECT_EQ(RunFrame(), "ab");
  EXPECT_EQ(RunFrame(), "c");
}

TEST_F(MainThreadDispatcherTest, RoutinesRunAsTasksUnlessTheirObjectHasGone) {
  Writer writer;
  // Work may be queued before there is a dispatcher; it waits for one.
  MainThreadDispatcher::Enqueue(writer.Write(&done));
  // This writer is gone at the end of the statement, so its routine must not write.
  MainThreadDispatcher::Enqueue(Writer().Write(&done));
  EXPECT_EQ(RunFrame(), "");
  MakeDispatcher();
  EXPECT_EQ(RunFrame(), "1");
  EXPECT_EQ(RunFrame(), "2");
}

TEST_F(MainThreadDispatcherTest, TheFirstOneStaysTheInstance) {
  EXPECT_THROW(MainThreadDispatcher::Instance(), std::logic_error);
  MainThreadDispatcher& first = MakeDispatcher();
  // Closing the scene of the second dispatcher must leave the first in place.
  Scenes::Close(*MakeDispatcher().GetSceneObject().GetScene());
  RunFrame();
  EXPECT_EQ(&MainThreadDispatcher::Instance(), &first);
  Destroy(&first);
  RunFrame();
  EXPECT_FALSE(MainThreadDispatcher::Exists());
}

TEST_F(MainThreadDispatcherTest, WorkEndsWithItsWorld) {
  MakeDispatcher();
  MainThreadDispatcher::Enqueue([&] { done += "late"; });
  // Replacing the world ends the old one, and its queue must not reach the dispatcher of the next.
  world.emplace();
  MakeDispatcher();
  EXPECT_EQ(RunFrame(), "");
}

}  // namespace
