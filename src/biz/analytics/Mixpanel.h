#pragma once

#include <string>

#include "engine/core/Json.h"
#include "engine/core/PerWorld.h"

// The web client of the analytics service: one request for each event, to the Settings' TrackHost. There is
// no queue and no retry, and without a host nothing is sent. Main thread only.
class Mixpanel {
 public:
  inline static Engine::PerWorld<std::string> Token{""};
  // When it is empty, a random one is made and kept in a preference.
  inline static Engine::PerWorld<std::string> DistinctID{""};
  // They go with every event.
  inline static Engine::PerWorld<Engine::Json> SuperProperties{nullptr};
  // Logs the events, without their token, and the answers.
  inline static Engine::PerWorld<bool> EnableLogging{false};

  // Throws when a property has the name of one that is there already.
  static void SendEvent(std::string_view eventName, const Engine::Json& properties = {});
  // With these properties alone.
  static void SendRecord(std::string_view eventName, Engine::Json properties);
};
