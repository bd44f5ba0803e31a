/*
 * Steps coroutines over many frames. Each started task stands in two lists: the scheduler's array,
 * which sets the order of a pass, and the chain of its host component. Start links a task into
 * both and takes its first step at once; Run later asks IsDue and resumes what is due through
 * Step. A co_await records its wait in the task, and Step stamps frame, pass and time on it once
 * the coroutine has suspended. Stop ends an idle task right away but only marks one that is in a
 * step, which Step or Run then ends.
 */
#include "engine/frame/TaskScheduler.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/frame/World.h"
#include "engine/scene/Component.h"

namespace Engine {

TaskHandle::TaskHandle(RunningTask* task) : m_Task(task) {}

void FrameTask::promise_type::NoteOwner(const Referable& owner) {
  m_Owner = const_cast<Referable*>(&owner);
  m_HasOwner = true;
}

void FrameTask::promise_type::unhandled_exception() { Log::CurrentException(m_Host); }

FrameTask::promise_type::Suspension FrameTask::promise_type::await_transform(const Wait& wait) {
  m_Wait = wait;
  if (wait.For == Wait::Kind::Awaitable) {
    Awaitable* request = wait.Request.Get();
    if (!request || request->IsDone()) return {true};
  } else if (wait.For == Wait::Kind::Task) {
    RunningTask* other = wait.Task.Get();
    // The other task steps its waiters when it finishes. If it is gone already, or is this very
    // task, the wait becomes one for the next frame.
    if (other && other != this)
      other->m_Waiters.push_back(this);
    else
      m_Wait.For = Wait::Kind::Frame;
  }
  return {false};
}

TaskScheduler::~TaskScheduler() {
  for (RunningTask* task : m_Tasks)
    if (task) task->m_Coroutine.destroy();
}

TaskHandle TaskScheduler::Start(World& world, Component& host, std::string_view name, FrameTask task) {
  // It may have waited for its start longer than the object lived whose member it is.
  if (!task.m_Coroutine || !IsOwnerAlive(task.m_Coroutine.promise())) return {};
  if (!host.GetSceneObject().IsActive()) {
    Log::Error(&host, "A task cannot be started on \"{0}\", which is inactive.",
               host.GetSceneObject().GetPath());
    return {};
  }
  RunningTask& running = task.m_Coroutine.promise();
  // The handle leaves the FrameTask, whose destructor would otherwise destroy the coroutine.
  running.m_Coroutine = std::exchange(task.m_Coroutine, nullptr);
  running.m_Host = &host;
  running.m_Name = name;
  running.m_Next = host.m_FirstTask;
  if (running.m_Next) running.m_Next->m_Previous = &running;
  host.m_FirstTask = &running;
  running.m_Index = m_Tasks.size();
  m_Tasks.push_back(&running);
  running.m_IsForeign = running.m_HasOwner && !(running.m_Owner == static_cast<Referable*>(&host));
  if (running.m_IsForeign) ++m_ForeignTaskCount;
  // Made before the step, which may end the task and with it the record that the handle refers to.
  TaskHandle handle(&running);
  Step(world, running);
  return handle;
}

void TaskScheduler::Step(World& world, RunningTask& task) {
  task.m_IsStepping = true;
  {
    // The owner cannot go while one of its functions runs.
    Component* owner = task.m_IsForeign ? dynamic_cast<Component*>(task.m_Owner.Get()) : nullptr;
    // The host is entered last, so GetRunningComponent reports it and not the owner.
    World::Running runningOwner(world, owner, true), running(world, task.m_Host, true);
    task.m_Coroutine.resume();
  }
  task.m_IsStepping = false;
  if (task.m_IsStopped || task.m_Coroutine.done()) {
    // Moved out first: the record is the coroutine's promise and goes with it in End.
    std::vector<Ref<RunningTask>> waiters = std::move(task.m_Waiters);
    End(task);
    for (const Ref<RunningTask>& reference : waiters) {
      RunningTask* waiter = reference.Get();
      if (waiter && !waiter->m_IsStepping && IsOwnerAlive(*waiter)) Step(world, *waiter);
    }
    return;
  }
  const Clock& clock = world.GetClock();
  // IsDue asks for a later frame than this one, so a wait begun in frame 10 lasts at least until
  // frame 11, even with a duration of 0.
  task.m_WaitFrame = clock.FrameCount;
  task.m_WaitPass = m_PassNumber;
  task.m_WaitUntil = clock.Time + task.m_Wait.Duration;
}

bool TaskScheduler::IsOwnerAlive(const RunningTask& task) { return !task.m_HasOwner || task.m_Owner; }

bool TaskScheduler::IsDue(World& world, RunningTask& task, Pass pass) const {
  const Clock& clock = world.GetClock();
  switch (task.m_Wait.For) {
    case Wait::Kind::EndOfFrame:
      // Passes are counted, not frames, as one frame may hold several physics steps. A wait begun
      // during pass 7 has the number 7 and is due from pass 8 on.
      return pass == Pass::EndOfFrame && task.m_WaitPass < m_PassNumber;
    case Wait::Kind::PhysicsStep:
      return pass == Pass::PhysicsStep && task.m_WaitPass < m_PassNumber;
    default:
      break;
  }
  if (pass != Pass::Frame || task.m_WaitFrame >= clock.FrameCount) return false;
  switch (task.m_Wait.For) {
    // A microsecond of tolerance, so that sums of frame steps do not miss their mark by one frame.
    case Wait::Kind::Seconds:
      return clock.Time + 1e-6 >= task.m_WaitUntil;
    // Whoever waits for a task that was stopped goes on as well.
    case Wait::Kind::Task:
      return !task.m_Wait.Task.IsRunning();
    case Wait::Kind::Awaitable: {
      Awaitable* request = task.m_Wait.Request.Get();
      // Stays true if the request throws, so the task goes on instead of asking again.
      bool isDone = true;
      // Asking may stop the task, which holds the request.
      task.m_IsStepping = true;
      try {
        isDone = !request || request->IsDone();
      } catch (...) {
        Log::CurrentException(task.m_Host);
      }
      task.m_IsStepping = false;
      return isDone;
    }
    default:
      return true;
  }
}

void TaskScheduler::Run(World& world, Pass pass) {
  ++m_PassNumber;
  ++m_PassDepth;
  // Tasks that start meanwhile took their first step already.
  for (size_t i = 0, count = m_Tasks.size(); i < count; ++i) {
    RunningTask* task = m_Tasks[i];
    if (!task || task->m_IsStepping) continue;
    bool isDue = IsOwnerAlive(*task) && IsDue(world, *task, pass);
    // Asked again, because IsDone may have stopped the task or removed its owner.
    if (task->m_IsStopped || !IsOwnerAlive(*task))
      End(*task);
    else if (isDue)
      Step(world, *task);
  }
  // Only the outermost pass closes the gaps, as the loops of outer passes still count by index.
  // The order stays: of A, gap, C, the task C moves from index 2 to 1.
  if (--m_PassDepth == 0 && m_HasGaps) {
    std::erase(m_Tasks, nullptr);
    for (size_t i = 0; i < m_Tasks.size(); ++i) m_Tasks[i]->m_Index = i;
    m_HasGaps = false;
  }
}

void TaskScheduler::Stop(RunningTask& task) {
  if (task.m_IsStepping)
    task.m_IsStopped = true;
  else
    End(task);
}

void TaskScheduler::StopAll(Component& host) {
  for (RunningTask* task = host.m_FirstTask; task;) {
    RunningTask* next = task->m_Next;
    // What a task held may stop further tasks when it is released.
    Ref<RunningTask> nextReference(next);
    Stop(*task);
    // If the noted neighbour went meanwhile, the walk starts over at the head. Marking a stepping
    // task twice changes nothing.
    task = next && !nextReference ? host.m_FirstTask : next;
  }
}

void TaskScheduler::StopAll(Component& host, std::string_view name) {
  // References are gathered first, since ending one task may end others of the list.
  std::vector<Ref<RunningTask>> tasks;
  for (RunningTask* task = host.m_FirstTask; task; task = task->m_Next)
    if (task->m_Name == name) tasks.push_back(task);
  for (const Ref<RunningTask>& task : tasks)
    if (task) Stop(*task);
}

void TaskScheduler::EndTasksOwnedBy(const Referable& owner) {
  if (m_ForeignTaskCount == 0) return;
  for (size_t i = 0; i < m_Tasks.size(); ++i)
    if (m_Tasks[i] && m_Tasks[i]->m_HasOwner && m_Tasks[i]->m_Owner == &owner) Stop(*m_Tasks[i]);
}

void TaskScheduler::End(RunningTask& task) {
  if (task.m_IsForeign) --m_ForeignTaskCount;
  if (task.m_Previous)
    task.m_Previous->m_Next = task.m_Next;
  else
    task.m_Host->m_FirstTask = task.m_Next;
  if (task.m_Next) task.m_Next->m_Previous = task.m_Previous;
  // Emptied and not erased, so that the indices of the other tasks stay right.
  m_Tasks[task.m_Index] = nullptr;
  m_HasGaps = true;
  // What it holds may try to stop it once more.
  task.EndReferences();
  task.m_Coroutine.destroy();
}

}  // namespace Engine
