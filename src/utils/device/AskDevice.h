#pragma once

#include "engine/core/Log.h"

namespace KippoUtils::Internal {

// The answer to a question to the NativeDevice. When it fails, the answer is 0, false or empty, and the error
// is logged; the reason is the last value of its text.
template <class Question, class... Values>
auto AskDevice(const Question& question, std::string_view error, const Values&... values) {
  try {
    return question();
  } catch (const std::exception& exception) {
    Engine::Log::Error(nullptr, error, values..., exception.what());
    return decltype(question())();
  }
}

}  // namespace KippoUtils::Internal
