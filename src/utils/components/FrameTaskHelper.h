#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/frame/FrameTask.h"

namespace Engine {
class Component;
}

namespace KippoUtils {

// Runs tasks on a host component under keys, so that nothing runs twice at the same time:
//
//   co_await m_Tasks.StartTask("Fade", FadeOut());
//
// A key runs until all its routines have ended, and at least until the next frame. It also ends when the
// engine ends them because the host was deactivated or destroyed.
class FrameTaskHelper {
 public:
  explicit FrameTaskHelper(Engine::Component& host) : m_Host(&host) {}

  bool IsRunningTask(std::string_view key) const;
  // Starts the routine, or several side by side; while the key is running they are dropped instead. Answers a
  // task to wait for, as WaitForTask does.
  Engine::TaskHandle StartTask(std::string_view key, Engine::FrameTask routine);
  Engine::TaskHandle StartTask(std::string_view key, std::vector<Engine::FrameTask> routines);
  // A task that ends when the key is no longer running; none when it is not running now.
  Engine::TaskHandle WaitForTask(std::string_view key);
  // Stops all routines of the key. One that does it in its own first step runs on, without the key.
  void StopTask(std::string_view key);
  void StopAllTasks();
  void StopAllTasksExcept(std::string_view key);

 private:
  struct Routines;
  using Table = std::map<std::string, std::shared_ptr<Routines>, std::less<>>;

  static Engine::FrameTask RunAll(Engine::Ref<Engine::Component> host, std::shared_ptr<Routines> running,
                                  std::vector<Engine::FrameTask> routines);
  static Engine::FrameTask Wait(std::shared_ptr<Routines> running);
  void Stop(Routines& routines);

  Engine::Ref<Engine::Component> m_Host;
  Table m_Table;
};

}  // namespace KippoUtils
