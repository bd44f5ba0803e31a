/*
 * Drives the touch dispatcher with random input and checks what its observers hear. Each frame,
 * TouchStorm feeds fingers and the mouse button to the input system and lets the world run, and
 * the dispatcher then calls the observers. An observer keeps a small state per touch, checks each
 * call against it and may answer with another random act on the same dispatcher, so calls can
 * nest. At the end the storm calms down, lifts everything and expects no touch to be left. All
 * chance comes from one generator, which the seed sets.
 */
#include <gtest/gtest.h>

#include <memory>
#include <random>
#include <stdexcept>
#include <unordered_map>

#include "engine/core/Log.h"
#include "engine/frame/World.h"
#include "engine/input/InputSystem.h"
#include "touch/TouchDispatcher.h"

using namespace Engine;
using namespace KippoTouch;

namespace {

// Many fingers and wild observers: inside their calls they register, leave, die, throw and switch the
// dispatcher off and on. Whatever happens, everybody hears a sound story of each touch: offered once, moves
// only while it is held, one end.
class TouchStorm {
 public:
  explicit TouchStorm(uint32_t seed) : m_Random(seed) {
    for (auto& observer : m_Observers) observer = std::make_unique<Observer>(*this);
  }

  void Run() {
    for (int frame = 0; frame < 150; ++frame) {
      for (int64_t key = 0; key < 5; ++key) MoveFinger(key);
      if (Chance(10)) m_Input.MouseButton(Chance(50));
      if (Chance(20)) Act();
      m_World.RunFrame(1.0 / 60);
    }
    // The observers must turn quiet first, or their acts could undo the steps below. The storm may
    // have left the dispatcher switched off, so it is switched on before the last fingers go up.
    m_IsWild = false;
    m_Dispatcher.SetEnabled(true);
    for (int64_t key = 0; key < 5; ++key) m_Input.FingerUp(key, {});
    m_Input.MouseButton(false);
    for (int frame = 0; frame < 5; ++frame) m_World.RunFrame(1.0 / 60);
    EXPECT_EQ(m_Dispatcher.GetTouchCount(), 0u);
    for (const auto& observer : m_Observers) observer->ExpectNothingHeld();
    m_Dispatcher.Clear();  // Throws if a dispatch were still thought to run.
  }

 private:
  class Observer : public Referable, public virtual IUnboundSingleTouchObserver {
   public:
    explicit Observer(TouchStorm& storm) : m_Storm(storm) {}

    bool OnTouchBegan(Touch& touch) override {
      // A first offer must find no entry at all. The unbound calls cannot ask for that, because
      // the observer may have refused the same touch before.
      EXPECT_EQ(m_Stories.count(&touch), 0u);
      return Answer(touch);
    }
    void OnTouchMoved(Touch& touch) override {
      EXPECT_TRUE(IsMaybeHeld(touch));
      EXPECT_TRUE(touch.IsMovedOrStationary());
      Act();
    }
    void OnTouchEnded(Touch& touch) override { End(touch, TouchPhase::Ended); }
    void OnTouchCancelled(Touch& touch) override { End(touch, TouchPhase::Cancelled); }
    bool OnUnboundTouchBegan(Touch& touch) override { return Answer(touch); }
    bool OnUnboundTouchMoved(Touch& touch) override { return Answer(touch); }
    bool OnUnboundTouchEnded(Touch& touch) override { return EndUnbound(touch); }
    bool OnUnboundTouchCancelled(Touch& touch) override { return EndUnbound(touch); }

    bool IsBusy() const { return m_Depth > 0; }
    // From now on it may or may not hear of what it holds.
    void Leave() {
      // Counted as well as marked, since a touch that is being answered at this moment is Asked,
      // not Held, and the loop passes it by. Answer compares the count to notice that.
      ++m_LeaveCount;
      for (auto& [touch, story] : m_Stories)
        if (story == Held) story = Left;
    }
    void ExpectNothingHeld() const {
      // Left is allowed here: an observer that was removed may have missed the end of its touch.
      for (const auto& [touch, story] : m_Stories) EXPECT_NE(story, Held);
    }

   private:
    // Offered has to stay first: m_Stories[&touch] makes a missing entry with the value 0, so a
    // touch not heard of yet counts as Offered.
    enum Story { Offered, Asked, Held, Left, Over };

    bool IsMaybeHeld(Touch& touch) { return m_Stories[&touch] == Held || m_Stories[&touch] == Left; }
    bool Answer(Touch& touch) {
      Story& story = m_Stories[&touch];
      EXPECT_EQ(story, Offered);
      // While Act runs the touch is Asked, so a nested offer of the same touch to this observer
      // fails the check above.
      story = Asked;
      bool isAccepted = m_Storm.Chance(40);
      int leaveCount = m_LeaveCount;
      try {
        Act();
      } catch (...) {
        // An observer that throws has given no answer, so the touch may be offered to it again.
        m_Stories[&touch] = Offered;
        throw;
      }
      // If Act made this very observer leave, the count went from, say, 0 to 1, and an accepted
      // touch becomes Left instead of Held.
      m_Stories[&touch] = !isAccepted ? Offered : leaveCount == m_LeaveCount ? Held : Left;
      return isAccepted;
    }
    void End(Touch& touch, TouchPhase phase) {
      EXPECT_TRUE(IsMaybeHeld(touch));
      EXPECT_EQ(touch.GetPhase(), phase);
      // Set before Act, so that a second end fails even if it comes from inside this call.
      m_Stories[&touch] = Over;
      Act();
    }
    bool EndUnbound(Touch& touch) {
      Story& story = m_Stories[&touch];
      EXPECT_EQ(story, Offered);
      story = Over;
      Act();
      return m_Storm.Chance(50);
    }
    void Act() {
      // The destructor lowers the depth also when Act throws. Otherwise the observer would seem
      // busy for good and would not be replaced any more.
      struct Depth {
        explicit Depth(int& depth) : Value(depth) { ++Value; }
        ~Depth() { --Value; }
        int& Value;
      } depth(m_Depth);
      if (!m_Storm.m_IsWild || !m_Storm.Chance(25)) return;
      m_Storm.Act();
      if (m_Storm.Chance(20)) throw std::runtime_error("wild");
    }

    TouchStorm& m_Storm;
    std::unordered_map<Ref<Referable>, Story> m_Stories;
    int m_Depth = 0, m_LeaveCount = 0;
  };

  bool Chance(uint32_t percent) { return m_Random() % 100 < percent; }

  void MoveFinger(int64_t key) {
    Vector2 position(static_cast<float>(m_Random() % 500), 100);
    // Half of the draws, 4 to 7, do nothing. The others do not ask whether the finger is down, so
    // a second down or an up without a down occurs too.
    switch (m_Random() % 8) {
      case 0:
        return m_Input.FingerDown(key, position);
      case 1:
        return m_Input.FingerUp(key, position);
      case 2:
        return m_Input.FingerMove(key, position);
      case 3:
        if (Chance(20)) m_Input.FingerCancel(key);
    }
  }

  void Act() {
    auto& observer = m_Observers[m_Random() % std::size(m_Observers)];
    switch (m_Random() % 10) {
      default:
        return m_Dispatcher.Add(observer.get(), static_cast<int>(m_Random() % 5), Chance(50));
      case 0:
      case 1:
        // Comes before Remove, so that whatever the observer hears or misses from then on is
        // accepted.
        observer->Leave();
        return m_Dispatcher.Remove(observer.get());
      case 2:
        return m_Dispatcher.SetEnabled(!m_Dispatcher.IsEnabled());
      case 3:
        m_Dispatcher.SetEnabled(false);
        return m_Dispatcher.SetEnabled(true);
      case 4:
        // The old observer dies without being removed first. One that is inside its own Act is
        // spared, because its method still has to return into it.
        if (!observer->IsBusy()) observer = std::make_unique<Observer>(*this);
    }
  }

  // Members are built in this order and destroyed in reverse: the world is there before the input
  // system and the dispatcher are fetched, and it outlives the observers.
  std::mt19937 m_Random;
  World m_World;
  InputSystem& m_Input = InputSystem::Get();
  TouchDispatcher& m_Dispatcher = *TouchDispatcher::GetInstance();
  std::unique_ptr<Observer> m_Observers[6];
  bool m_IsWild = true;
};

// The observers throw thousands of times.
class Silence final : public virtual ILogHandler {
  void OnLog(LogType, const Object*, std::string_view, std::span<const FormatArgument>) override {}
  void OnException(const std::exception&, const Object*) override {}
};

TEST(TouchStormTest, EveryTouchHasOneSoundStory) {
  auto handler = Log::GetHandler();
  Log::SetHandler(std::make_shared<Silence>());
  // Stops after the first seed that fails, and the trace names that seed, so the storm can be run
  // again alone.
  for (uint32_t seed = 0; seed < 300 && !testing::Test::HasFailure(); ++seed) {
    SCOPED_TRACE(seed);
    TouchStorm(seed).Run();
  }
  Log::SetHandler(handler);
}

}  // namespace
