#include "app/LocalizationUtil.h"

#include "engine/assets/Resources.h"
#include "engine/core/PerWorld.h"

using namespace Engine;
using KippoLocalization::LocalizedStringReference;
using KippoLocalization::LookupLanguages;

namespace KippoApp::LocalizationUtil {

LocalizedStringReference* GetLocalizedStringReference() {
  static PerWorld<AssetHandle<LocalizedStringReference>> s_Strings;
  if (!*s_Strings) s_Strings = Resources::Load<LocalizedStringReference>("KippoApp/Strings");
  return s_Strings->Get();
}

std::string GetString(std::string_view key, std::string_view value, const LookupLanguages& locale) {
  LocalizedStringReference* strings = GetLocalizedStringReference();
  return strings ? strings->GetString(key, value, locale) : std::string(value);
}

std::string GetStringFormat(std::string_view key, std::string_view value,
                            LocalizedStringReference::FormatArguments arguments,
                            const LookupLanguages& locale) {
  LocalizedStringReference* strings = GetLocalizedStringReference();
  return strings ? strings->GetStringFormat(key, value, arguments, locale) : FormatList(value, arguments);
}

}  // namespace KippoApp::LocalizationUtil
