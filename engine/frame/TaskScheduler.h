#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/frame/FrameTask.h"

namespace Engine {

class Component;
class World;

// Runs the frame tasks. Those that are due take their steps in the order in which they were started; a task
// that waited for another goes on right after it.
class TaskScheduler {
 public:
  ~TaskScheduler();

  TaskHandle Start(World& world, Component& host, std::string_view name, FrameTask task);
  void Stop(RunningTask& task);
  void StopAll(Component& host);
  void StopAll(Component& host, std::string_view name);
  // Ends the member-function tasks of an object that run on others.
  void EndTasksOwnedBy(const Referable& owner);

  enum class Pass { Frame, EndOfFrame, PhysicsStep };
  void Run(World& world, Pass pass);

 private:
  friend class FrameTask;
  bool IsDue(World& world, RunningTask& task, Pass pass) const;
  void Step(World& world, RunningTask& task);
  void End(RunningTask& task);
  static bool IsOwnerAlive(const RunningTask& task);

  // An ended task leaves an empty place until the pass is over.
  std::vector<RunningTask*> m_Tasks;
  int m_PassDepth = 0;
  uint64_t m_PassNumber = 0;
  // Tasks whose member function belongs to another object than their host.
  int m_ForeignTaskCount = 0;
  bool m_HasGaps = false;
};

}  // namespace Engine
