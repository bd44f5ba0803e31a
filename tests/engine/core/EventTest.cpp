/*
 * Raises an event and reads the order of its listeners from the text they write: each Child adds
 * its name, and a shout adds "!". The tests change the listeners between raises, during one and
 * from other threads.
 */
#include "engine/core/Event.h"

#include <gmock/gmock.h>

#include <thread>

#include "engine/frame/World.h"
#include "engine/scene/Component.h"
#include "tests/RecordedLog.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

class IEar {
 public:
  virtual ~IEar() = default;
  virtual void Hear(std::string& heard) = 0;
};

// Because IEar is a virtual base, a Child's address as an IEar can differ from its address as a
// Child. The event has to see one listener in both.
class Child : public Component, public virtual IEar {
 public:
  void Hear(std::string& heard) override {
    heard += GetName();
    // Emptied before it is called, so it runs for one raise only.
    if (Then) std::exchange(Then, nullptr)();
  }
  void Shout(std::string& heard) { heard += "!"; }
  std::function<void()> Then;
};

class Twin final : public Child {};

struct EventTest : testing::Test {
  World world;
  Testing::RecordedLog log;
  Event<std::string&> bell;
  // Add subscribes to the bell, so the bell must be declared before the children.
  Child &a = Add("a"), &b = Add("b"), &c = Add("c");

  Child& Add(std::string name) {
    Child& child = SceneObject::Create(std::move(name)).AddComponent<Child>();
    bell.Add<&Child::Hear>(child);
    return child;
  }
  std::string Ring() {
    std::string heard;
    bell.Raise(heard);
    return heard;
  }
};

TEST_F(EventTest, AListenerIsItsObjectAndItsMethod) {
  EXPECT_EQ(Ring(), "abc");
  bell.Add<&Child::Shout>(a);
  // Adding the same pair again does not double it but moves it to the end, behind the shout.
  bell.Add<&Child::Hear>(a);
  EXPECT_EQ(Ring(), "bc!a");
  bell.Remove<&Child::Hear>(b);
  // It was never added, so this must change nothing.
  bell.Remove<&Child::Shout>(c);
  EXPECT_EQ(Ring(), "c!a");
}

// A class subscribes, and its base class unsubscribes.
TEST_F(EventTest, ItDoesNotMatterAsWhichClassAListenerIsKnown) {
  Twin& twin = SceneObject::Create("t").AddComponent<Twin>();
  bell.Add<&Twin::Hear>(twin);
  bell.Add<&Child::Hear>(static_cast<Child&>(twin));
  EXPECT_EQ(Ring(), "abct");
  bell.Remove<&Child::Hear>(static_cast<Child&>(twin));
  bell.Add<&IEar::Hear>(static_cast<Child&>(twin));
  bell.Remove<&IEar::Hear>(twin);
  EXPECT_EQ(Ring(), "abc");
}

TEST_F(EventTest, ARaiseGoesOverASnapshotWithoutThoseWhoAreGone) {
  a.Then = [&] {
    Add("d");
    bell.Remove<&Child::Hear>(b);
    Destroy(&c);
    world.GetDestroyQueue().Run(world);
  };
  // The changes happen while a is being called. The snapshot still has b although it was removed,
  // passes over c because it is destroyed, and does not know d yet.
  EXPECT_EQ(Ring(), "ab");
  EXPECT_EQ(Ring(), "ad");
}

TEST_F(EventTest, AFunctionIsNotCalledWithoutItsOwner) {
  Ref<Referable> owner = &c;
  auto shout = [](std::string& heard) { heard += "!"; };
  bell.Add({shout, owner});
  EXPECT_EQ(Ring(), "abc!");
  Destroy(&c);
  world.RunFrame(0);
  // The owner is gone already, so this must not bring the shout back.
  bell.Add({shout, owner});
  EXPECT_EQ(Ring(), "ab");
}

TEST_F(EventTest, AListenerThatThrowsIsLoggedWithItsObjectAndStopsNobody) {
  b.Then = [] { throw std::runtime_error("broken"); };
  // The name is written before the throw, so b still shows, and c is called after it.
  EXPECT_EQ(Ring(), "abc");
  EXPECT_THAT(log.Take(), ElementsAre("broken [b]"));
}

TEST_F(EventTest, OtherThreadsMayAddAndRemoveMeanwhile) {
  auto change = [&](Child& child) {
    for (int i = 0; i < 2000; ++i) {
      bell.Remove<&Child::Shout>(child);
      bell.Add<&Child::Shout>(child);
    }
  };
  {
    // The threads touch only the shouts, so the names must stay in front in every raise. Both are
    // joined at the end of this block, and each ends with an Add, which leaves two shouts.
    std::jthread first(change, std::ref(a)), second(change, std::ref(b));
    for (int i = 0; i < 2000; ++i) ASSERT_THAT(Ring(), testing::StartsWith("abc"));
  }
  EXPECT_EQ(Ring(), "abc!!");
}

}  // namespace
