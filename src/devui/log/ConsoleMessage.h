#pragma once

#include <string>

#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/frame/Clock.h"

template <>
struct Engine::EnumNames<Engine::LogType> {
  static constexpr std::pair<std::string_view, LogType> Values[] = {{"Error", LogType::Error},
                                                                    {"Assert", LogType::Assert},
                                                                    {"Warning", LogType::Warning},
                                                                    {"Log", LogType::Log},
                                                                    {"Exception", LogType::Exception}};
};

namespace KippoDebug {

// One line of the console.
struct ConsoleMessage {
  float GetAge() const { return Engine::Time::GetTime() - Time; }

  Engine::LogType LogType = Engine::LogType::Log;
  std::string Message;
  // A weak reference to what the line is about.
  Engine::Ref<const Engine::Object> Context;
  // It becomes a toast whatever the message groups say.
  bool ForceToast = false;
  // Game time.
  float Time = 0;
};

}  // namespace KippoDebug
