#include "utils/storage/AndroidStorageSettings.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Fields.h"

namespace KippoUtils {

void AndroidStorageSettings::Declare(Engine::ClassBuilder& c) {
  c.Field("PassPhrase", &AndroidStorageSettings::m_PassPhrase);
  c.Field("Salt", &AndroidStorageSettings::m_Salt);
}

void AndroidStorageSettings::OnLoaded() {
  auto isWhole = [](const std::string& text) {
    return text.size() == 40 && std::ranges::all_of(text, [](char c) { return c >= ' ' && c <= '~'; });
  };
  if (!isWhole(m_PassPhrase) || !isWhole(m_Salt))
    throw std::invalid_argument("PassPhrase and Salt: 40 printable ASCII characters expected");
}

}  // namespace KippoUtils

ENGINE_CLASS(KippoUtils::AndroidStorageSettings)
