/*
 * Checks how components find each other, hear each other's events and sign up with managers. The
 * small components on top are wired together by scene text that each test builds, and the tests
 * read the result from Heard, from the counters in Manager or from what a look-up answers. Destroy
 * takes effect in the frames that follow, so RunFrames comes between it and the checks. The last
 * tests cover singletons, calls through interfaces and errors in scene text.
 */
#include "engine/core/Event.h"
#include "engine/core/Fields.h"
#include "engine/core/Registration.h"
#include "engine/scene/Lookup.h"
#include "engine/scene/Singleton.h"
#include "tests/support/SceneFixture.h"

namespace Wiring {

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;

struct Bell final : Component {
  Event<int> OnRing;
  inline static Event<> OnAnyRing;
};

struct Seeker final : Component {
  // Only declared fields can be set from scene text, as Told does below with Above and All. The
  // other look-ups can only search.
  static void Declare(ClassBuilder& c) {
    c.Field("Above", &Seeker::Above);
    c.Field("All", &Seeker::All);
  }
  OnSelf<Bell> Own{this};
  OnSelfOrAdded<Bell> Added{this};
  InParents<Bell> Above{this};
  InChildren<Bell> Below{this};
  InChildren<Bell, WithInactive> Hidden{this};
  AllInChildren<Bell> All{this};
};

struct IDriver {
  virtual ~IDriver() = default;
};
struct IAcceptor {
  virtual ~IAcceptor() = default;
};

// Drivers is a count and not a flag, so a registration that is added or removed twice shows up. An
// AcceptorPriority of 0 means that there is no acceptor.
struct Manager final : SceneSingleton<Manager> {
  void AddDriver(IDriver&) { ++Drivers; }
  void RemoveDriver(IDriver&) { --Drivers; }
  void AddAcceptor(const Ref<IAcceptor>&, int priority) { AcceptorPriority = priority; }
  void RemoveAcceptor(const Ref<IAcceptor>&) { AcceptorPriority = 0; }
  using Registration = AddAndRemove<&Manager::AddDriver, &Manager::RemoveDriver, &Manager::AddAcceptor,
                                    &Manager::RemoveAcceptor>;
  int Drivers = 0, AcceptorPriority = 0;
};

struct Listener final : Component, public virtual IDriver, public virtual IAcceptor {
  void OnEnable() override {
    // The action is taken out before it runs, so it runs once even if it switches the listener and
    // OnEnable is entered again. It also runs before anything is subscribed, which the test of
    // switching inside a callback needs.
    if (auto action = std::exchange(InOnEnable, {})) action();
    // Without further arguments this ends in AddDriver; with a priority, as in Accept, it ends in
    // AddAcceptor.
    RegisterWith(Manager::GetInstance());
    Watch(m_Bell.Get());
    // OnAnyRing is static, so there is no source to pass.
    Subscribe<&Bell::OnAnyRing, &Listener::OnAny>();
  }
  void OnDisable() override {
    if (auto action = std::exchange(InOnDisable, {})) action();
  }
  void Watch(Bell* bell) { Subscribe<&Bell::OnRing, &Listener::OnRing>(bell); }
  void Leave(Bell* bell) { Unsubscribe<&Bell::OnRing, &Listener::OnRing>(bell); }
  void Accept(int priority) { RegisterWith(Manager::GetInstance(), priority); }
  void Resign() { UnregisterFrom(Manager::GetInstance()); }
  void OnRing(int number) { Heard.push_back(number); }
  void OnAny() { Heard.push_back(0); }

  std::vector<int> Heard;
  std::function<void()> InOnEnable, InOnDisable;
  InParents<Bell> m_Bell{this};
};

struct Keeper final : PersistentSingleton<Keeper> {
  // Asks for the instance while it is still being made. It must already be known here, or this
  // call would make another one.
  void OnCreate() override { Seen = GetInstance(); }
  Keeper* Seen = nullptr;
};

struct IWeight {
  virtual ~IWeight() = default;
  virtual int GetWeight() const = 0;
};
struct ILeft : public virtual IWeight {};
struct IRight : public virtual IWeight {};
// ILeft and IRight share one virtual IWeight, so the way from any base to IWeight is unambiguous.
struct Sound final : Component, public virtual ILeft, public virtual IRight, public virtual IDriver {
  int GetWeight() const override { return 3; }
};
struct IPlainLeft : IWeight {};
struct IPlainRight : IWeight {};
// Here each side brings its own IWeight. A plain cast to IWeight is ambiguous, though GetWeight
// overrides both.
struct Tangled final : Component, public virtual IPlainLeft, IPlainRight {
  int GetWeight() const override { return 5; }
};

}  // namespace Wiring

// These four are named in scene texts, as in Wiring.Bell. Keeper, Sound and Tangled are made from
// code only.
ENGINE_CLASS(Wiring::Bell)
ENGINE_CLASS(Wiring::Seeker)
ENGINE_CLASS(Wiring::Manager)
ENGINE_CLASS(Wiring::Listener)

namespace Wiring {

using WiringTest = Testing::SceneFixture;

TEST_F(WiringTest, EachLookUpSearchesItsOwnWay) {
  Build(R"(
    Components: [Wiring.Bell]
    Children:
      - Name: Seeker
        Components: [Wiring.Seeker]
        Children:
          - {Name: Off, Active: false, Components: [Wiring.Bell]}
          - {Name: A, Components: [Wiring.Bell]}
          - {Name: B, Components: [Wiring.Bell]})");
  Seeker& seeker = Get<Seeker>("Seeker");
  EXPECT_EQ(seeker.Above.Get(), &Get<Bell>());
  EXPECT_EQ(seeker.Below.Get(), &Get<Bell>("Seeker/A"));
  // Off is inactive and comes first, so only the look-up with WithInactive finds it. Below skips
  // to A, and All counts just A and B.
  EXPECT_EQ(seeker.Hidden.Get(), &Get<Bell>("Seeker/Off"));
  EXPECT_EQ(seeker.All.size(), 2u);
  EXPECT_THAT([&] { seeker.Own->GetName(); }, testing::ThrowsMessage<std::logic_error>(HasSubstr(
                                                  "Wiring.Seeker finds no Wiring.Bell on \"Top/Seeker\"")));
  // The extra parentheses keep the preprocessor from splitting the macro's arguments at the comma
  // between the template arguments.
  EXPECT_EQ((&Require<Bell, SearchIn::Parents>(seeker)), &Get<Bell>());
  EXPECT_THAT([&] { Require<Bell>(seeker); },
              testing::ThrowsMessage<std::logic_error>(HasSubstr("no Wiring.Bell on \"Top/Seeker\"")));

  // What was missing is searched again, what was found is kept.
  Bell* added = seeker.Added.Get();
  EXPECT_EQ(seeker.Own.Get(), added);
  EXPECT_EQ(seeker.Above.Get(), &Get<Bell>());

  // Below has lost its target and searches again, beginning on the seeker's own object, where the
  // added Bell now is. All only drops A: it was searched before that Bell came and does not take
  // it in.
  Destroy(&At("Seeker/A"));
  RunFrames();
  EXPECT_EQ(seeker.Below.Get(), added);
  std::vector<std::string> left;
  for (Bell& bell : seeker.All) left.push_back(bell.GetName());
  EXPECT_THAT(left, ElementsAre("B"));
}

TEST_F(WiringTest, ACopyKeepsWhatTheFileSaysButSearchesForItself) {
  Build(R"(
    Children:
      - Name: Home
        Components: [Wiring.Bell]
        Children:
          - {Name: Free, Components: [Wiring.Seeker]}
          - Name: Told
            Components: {Wiring.Seeker: {Above: B, All: [B]}}
            Children: [{Name: A, Components: [Wiring.Bell]}, {Name: B, Components: [Wiring.Bell]}]
      - {Name: Away, Components: [Wiring.Bell]})");
  EXPECT_EQ(Get<Seeker>("Home/Free").Above.Get(), &Get<Bell>("Home"));
  EXPECT_EQ(Clone(Get<Seeker>("Home/Free"), &At("Away")).Above.Get(), &Get<Bell>("Away"));

  // B is a child of Told, so a search in parents could not find it. The copy must take it from the
  // text, and as its own B, not the one under Home.
  Seeker& told = Clone(Get<Seeker>("Home/Told"), &At("Away"));
  Bell* bell = &Get<Bell>("Away/Told(Clone)/B");
  EXPECT_EQ(told.Above.Get(), bell);
  EXPECT_THAT(told.All.Get(), ElementsAre(bell));
}

// Ear comes before Other, so the listener has to find a Manager that stands further down in the
// scene.
constexpr char ListenerScene[] = R"(
  Components: [Wiring.Bell]
  Children:
    - {Name: Ear, Components: [Wiring.Listener]}
    - {Name: Other, Components: [Wiring.Bell, Wiring.Manager]})";

TEST_F(WiringTest, SubscriptionsAndRegistrationsLastWhileEnabled) {
  Build(ListenerScene);
  Listener& listener = Get<Listener>("Ear");
  auto ring = [&](int number) {
    Get<Bell>().OnRing.Raise(number);
    Bell::OnAnyRing.Raise();
  };
  ring(1);
  EXPECT_EQ(Get<Manager>("Other").Drivers, 1);
  // Subscriptions still hold while OnDisable runs, so 2 is heard and 3 is not. Each ring adds its
  // number and then a 0 from OnAnyRing.
  listener.InOnDisable = [&] { ring(2); };
  listener.SetEnabled(false);
  ring(3);
  EXPECT_EQ(Get<Manager>("Other").Drivers, 0);
  listener.SetEnabled(true);
  ring(4);
  EXPECT_THAT(listener.Heard, ElementsAre(1, 0, 2, 0, 4, 0));

  Destroy(&listener);
  RunFrames();
  EXPECT_EQ(Get<Manager>("Other").Drivers, 0);
}

TEST_F(WiringTest, SourcesMayChangeBeMissingOrGo) {
  Build(ListenerScene);
  Listener& listener = Get<Listener>("Ear");
  Bell& other = Get<Bell>("Other");
  listener.Watch(nullptr);
  listener.Leave(nullptr);
  listener.Watch(&other);
  // Watching twice still counts once: 1 is heard a single time, and one Leave is enough to miss 2.
  // The Bell found in the parents is not affected, so 3 arrives.
  listener.Watch(&other);
  other.OnRing.Raise(1);
  listener.Leave(&other);
  other.OnRing.Raise(2);
  Get<Bell>().OnRing.Raise(3);
  EXPECT_THAT(listener.Heard, ElementsAre(1, 3));

  listener.Watch(&other);
  Destroy(&At("Other"));
  RunFrames();
  // Disabling must cope with a source that is gone and still let go of the Bell on top.
  listener.SetEnabled(false);
  EXPECT_TRUE(Get<Bell>().OnRing.IsEmpty());
}

TEST_F(WiringTest, SwitchingItselfInsideACallbackLeavesTheRightState) {
  Build(ListenerScene);
  Listener& listener = Get<Listener>("Ear");
  listener.InOnDisable = [&] { listener.SetEnabled(true); };
  listener.SetEnabled(false);
  EXPECT_FALSE(Get<Bell>().OnRing.IsEmpty());

  listener.SetEnabled(false);
  // The listener is disabled before OnEnable gets to its subscriptions. Those made afterwards must
  // not outlast the call.
  listener.InOnEnable = [&] { listener.SetEnabled(false); };
  listener.SetEnabled(true);
  EXPECT_TRUE(Get<Bell>().OnRing.IsEmpty());
}

TEST_F(WiringTest, ARegistrationTakesArgumentsAndEndsByHandOrWithTheComponent) {
  Build(ListenerScene);
  Listener& listener = Get<Listener>("Ear");
  Manager& manager = Get<Manager>("Other");
  listener.Accept(7);
  EXPECT_EQ(std::pair(manager.Drivers, manager.AcceptorPriority), std::pair(1, 7));
  listener.Resign();
  listener.SetEnabled(false);
  EXPECT_EQ(std::pair(manager.Drivers, manager.AcceptorPriority), std::pair(0, 0));

  listener.Accept(8);
  Destroy(&listener);
  RunFrames();
  EXPECT_EQ(manager.AcceptorPriority, 0);
}

TEST_F(WiringTest, ANewSceneRegistersWithItsOwnManager) {
  EXPECT_EQ(Manager::GetInstance(), nullptr);
  Build(ListenerScene);
  Manager& old = Get<Manager>("Other");
  Build(ListenerScene);
  EXPECT_EQ(std::pair(old.Drivers, Get<Manager>("Other").Drivers), std::pair(1, 1));

  // The top of the newer scene goes. Its listener must sign off from the Manager it signed up
  // with; if it asked GetInstance again, old could drop to 0.
  Destroy(&At());
  RunFrames();
  EXPECT_EQ(Manager::GetInstance(), &old);
  EXPECT_EQ(old.Drivers, 1);
}

TEST_F(WiringTest, APersistentSingletonIsMadeOnceAndNotWhileQuitting) {
  Keeper* keeper = Keeper::GetInstance();
  EXPECT_EQ(keeper->Seen, keeper);
  EXPECT_EQ(keeper->GetName(), "Keeper");
  EXPECT_TRUE(keeper->GetSceneObject().IsKeptAcrossScenes());
  world.Quit();
  // Quitting hides the instance but does not destroy it: one Keeper is still found, and no second
  // one was made.
  EXPECT_EQ(Keeper::GetInstance(), nullptr);
  EXPECT_EQ(FindComponents<Keeper>().size(), 1u);
}

TEST_F(WiringTest, AskAnswersThroughAnyInterfaceOrWithNothing) {
  SceneObject& top = Build("Components: [Wiring.Bell]");
  Sound& sound = top.AddComponent<Sound>();
  const IDriver* driver = &sound;
  // IDriver knows nothing of weights; the answer comes from the object behind it. Where there is
  // no object or no such interface, the answer is the empty value of the result type, 0 or
  // nullptr.
  EXPECT_EQ(Ask<&IWeight::GetWeight>(driver), 3);
  EXPECT_EQ(Ask<&IWeight::GetWeight>(Ref<ILeft>(&sound)), 3);
  EXPECT_EQ(Ask<&Component::GetSceneObject>(*driver), &top);
  EXPECT_EQ(Ask<&IWeight::GetWeight>(Get<Bell>()), 0);
  EXPECT_EQ(Ask<&IWeight::GetWeight>(Ref<IDriver>()), 0);
  EXPECT_EQ(Ask<&Component::GetSceneObject>(nullptr), nullptr);
}

TEST_F(WiringTest, AnInterfaceThatIsInheritedTwiceIsFoundAndReported) {
  Build("Name: Piece").AddComponent<Tangled>();
  EXPECT_EQ(Get<IWeight>().GetWeight(), 5);
  // Asked twice on purpose: the log must hold the complaint only once.
  EXPECT_EQ(Get<IWeight>().GetWeight(), 5);
  EXPECT_THAT(log.Take(), ElementsAre(HasSubstr("Wiring.Tangled inherits Wiring.IWeight more than once")));
}

TEST_F(WiringTest, SceneTextReportsWhatIsWrongWithIt) {
  // Components stands on the second line of the text, hence the 2 in the message.
  EXPECT_THAT([&] { Build("Name: A\nComponents: {Wiring.Seeker: {Above: Nobody}}"); },
              testing::ThrowsMessage<std::invalid_argument>(HasSubstr(":2: A, Wiring.Seeker.Above")));
}

}  // namespace Wiring
