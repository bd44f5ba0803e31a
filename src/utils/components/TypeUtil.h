#pragma once

#include "engine/core/ClassInfo.h"

namespace KippoUtils {

class TypeUtil {
 public:
  // The class of that full name, such as "KippoTouch.TouchArea". Null for an empty or unknown name.
  static const Engine::ClassInfo* GetType(std::string_view value) { return Engine::ClassInfo::Find(value); }
};

}  // namespace KippoUtils
