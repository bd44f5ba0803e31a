#pragma once

#include <map>
#include <string>

#include "engine/core/Json.h"

namespace KippoBiz {

// Stands in for the analytics service's own library. Each event becomes a line of a file among the app's own,
// at once, so that it survives a crash. It is also sent when the Settings name a host and a token, once
// and without retry.
class MixpanelLibrary {
 public:
  // In bytes. Beyond it, the oldest events go. One that is longer than half of it is not kept.
  static constexpr size_t MaxFileSize = 256 << 10;
  static std::string GetEventFilePath();

  // Whether each event is also written to the log.
  bool LogsEvents = false;

  void InitializeWithToken(std::string token) { m_Token = std::move(token); }
  void SetDistinctID(std::string identifier) { m_DistinctID = std::move(identifier); }
  // They go with every event from now on, beside those that were registered before.
  void RegisterSuperProperties(const Engine::Json& properties);
  // The next event of that name tells the real seconds since now, as "$duration".
  void TimeEvent(std::string_view name);
  void TrackEvent(std::string_view name, const Engine::Json& properties);
  // Has the system write the file to the disk now.
  void ArchiveEvents();

 private:
  std::string m_Token, m_DistinctID;
  Engine::Json m_SuperProperties;
  std::map<std::string, float, std::less<>> m_StartTimes;
};

}  // namespace KippoBiz
