#pragma once

#include <string>

#include "engine/core/Json.h"

namespace KippoDebug {

// What is sent to the support service: one JSON object of named sections.
class BugReport {
 public:
  // A section of the same name is replaced in its place.
  void Add(std::string_view key, Engine::Json record) { m_Sections.Set(key, std::move(record)); }
  // Each section is compact, on a line of its own.
  std::string ToJsonString() const;

 private:
  Engine::Json m_Sections;
};

}  // namespace KippoDebug
