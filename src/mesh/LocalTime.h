#pragma once

#include <cstdint>

#include "utils/dates/DateTimeUtil.h"

namespace KippoMesh::Internal {

// Milliseconds of local time since the start of the year 1.
inline int64_t GetLocalMilliseconds() {
  using KippoUtils::DateTimeUtil;
  return (DateTimeUtil::Now() - DateTimeUtil::MinValue).count();
}

}  // namespace KippoMesh::Internal
