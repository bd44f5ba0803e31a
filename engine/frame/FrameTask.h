#pragma once

#include <coroutine>
#include <cstdint>
#include <exception>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/Ref.h"

// Tasks that run in steps over many frames, as C++ coroutines:
//
//   FrameTask Door::Open() {
//     for (float t = 0; t < 1; t += 0.1f) {
//       SetWidth(t);
//       co_await NextFrame();
//     }
//     co_await Seconds(0.5f);
//     co_await StartTask(Bounce());
//   }
//   ...
//   StartTask(Open());
//
// Write them as member functions or free functions, never as lambdas that capture: a capture is gone after
// the first wait. Arguments are taken by value for the same reason.
namespace Engine {

class Component;

// Something to wait for that is asked once a frame: a load, a request, an answer.
class Awaitable : public Referable {
 public:
  virtual bool IsDone() = 0;
};

class RunningTask;

// A started task. A plain value; it reads as not running once the task has ended or was stopped.
class TaskHandle {
 public:
  constexpr TaskHandle() = default;
  explicit TaskHandle(RunningTask* task);
  bool IsRunning() const { return static_cast<bool>(m_Task); }
  RunningTask* Get() const { return m_Task.Get(); }
  bool operator==(const TaskHandle&) const = default;

 private:
  Ref<RunningTask> m_Task;
};

// What a task waits for. A plain value.
struct Wait {
  enum class Kind : uint8_t { Frame, Seconds, EndOfFrame, PhysicsStep, Task, Awaitable };
  Kind For = Kind::Frame;
  float Duration = 0;
  TaskHandle Task;
  Ref<Awaitable> Request;
};

inline Wait NextFrame() { return {}; }
// Seconds of game time, and at least until the next frame.
inline Wait Seconds(float duration) { return {Wait::Kind::Seconds, duration, {}, {}}; }
// After the picture of this frame was drawn.
inline Wait EndOfFrame() { return {Wait::Kind::EndOfFrame, 0, {}, {}}; }
inline Wait NextPhysicsStep() { return {Wait::Kind::PhysicsStep, 0, {}, {}}; }
// Asks at once, then once a frame. A request that is gone counts as done. Keep the request in a local
// variable of the task and read its result from there.
inline Wait Until(Awaitable& request) { return {Wait::Kind::Awaitable, 0, {}, Ref<Awaitable>(&request)}; }

// The engine's record of a task.
class RunningTask : public Referable {
 public:
  const std::string& GetName() const { return m_Name; }

 private:
  friend class FrameTask;
  friend class TaskScheduler;

  std::coroutine_handle<> m_Coroutine;
  // Its place in the scheduler's list.
  size_t m_Index = 0;
  Component* m_Host = nullptr;
  // Neighbours in the list of the host's tasks.
  RunningTask* m_Previous = nullptr;
  RunningTask* m_Next = nullptr;
  // The object whose member function it is.
  Ref<Referable> m_Owner;
  bool m_HasOwner = false;
  // The owner is another object than the host.
  bool m_IsForeign = false;
  bool m_IsStepping = false;
  bool m_IsStopped = false;
  Wait m_Wait;
  uint64_t m_WaitFrame = 0;
  uint64_t m_WaitPass = 0;
  double m_WaitUntil = 0;
  std::string m_Name;
  std::vector<Ref<RunningTask>> m_Waiters;
};

// A task that was made but not started yet; Component::StartTask runs it. One that is dropped never runs.
class [[nodiscard]] FrameTask {
 public:
  struct promise_type : RunningTask {
    // The first argument of a member function's coroutine is the object itself.
    template <class... Arguments>
    explicit promise_type(Arguments&&... arguments) {
      if constexpr (sizeof...(Arguments) > 0) SetOwner(arguments...);
    }
    FrameTask get_return_object() {
      return FrameTask(std::coroutine_handle<promise_type>::from_promise(*this));
    }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    // Logs it; the task ends, and those who wait for it go on.
    void unhandled_exception();

    struct Suspension {
      bool IsReady;
      bool await_ready() const noexcept { return IsReady; }
      void await_suspend(std::coroutine_handle<>) const noexcept {}
      void await_resume() const noexcept {}
    };
    // Nothing else can be awaited.
    Suspension await_transform(const Wait& wait);
    Suspension await_transform(TaskHandle task) {
      return await_transform(Wait{Wait::Kind::Task, 0, task, {}});
    }

   private:
    template <class First, class... Rest>
    void SetOwner(First& first, Rest&...) {
      if constexpr (std::is_base_of_v<Referable, std::remove_cvref_t<First>>) NoteOwner(first);
    }
    void NoteOwner(const Referable& owner);
  };

  FrameTask(FrameTask&& other) noexcept : m_Coroutine(std::exchange(other.m_Coroutine, nullptr)) {}
  FrameTask& operator=(FrameTask&& other) noexcept {
    std::swap(m_Coroutine, other.m_Coroutine);
    return *this;
  }
  ~FrameTask() {
    if (m_Coroutine) m_Coroutine.destroy();
  }

 private:
  friend class TaskScheduler;
  explicit FrameTask(std::coroutine_handle<promise_type> coroutine) : m_Coroutine(coroutine) {}
  std::coroutine_handle<promise_type> m_Coroutine;
};

}  // namespace Engine
