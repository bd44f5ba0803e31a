#pragma once

#include "engine/core/Log.h"
#include "engine/core/Math.h"

// What developers may want beside Engine::Log.
namespace KippoDebug::Debug {

inline void Assert(bool condition) {
  if (!condition) Engine::Log::Error(nullptr, "Failed assertion");
}
template <class... T>
void Assert(bool condition, std::string_view format, const T&... values) {
  if (!condition) Engine::Log::Error(nullptr, "Failed assertion: {0}", Engine::Format(format, values...));
}

// "ff7f00ff"
inline std::string ColorToHex(Engine::Color color) {
  auto byte = [](float share) { return static_cast<int>(255 * Engine::Clamp01(share)); };
  return Engine::Format("{0:x2}{1:x2}{2:x2}{3:x2}", byte(color.R), byte(color.G), byte(color.B),
                        byte(color.A));
}
inline void Log(std::string_view message, Engine::Color color) {
  Engine::Log::Message(nullptr, "<color=#{0}>{1}</color>", ColorToHex(color), message);
}

}  // namespace KippoDebug::Debug
