/*
 * Runs groups of tasks on a host, one group for each key. StartTask has RunAll start the routines
 * and answers a Wait task that polls the key's record in each frame. A routine's first step runs
 * before its handle is known and may stop or restart its own key; IsStarting and StopCount cover
 * that gap.
 */
#include "utils/components/FrameTaskHelper.h"

#include <algorithm>

#include "engine/scene/Component.h"

using namespace Engine;

namespace KippoUtils {

// What runs under one key.
struct FrameTaskHelper::Routines {
  // Holds the routines and also the RunAll that started them, so that a stop reaches both.
  std::vector<TaskHandle> Tasks;
  // Some are in their first step, so that their handles are not known yet.
  bool IsStarting = false;
  // Counts the stops, so that a start notices one that happens meanwhile.
  int StopCount = 0;

  bool AreRunning() const { return IsStarting || std::ranges::any_of(Tasks, &TaskHandle::IsRunning); }
};

bool FrameTaskHelper::IsRunningTask(std::string_view key) const {
  auto found = m_Table.find(key);
  return found != m_Table.end() && found->second->AreRunning();
}

TaskHandle FrameTaskHelper::StartTask(std::string_view key, FrameTask routine) {
  std::vector<FrameTask> routines;
  routines.push_back(std::move(routine));
  return StartTask(key, std::move(routines));
}

TaskHandle FrameTaskHelper::StartTask(std::string_view key, std::vector<FrameTask> routines) {
  Component* host = m_Host.Get();
  if (!host) return {};
  if (IsRunningTask(key)) return WaitForTask(key);
  std::shared_ptr<Routines>& entry = m_Table[std::string(key)];
  if (!entry) entry = std::make_shared<Routines>();
  std::shared_ptr<Routines> running = entry;
  running->Tasks.clear();
  running->IsStarting = true;
  int stopCount = running->StopCount;
  TaskHandle all = host->StartTask(RunAll(host, running, std::move(routines)));
  // After a stop in between, the record may already belong to a newer run, so it is left alone.
  if (running->StopCount == stopCount) {
    running->IsStarting = false;
    running->Tasks.push_back(all);
  }
  return WaitForTask(key);
}

FrameTask FrameTaskHelper::RunAll(Ref<Component> host, std::shared_ptr<Routines> running,
                                  std::vector<FrameTask> routines) {
  int stopCount = running->StopCount;
  std::vector<TaskHandle> tasks;
  for (FrameTask& routine : routines) {
    TaskHandle task = host->StartTask(std::move(routine));
    // The routine has stopped its own key: the remaining ones must not start, and its handle is
    // not recorded.
    if (running->StopCount != stopCount) co_return;
    tasks.push_back(task);
    running->Tasks.push_back(task);
  }
  // Keeps the key running until the next frame even if all routines ended in their first step.
  co_await NextFrame();
  for (TaskHandle task : tasks)
    if (task.IsRunning()) co_await task;
}

TaskHandle FrameTaskHelper::WaitForTask(std::string_view key) {
  if (!m_Host || !IsRunningTask(key)) return {};
  return m_Host->StartTask(Wait(m_Table.find(key)->second));
}

// A key keeps its record when it is started again, so a restart before the next check prolongs the
// wait.
FrameTask FrameTaskHelper::Wait(std::shared_ptr<Routines> running) {
  while (running->AreRunning()) co_await NextFrame();
}

void FrameTaskHelper::StopTask(std::string_view key) {
  auto found = m_Table.find(key);
  if (found != m_Table.end()) Stop(*found->second);
}

void FrameTaskHelper::Stop(Routines& routines) {
  // The record is reset before the tasks are stopped, so that whatever runs meanwhile finds the
  // key free.
  std::vector<TaskHandle> tasks = std::exchange(routines.Tasks, {});
  routines.IsStarting = false;
  ++routines.StopCount;
  if (!m_Host) return;
  for (TaskHandle task : tasks) m_Host->StopTask(task);
}

void FrameTaskHelper::StopAllTasks() {
  // The loop runs over a copy, which keys added meanwhile don't enter; the records themselves are
  // shared.
  for (auto& [key, routines] : Table(m_Table)) Stop(*routines);
}

void FrameTaskHelper::StopAllTasksExcept(std::string_view kept) {
  for (auto& [key, routines] : Table(m_Table))
    if (key != kept) Stop(*routines);
}

}  // namespace KippoUtils
