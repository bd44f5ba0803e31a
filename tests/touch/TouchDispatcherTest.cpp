/*
 * Checks how the dispatcher hands touches to its observers: who is offered a touch, who keeps it,
 * and in what order they hear of it. Tests register observers with a priority, put fingers or the
 * mouse into Input, and run Frame, which returns the calls noted in that frame as text such as "a
 * began 0". An observer that accepts a touch at its beginning holds it until it ends or is
 * cancelled. Many tests change the dispatcher from inside such a call, through the action of a
 * recorder, since that is where order matters most.
 */
#include "touch/TouchDispatcher.h"

#include <gmock/gmock.h>

#include <deque>
#include <stdexcept>

#include "tests/touch/TouchRecorder.h"

using namespace Engine;
using namespace KippoTouch;
using namespace KippoTouch::Testing;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using Calls = std::vector<std::string>;

// The member Calls of the base hides the type of the same name, which is why tests write ::Calls
// when they mean the type.
struct TouchDispatcherTest : testing::Test, TouchWorld {
  TouchDispatcher& Dispatcher = *TouchDispatcher::GetInstance();
  // The dispatcher is given pointers to the recorders. A deque leaves them in place when more are
  // added, while a vector could move them.
  std::deque<TouchRecorder> Recorders;

  TouchRecorder& Make(const char* name) { return Recorders.emplace_back(name, Calls); }
  // Accepts is the answer to the beginning of a touch. Swallowing keeps an accepted touch from
  // those behind.
  TouchRecorder& Add(const char* name, int priority, bool swallows = true, bool accepts = true) {
    TouchRecorder& recorder = Make(name);
    recorder.Accepts = accepts;
    Dispatcher.Add(&recorder, priority, swallows);
    return recorder;
  }
};

// Keeps the last touch that began, and notes its own turn in each frame.
class TouchKeeper final : public Component, public virtual ISingleTouchObserver {
 public:
  // Holds on to the touch itself, so it can still be read after the dispatcher has let it go.
  TouchRef Kept;
  bool HadTouchInFrame = false;

  // True only if the dispatcher has handed out the touch before this component has its turn in the
  // frame.
  void OnFrame() override { HadTouchInFrame = Kept.IsDown(); }
  bool OnTouchBegan(Touch& touch) override { return Kept = &touch, true; }
  void OnTouchMoved(Touch&) override {}
  void OnTouchEnded(Touch&) override {}
  void OnTouchCancelled(Touch&) override {}
};

TEST_F(TouchDispatcherTest, ATouchIsThereInItsFrameAndStaysWhileSomebodyKeepsIt) {
  TouchKeeper& keeper = SceneObject::Create("Keeper").AddComponent<TouchKeeper>();
  Dispatcher.Add(&keeper, 0, true);
  // Switched off and on again, the dispatcher comes on later than the keeper, and must still have
  // its turn before it.
  Dispatcher.SetEnabled(false);
  Frame();
  Dispatcher.SetEnabled(true);
  Input.FingerDown(0, {10, 10});
  Frame();
  EXPECT_TRUE(keeper.HadTouchInFrame);

  Input.FingerUp(0, {30, 40});
  // Some frames after the end the dispatcher no longer counts the touch, but the kept one still
  // knows its last place and that it has ended.
  for (int i = 0; i < 3; ++i) Frame();
  ASSERT_TRUE(keeper.Kept);
  EXPECT_TRUE(keeper.Kept->IsEnded());
  EXPECT_EQ(keeper.Kept->GetPosition(), Vector2(30, 40));
  EXPECT_EQ(Dispatcher.GetTouchCount(), 0u);
  // This reference does not keep the touch alive, so it shows that the touch goes once the keeper
  // lets go.
  Ref<Referable> weak = keeper.Kept.Get();
  keeper.Kept = nullptr;
  Frame();
  EXPECT_FALSE(weak);
}

TEST_F(TouchDispatcherTest, ATouchGoesToItsHoldersInOrderOfPriority) {
  struct Observer {
    const char* Name;
    int Priority;
    bool Swallows, Accepts;
  };
  struct Case {
    std::vector<Observer> Observers;
    ::Calls Began, Moved, Ended;
  };
  // In the last case a and b accept without swallowing, so the touch goes on to c, which swallows
  // it, and d never hears of it.
  const Case cases[] = {
      {{{"low", 1, true, true}, {"high", 2, true, true}},
       {"high began 0"},
       {"high moved 0"},
       {"high ended 0"}},
      // Of equals, the older one.
      {{{"old", 1, true, true}, {"new", 1, true, true}}, {"old began 0"}, {"old moved 0"}, {"old ended 0"}},
      // One that does not want it does not keep it from others.
      {{{"a", -1, true, true}, {"b", 0, true, false}},
       {"b began 0", "a began 0"},
       {"a moved 0"},
       {"a ended 0"}},
      {{{"a", 3, false, true}, {"b", 2, false, true}, {"c", 1, true, true}, {"d", 0, true, true}},
       {"a began 0", "b began 0", "c began 0"},
       {"a moved 0", "b moved 0", "c moved 0"},
       {"a ended 0", "b ended 0", "c ended 0"}},
  };
  for (const Case& c : cases) {
    for (const Observer& o : c.Observers) Add(o.Name, o.Priority, o.Swallows, o.Accepts);
    // The finger is number 7 but the touch is number 0: the dispatcher gives out its own numbers.
    Input.FingerDown(7, {10, 10});
    EXPECT_EQ(Frame(), c.Began);
    // A touch that rests is still told as moved in every frame.
    EXPECT_EQ(Frame(), c.Moved);  // It rests.
    Input.FingerMove(7, {20, 10});
    EXPECT_EQ(Frame(), c.Moved);
    Input.FingerUp(7, {20, 10});
    EXPECT_EQ(Frame(), c.Ended);
    EXPECT_THAT(Frame(), IsEmpty());
    EXPECT_EQ(Dispatcher.GetTouchCount(), 0u);
    Dispatcher.Clear();
  }
}

TEST_F(TouchDispatcherTest, TwoFingersHoldTwoObservers) {
  TouchRecorder& a = Add("a", 2);
  Add("b", 1);
  Input.FingerDown(1, {0, 0});
  EXPECT_THAT(Frame(), ElementsAre("a began 0"));
  // The answer matters only when a touch begins. Touch 0 stays with a, while touch 1 is refused
  // there and goes on to b.
  a.Accepts = false;
  Input.FingerDown(2, {0, 0});
  EXPECT_THAT(Frame(), ElementsAre("a moved 0", "a began 1", "b began 1"));
  Input.FingerUp(1, {0, 0});
  EXPECT_THAT(Frame(), ElementsAre("a ended 0", "b moved 1"));
  EXPECT_THAT(Frame(), ElementsAre("b moved 1"));
  Input.FingerCancel(2);
  EXPECT_THAT(Frame(), ElementsAre("b cancelled 1"));
}

// Quick taps must never get lost, whether by finger or mouse.
TEST_F(TouchDispatcherTest, EveryTapOfAQuickRowCounts) {
  struct TapCounter : Referable, ISingleTouchObserver {
    int Began = 0, Taps = 0;
    bool OnTouchBegan(Touch& touch) override {
      ++Began;
      // Each tap has a place of its own, 100 pixels after the last one, so a lost or swapped tap
      // shows up here and not only in the count.
      EXPECT_EQ(touch.GetInitialPosition(), Vector2(100.0f * Began, 50));
      return true;
    }
    void OnTouchMoved(Touch&) override {}
    void OnTouchEnded(Touch& touch) override { Taps += touch.IsTap(); }
    void OnTouchCancelled(Touch&) override { ADD_FAILURE(); }
  } counter;
  Dispatcher.Add(&counter, 0, true);
  World.RunFrame(100);
  // Press and release both arrive before the next frame. The first frame has to bring the
  // beginning and the second one the end. Odd taps come from a finger and even ones from the
  // mouse.
  for (int tap = 1; tap <= 8; ++tap) {
    Vector2 position(100.0f * static_cast<float>(tap), 50);
    if (tap % 2 == 0) {
      Input.MouseMove(position);
      Input.MouseButton(true);
      Input.MouseButton(false);
    } else {
      Input.FingerDown(1, position);
      Input.FingerUp(1, position);
    }
    Frame();
    Frame();
  }
  EXPECT_EQ(counter.Began, 8);
  EXPECT_EQ(counter.Taps, 8);
}

TEST_F(TouchDispatcherTest, ATapIsShortAndInOnePlace) {
  struct Case {
    double Seconds;
    std::vector<Vector2> Way;
    float Distance;
    bool IsTap;
  };
  // What counts is the greatest distance from the start and not the last place: moving 30 pixels
  // away and back is still 30. A finger at y = 5000 is held at 1000, so it has moved 500 from its
  // start.
  const Case cases[] = {
      {0.1, {{500, 500}}, 0, true},
      {0.1, {{500, 524}}, 24, true},
      {0.1, {{530, 500}}, 30, false},
      {0.1, {{500, 530}, {500, 500}}, 30, false},
      {0.4, {{500, 500}}, 0, false},
      // Outside the screen it stays at the edge.
      {0.1, {{500, 5000}}, 500, false},
      {0.1, {{-70, 500}}, 500, false},
  };
  for (const Case& c : cases) {
    struct Judge : Referable, ISingleTouchObserver {
      const Case* Expected = nullptr;
      bool IsDone = false;
      bool OnTouchBegan(Touch&) override { return true; }
      void OnTouchMoved(Touch&) override {}
      void OnTouchEnded(Touch& touch) override {
        EXPECT_EQ(touch.IsTap(), Expected->IsTap);
        EXPECT_EQ(touch.GetDistanceMovedInPixels(), Expected->Distance);
        IsDone = true;
      }
      void OnTouchCancelled(Touch&) override {}
    } judge;
    judge.Expected = &c;
    Dispatcher.Add(&judge, 0, true);
    Input.FingerDown(1, {500, 500});
    Frame();
    // Each step takes 0.01 seconds and the release c.Seconds more, so a case with 0.1 and a single
    // step lasts about 0.11 seconds.
    for (Vector2 position : c.Way) {
      Input.FingerMove(1, position);
      Frame(0.01);
    }
    Input.FingerUp(1, c.Way.back());
    Frame(c.Seconds);
    // Without this check, a touch whose end never came would pass unnoticed.
    EXPECT_TRUE(judge.IsDone);
    // The judge lives only for this round, so it leaves before the next one takes its place.
    Dispatcher.Remove(&judge);
  }
}

TEST_F(TouchDispatcherTest, VelocityIsThatOfTheLastFrameAndNeverEndless) {
  struct Meter : Referable, ISingleTouchObserver {
    Vector2 Velocity;
    bool OnTouchBegan(Touch& touch) override { return Velocity = touch.GetVelocity(), true; }
    void OnTouchMoved(Touch& touch) override { Velocity = touch.GetVelocity(); }
    void OnTouchEnded(Touch&) override {}
    void OnTouchCancelled(Touch&) override {}
  } meter;
  Dispatcher.Add(&meter, 0, true);
  Input.FingerDown(1, {100, 100});
  Frame();
  EXPECT_EQ(meter.Velocity, Vector2(0, 0));
  Input.FingerMove(1, {110, 80});
  Frame(0.25);
  // 10 pixels right and 20 down in a quarter of a second make 40 and -80 per second.
  EXPECT_EQ(meter.Velocity, Vector2(40, -80));
  // No time passes in the next frame, so dividing the 10 pixels by it would give no finite number.
  // The velocity has to be 0 instead.
  Time::SetTimeScale(0);
  Input.FingerMove(1, {120, 80});
  Frame(0.25);
  EXPECT_EQ(meter.Velocity, Vector2(0, 0));
}

TEST_F(TouchDispatcherTest, MouseAndFingersDoNotDisturbEachOther) {
  Add("a", 0);
  Input.FingerDown(1, {0, 0});
  Frame();
  // While a finger holds a touch, pressing the mouse begins nothing.
  Input.MouseButton(true);
  EXPECT_THAT(Frame(), ElementsAre("a moved 0"));
  Input.FingerUp(1, {0, 0});
  Input.MouseButton(false);
  Frame();
  Frame();
  // Once the finger is gone the mouse works again, as touch -1. The other way round is different:
  // a finger that comes down while the mouse is pressed begins a touch of its own.
  Input.MouseButton(true);
  EXPECT_THAT(Frame(), ElementsAre("a began -1"));
  Input.FingerDown(1, {0, 0});
  EXPECT_THAT(Frame(), ElementsAre("a moved -1", "a began 0"));
  Input.MouseButton(false);
  EXPECT_THAT(Frame(), ElementsAre("a ended -1", "a moved 0"));
  Input.FingerUp(1, {0, 0});
  Frame();
  Input.MouseButton(true);
  Frame();
  Input.CancelAll();
  EXPECT_THAT(Frame(), ElementsAre("a cancelled -1"));
}

TEST_F(TouchDispatcherTest, ATouchThatNobodyTookIsOfferedAgain) {
  TouchRecorder& late = Add("late", 0, true, false);
  late.NotesUnbound = true;
  Add("deaf", 1, true, false);
  Input.FingerDown(1, {0, 0});
  // Both refuse, so the touch stays unbound. It is offered again in this frame and in each one
  // after, until somebody takes it.
  EXPECT_THAT(Frame(), ElementsAre("deaf began 0", "late began 0", "late unbound-began 0"));
  EXPECT_THAT(Frame(), ElementsAre("late unbound-moved 0"));
  // The call that takes the touch is still noted as an unbound one. Only from the next frame on is
  // late an ordinary holder, without a second beginning.
  late.AcceptsUnbound = true;
  EXPECT_THAT(Frame(), ElementsAre("late unbound-moved 0"));
  EXPECT_THAT(Frame(), ElementsAre("late moved 0"));
  Input.FingerUp(1, {0, 0});
  EXPECT_THAT(Frame(), ElementsAre("late ended 0"));
}

TEST_F(TouchDispatcherTest, TheLastWishInsideACallCounts) {
  TouchRecorder& a = Add("a", 5, false);
  TouchRecorder& b = Add("b", 4, false);
  TouchRecorder& c = Make("c");
  a.When = "began";
  // Changes made inside a call wait until the dispatch is over, and only the last one for each
  // observer counts. So b, removed and added, ends up with priority 9 and keeps its touch, while
  // c, added and removed, never joins.
  a.Action = [&] {
    Dispatcher.Remove(&b);
    Dispatcher.Add(&b, 9, false);
    Dispatcher.Add(&c, 1, true);
    Dispatcher.Remove(&c);
  };
  Input.FingerDown(1, {0, 0});
  EXPECT_THAT(Frame(), ElementsAre("a began 0", "b began 0"));
  // b has moved to the front and kept its touch; c never came.
  EXPECT_THAT(Frame(), ElementsAre("b moved 0", "a moved 0"));
  // Outside of a call the removal works at once, so b does not hear the end of the touch it held.
  Dispatcher.Remove(&b);
  Input.FingerUp(1, {0, 0});
  EXPECT_THAT(Frame(), ElementsAre("a ended 0"));
}

TEST_F(TouchDispatcherTest, WhoComesInsideTheEndOfATouchGetsTheNextOne) {
  TouchRecorder& a = Add("a", 5);
  TouchRecorder& b = Make("b");
  a.When = "ended";
  // Touch 1 begins in the same frame in which touch 0 ends. The newcomer has to be in the list by
  // then, and with its higher priority it swallows the touch before a is asked.
  a.Action = [&] { Dispatcher.Add(&b, 9, true); };
  Input.FingerDown(1, {0, 0});
  Frame();
  Input.FingerUp(1, {0, 0});
  Input.FingerDown(2, {0, 0});
  EXPECT_THAT(Frame(), ElementsAre("a ended 0", "b began 1"));
}

// A piece comes to the front while it is dragged; what held the touch before it must still hear of the end.
TEST_F(TouchDispatcherTest, AHolderBehindOneThatSwallowsStillGetsTheEnd) {
  Add("sensor", 5, false);
  TouchRecorder& piece = Add("piece", 4, true);
  Input.FingerDown(1, {0, 0});
  Frame();
  // Adding an observer again only changes its priority and leaves it the touch it holds.
  // Swallowing counts when a touch begins, so the sensor keeps hearing of this one although piece
  // now comes first.
  Dispatcher.Add(&piece, 20, true);
  EXPECT_THAT(Frame(), ElementsAre("piece moved 0", "sensor moved 0"));
  Input.FingerUp(1, {0, 0});
  EXPECT_THAT(Frame(), ElementsAre("piece ended 0", "sensor ended 0"));
}

TEST_F(TouchDispatcherTest, AnObserverThatThrowsHarmsNobodyElse) {
  for (const char* call : {"began", "moved", "ended", "cancelled"}) {
    TouchRecorder& broken = Add("broken", 2, false);
    Add("sound", 1);
    broken.When = call;
    broken.Action = [] { throw std::runtime_error("broken"); };
    // One that throws at the beginning has not accepted the touch, so it does not hold it. One
    // that throws in a later call has accepted it and stays a holder.
    bool isHeld = call != std::string("began");
    Input.FingerDown(1, {0, 0});
    EXPECT_THAT(Frame(), ElementsAre("broken began 0", "sound began 0"));
    EXPECT_EQ(Frame(), isHeld ? ::Calls({"broken moved 0", "sound moved 0"}) : ::Calls({"sound moved 0"}));
    Input.FingerCancel(1);
    EXPECT_EQ(Frame().back(), "sound cancelled 0");
    Frame();
    // The action of a recorder runs only once, so broken takes this second touch like any other,
    // even if it threw at the beginning of the first. In the round for "ended" it throws only
    // here.
    Input.FingerDown(1, {0, 0});
    Frame();
    Input.FingerUp(1, {0, 0});
    EXPECT_THAT(Frame(), ElementsAre("broken ended 0", "sound ended 0"));
    Frame();
    // Throws while a dispatch is thought to run.
    Dispatcher.Clear();
  }
}

TEST_F(TouchDispatcherTest, SwitchingOffCancelsAndOnBeginsAnew) {
  Add("a", 0);
  Input.FingerDown(1, {0, 0});
  Input.FingerDown(2, {0, 0});
  Frame();
  // The beginnings of the last frame are still in the list. The cancels come from inside
  // SetEnabled, before any frame, so they are read straight from Calls.
  Calls.clear();
  Dispatcher.SetEnabled(false);
  EXPECT_THAT(Calls, ElementsAre("a cancelled 0", "a cancelled 1"));
  EXPECT_THAT(Frame(), IsEmpty());
  Dispatcher.SetEnabled(true);
  // The fingers are still down, so they begin again as if they had just landed, under the numbers
  // they had before.
  EXPECT_THAT(Frame(), ElementsAre("a began 0", "a began 1"));
}

TEST_F(TouchDispatcherTest, SwitchingOffInsideACallEndsEachTouchOnce) {
  struct Case {
    // The call in which "a" switches the dispatcher off.
    const char* When;
    ::Calls Expected;
  };
  // Three fingers: 0 goes up, 1 rests, 2 comes down.
  const Case cases[] = {
      {"ended", {"a ended 0", "a cancelled 1", "b ended 0", "b cancelled 1"}},
      {"moved", {"a ended 0", "b ended 0", "a moved 1", "a cancelled 1", "b cancelled 1"}},
      // It is told that the touch which it accepts is gone already. Nobody else is offered it.
      {"began",
       {"a ended 0", "b ended 0", "a moved 1", "b moved 1", "a began 2", "a cancelled 1", "b cancelled 1",
        "a cancelled 2"}},
  };
  for (const Case& c : cases)
    for (bool switchesOnAgain : {false, true}) {
      TouchRecorder& a = Add("a", 2, false);
      Add("b", 1);
      Input.FingerDown(0, {0, 0});
      Input.FingerDown(1, {0, 0});
      Frame();
      Input.FingerUp(0, {0, 0});
      Input.FingerDown(2, {0, 0});
      a.When = c.When;
      a.Action = [&] {
        // Switching on again inside the same call must not bring the cancelled touches back within
        // this frame. That is why the count below is 0 in both rounds, and the fingers begin anew
        // only in the next frame.
        Dispatcher.SetEnabled(false);
        Dispatcher.SetEnabled(switchesOnAgain);
      };
      EXPECT_THAT(Frame(), testing::UnorderedElementsAreArray(c.Expected)) << c.When;
      EXPECT_EQ(Dispatcher.GetTouchCount(), 0u);
      Dispatcher.SetEnabled(true);
      EXPECT_THAT(Frame(), ElementsAre("a began 1", "b began 1", "a began 2", "b began 2"));
      Input.FingerUp(1, {0, 0});
      Input.FingerUp(2, {0, 0});
      // One frame for the end and one for the touches to go, so that the next case starts again
      // with number 0.
      Frame();
      Frame();
      Dispatcher.Clear();
    }
}

// Stays registered while its object is off.
class Grabber : public Component, public virtual ISingleTouchObserver {
 public:
  std::string Last;
  bool OnTouchBegan(Touch&) override { return Last = "began", true; }
  void OnTouchMoved(Touch&) override { Last = "moved"; }
  void OnTouchEnded(Touch&) override { Last = "ended"; }
  void OnTouchCancelled(Touch&) override { Last = "cancelled"; }
};

TEST_F(TouchDispatcherTest, AnInactiveComponentKeepsWhatItHoldsButGetsNothingNew) {
  SceneObject& object = SceneObject::Create("Piece");
  Grabber& grabber = object.AddComponent<Grabber>();
  Dispatcher.Add(&grabber, 1, true);
  Add("behind", 0);
  Input.FingerDown(1, {0, 0});
  Frame();
  // The grabber notes only its own last call, so the list holds the calls of "behind" alone. The
  // new touch passes the inactive grabber, though it has the higher priority, while the touch it
  // already holds goes on.
  object.SetActive(false);
  Input.FingerDown(2, {0, 0});
  EXPECT_THAT(Frame(), ElementsAre("behind began 1"));
  EXPECT_EQ(grabber.Last, "moved");
  Input.FingerUp(1, {0, 0});
  Frame();
  EXPECT_EQ(grabber.Last, "ended");
  // One that is about to go is as good as gone.
  object.SetActive(true);
  // No frame has run since, so the object may still be there, but the grabber is no longer offered
  // the new touch.
  Destroy(&object);
  Input.FingerDown(3, {0, 0});
  EXPECT_THAT(Frame(), ElementsAre("behind moved 1", "behind began 2"));
}

TEST_F(TouchDispatcherTest, MultiTouchObserversSeeTogetherWhatIsNotSwallowed) {
  struct Watcher : Referable, IMultiTouchObserver {
    Watcher(const char* name, ::Calls& calls) : Name(name), Calls(calls) {}
    std::string Name;
    ::Calls& Calls;
    std::function<void()> OnMove;
    // Writes one entry for each call, with the numbers of all its touches. So "began 0 1" means
    // that both came in a single call.
    void Note(const char* call, std::span<Touch* const> touches) {
      Calls.push_back(Name + " " + call);
      for (const Touch* touch : touches) Calls.back() += " " + std::to_string(touch->GetIdentifier());
    }
    void OnTouchesBegan(std::span<Touch* const> touches) override { Note("began", touches); }
    void OnTouchesMoved(std::span<Touch* const> touches) override {
      Note("moved", touches);
      // Empties OnMove before running it, so that the action happens only once.
      if (OnMove) std::exchange(OnMove, nullptr)();
    }
    void OnTouchesEnded(std::span<Touch* const> touches) override { Note("ended", touches); }
    void OnTouchesCancelled(std::span<Touch* const> touches) override { Note("cancelled", touches); }
  } low("low", Calls), high("high", Calls);
  Dispatcher.Add(&low, 1);
  Dispatcher.Add(&high, 2);
  // Its priority stays.
  Dispatcher.Add(&low, 3);
  Input.FingerDown(0, {0, 0});
  Input.FingerDown(1, {0, 0});
  EXPECT_THAT(Frame(), ElementsAre("high began 0 1", "low began 0 1"));
  // It takes touch 2 and swallows it, so the watchers are never told of that one. They go on
  // seeing 0 and 1.
  Add("piece", 0);
  Input.FingerDown(2, {0, 0});
  Input.FingerMove(0, {5, 0});
  // Resting and moving touches come in separate calls, the resting touch 1 before the moving touch
  // 0.
  EXPECT_THAT(Frame(),
              ElementsAre("high moved 1", "low moved 1", "high moved 0", "low moved 0", "piece began 2"));
  Input.FingerUp(0, {5, 0});
  // When high switches the dispatcher off, low has not heard of this move yet. It gets no move any
  // more, only the cancel for touch 1. Touch 2 is cancelled for piece alone, as its only holder.
  high.OnMove = [&] { Dispatcher.SetEnabled(false); };
  EXPECT_THAT(Frame(), ElementsAre("high ended 0", "low ended 0", "piece moved 2", "high moved 1",
                                   "piece cancelled 2", "high cancelled 1", "low cancelled 1"));
}

TEST_F(TouchDispatcherTest, OneThatIsGoneIsForgotten) {
  {
    // Ends with this block while it is registered and holds touch 0, without being removed first.
    // The dispatcher has to notice that by itself. The later observer hears nothing of touch 0,
    // whose beginning it never got.
    TouchRecorder gone("gone", Calls);
    Dispatcher.Add(&gone, 5, true);
    Input.FingerDown(1, {0, 0});
    Frame();
  }
  Add("a", 0);
  Input.FingerUp(1, {0, 0});
  Input.FingerDown(2, {0, 0});
  EXPECT_THAT(Frame(), ElementsAre("a began 1"));
}

TEST_F(TouchDispatcherTest, ThereIsOneDispatcher) {
  EXPECT_TRUE(Dispatcher.GetSceneObject().IsKeptAcrossScenes());
  Add("a", 0);
  Input.FingerDown(1, {0, 0});
  Frame();
  Calls.clear();
  Ref<SceneObject> second = &SceneObject::Create("Second");
  // Neither the second dispatcher nor switching it off may touch the first one: no touch is
  // cancelled and the instance stays the same. The object of the second one is gone after the next
  // frame.
  second->AddComponent<TouchDispatcher>().SetEnabled(false);
  EXPECT_EQ(TouchDispatcher::GetInstance(), &Dispatcher);
  EXPECT_THAT(Calls, IsEmpty());
  EXPECT_THAT(Frame(), ElementsAre("a moved 0"));
  EXPECT_FALSE(second);
}

// Does without the fixture, because that brings a world and a dispatcher of its own. First there
// is no world at all, then one that has already quit, and in neither may asking for the instance
// make one.
TEST(TouchDispatcherQuitTest, NoneIsMadeWhileTheAppQuits) {
  EXPECT_EQ(TouchDispatcher::GetInstance(), nullptr);
  World world;
  world.Quit();
  EXPECT_EQ(TouchDispatcher::GetState(), TouchDispatcherState::Quit);
  EXPECT_EQ(TouchDispatcher::GetInstance(), nullptr);
}

}  // namespace
