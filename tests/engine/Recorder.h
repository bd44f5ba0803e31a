#pragma once

#include <string>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/core/PerWorld.h"
#include "engine/scene/Component.h"

namespace Engine::Testing {

// The callbacks of all recorders, in order: "create Arm", "enable Arm", ...
inline PerWorld<std::vector<std::string>> s_Calls;
inline std::vector<std::string> TakeCalls() { return std::exchange(s_Calls.Get(), {}); }

// Notes each of its callbacks, and can do something inside one of them.
class Recorder : public Component {
 public:
  void OnCreate() override { Note("create"); }
  void OnEnable() override { Note("enable"); }
  void OnDisable() override { Note("disable"); }
  void OnStart() override { Note("start"); }
  void OnFrame() override { Note("frame"); }
  void OnLateFrame() override { Note("late"); }
  void OnFixedStep() override { Note("step"); }
  void OnDestroy() override { Note("destroy"); }
  void OnPause(bool isPaused) override { Note(isPaused ? "pause" : "resume"); }
  void OnQuit() override { Note("quit"); }

  // In the callback of this name, `Action` runs, once.
  std::string When;
  void (*Action)(Recorder&) = nullptr;
  std::string Label;

 private:
  void Note(const std::string& callback) {
    s_Calls->push_back(callback + " " + (Label.empty() ? GetName() : Label));
    if (Action && When == callback) std::exchange(Action, nullptr)(*this);
  }
};

}  // namespace Engine::Testing
