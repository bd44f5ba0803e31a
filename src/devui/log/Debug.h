#pragma once

#include "engine/core/Log.h"
#include "engine/core/Math.h"

// Short forms of Engine::Log, assertions, and lines in the scene. Those named "...Format" fill in the places
// {0}, {1} and so on; a leading context is the object that the line is about. All others take the message as
// it stands.
namespace KippoDebug::Debug {

// ---- Logging ----

inline void Log(std::string_view message) { Engine::Log::Message(nullptr, "{0}", message); }
inline void LogWarning(std::string_view message) { Engine::Log::Warning(nullptr, "{0}", message); }
inline void LogError(std::string_view message) { Engine::Log::Error(nullptr, "{0}", message); }
inline void LogException(const std::exception& exception) { Engine::Log::Exception(exception); }

template <class... T>
void LogFormat(const Engine::Object* context, std::string_view format, const T&... values) {
  Engine::Log::Message(context, format, values...);
}
template <class... T>
void LogFormat(std::string_view format, const T&... values) {
  Engine::Log::Message(nullptr, format, values...);
}
template <class... T>
void LogWarningFormat(const Engine::Object* context, std::string_view format, const T&... values) {
  Engine::Log::Warning(context, format, values...);
}
template <class... T>
void LogWarningFormat(std::string_view format, const T&... values) {
  Engine::Log::Warning(nullptr, format, values...);
}
template <class... T>
void LogErrorFormat(const Engine::Object* context, std::string_view format, const T&... values) {
  Engine::Log::Error(context, format, values...);
}
template <class... T>
void LogErrorFormat(std::string_view format, const T&... values) {
  Engine::Log::Error(nullptr, format, values...);
}

// "ff7f00ff"
inline std::string ColorToHex(Engine::Color color) {
  auto byte = [](float share) { return static_cast<int>(255 * Engine::Clamp01(share)); };
  return Engine::Format("{0:x2}{1:x2}{2:x2}{3:x2}", byte(color.R), byte(color.G), byte(color.B),
                        byte(color.A));
}
// Asks for a coloured line.
inline void Log(std::string_view message, Engine::Color color) {
  Engine::Log::Message(nullptr, "<color=#{0}>{1}</color>", ColorToHex(color), message);
}

// ---- Assertions: they log an error when the condition does not hold, and go on ----

inline void Assert(bool condition) {
  if (!condition) LogError("Failed assertion");
}
inline void Assert(bool condition, std::string_view message) {
  if (!condition) LogErrorFormat("Failed assertion: {0}", message);
}
template <class... T>
void AssertFormat(bool condition, const Engine::Object* context, std::string_view format,
                  const T&... values) {
  if (!condition) LogErrorFormat(context, "Failed assertion: {0}", Engine::Format(format, values...));
}
template <class... T>
void AssertFormat(bool condition, std::string_view format, const T&... values) {
  if (!condition) LogErrorFormat("Failed assertion: {0}", Engine::Format(format, values...));
}

// ---- Thin lines in the scene, for so many seconds but at least one frame. Without the depth test they lie
// over all else ----

void DrawLine(Engine::Vector3 start, Engine::Vector3 end, Engine::Color color = {}, float duration = 0,
              bool depthTest = true);
void DrawRay(Engine::Vector3 start, Engine::Vector3 direction, Engine::Color color = {}, float duration = 0,
             bool depthTest = true);
// Reaches so far to each side.
void DrawCross(Engine::Vector3 position, float size, Engine::Color color = {}, float duration = 0,
               bool depthTest = true);
void DrawBounds(const Engine::Bounds& bounds, Engine::Color color = {}, float duration = 0,
                bool depthTest = true);

}  // namespace KippoDebug::Debug
