#include "utils/threads/MainThreadDispatcher.h"

#include <mutex>
#include <stdexcept>

#include "engine/frame/World.h"

using namespace Engine;

namespace KippoUtils {
namespace {

// Guards the other two. They are no PerWorld, which only the main thread may use.
std::mutex s_Mutex;
std::vector<FrameTask> s_ExecutionQueue;
Ref<MainThreadDispatcher> s_Instance;

MainThreadDispatcher* FindInstance() {
  std::lock_guard lock(s_Mutex);
  return s_Instance.Get();
}

void SetInstance(MainThreadDispatcher* instance) {
  std::lock_guard lock(s_Mutex);
  s_Instance = instance;
}

std::vector<FrameTask> TakeQueue() {
  std::lock_guard lock(s_Mutex);
  return std::exchange(s_ExecutionQueue, {});
}

FrameTask ActionWrapper(std::function<void()> action) {
  action();
  co_await NextFrame();
}

}  // namespace

MainThreadDispatcher& MainThreadDispatcher::Instance() {
  if (MainThreadDispatcher* instance = FindInstance()) return *instance;
  throw std::logic_error("The MainThreadDispatcher object is missing. It must be placed in the scene.");
}

bool MainThreadDispatcher::Exists() { return FindInstance() != nullptr; }

void MainThreadDispatcher::Enqueue(FrameTask routine) {
  std::lock_guard lock(s_Mutex);
  s_ExecutionQueue.push_back(std::move(routine));
}

void MainThreadDispatcher::Enqueue(std::function<void()> action) {
  Enqueue(ActionWrapper(std::move(action)));
}

void MainThreadDispatcher::OnCreate() {
  if (Exists()) return;
  SetInstance(this);
  GetSceneObject().KeepAcrossScenes();
}

void MainThreadDispatcher::OnFrame() {
  if (FindInstance() != this) return;
  // Outside the lock: work may add work, or wait for a thread that does.
  for (FrameTask& routine : TakeQueue()) StartTask(std::move(routine));
}

void MainThreadDispatcher::OnDestroy() {
  if (FindInstance() != this) return;
  SetInstance(nullptr);
  // What waits now was meant for this world.
  if (World::Current().IsQuitting()) TakeQueue();
}

}  // namespace KippoUtils

ENGINE_CLASS(KippoUtils::MainThreadDispatcher)
