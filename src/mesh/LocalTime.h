#pragma once

#include <chrono>
#include <cstdint>
#include <ctime>

namespace KippoMesh::Internal {

// Milliseconds of local time since the start of the year 1.
inline int64_t GetLocalMilliseconds() {
  constexpr int64_t From1To1970 = 62'135'596'800'000;
  auto now = std::chrono::system_clock::now();
  std::time_t seconds = std::chrono::system_clock::to_time_t(now);
  std::tm local{};
  localtime_r(&seconds, &local);
  auto milliseconds = std::chrono::duration_cast<std::chrono::milliseconds>(now.time_since_epoch()).count();
  return From1To1970 + milliseconds + local.tm_gmtoff * 1000;
}

}  // namespace KippoMesh::Internal
