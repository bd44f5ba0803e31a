#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "localization/Locale.h"

namespace KippoLocalization {

// Finds out which language the app is to speak: the one stored in the preferences, if any, else the device's.
class LocaleProvider {
 public:
  static constexpr char StoredPrefsKey[] = "KippoLocalization.LocaleProvider";

  // What one source says. It may be empty, and what is no identifier is passed over.
  struct Json {
    std::string LocaleIdentifier;
    std::vector<std::string> PreferredLanguageIdentifiers;
  };

  static Json ReadFromNativePrefs();
  static Json ReadFromStoredPrefs();
  // Both change the language of the app's next start. The stored languages go before the device's.
  static void WriteToStoredPrefs(std::string_view localeIdentifier,
                                 const std::vector<std::string>& preferredLanguageIdentifiers);
  static void ClearStoredPrefs();

  static Locale GetLocale();
  // The first source that has one decides; without any, it is "en-US".
  static std::string GetLocaleIdentifier(std::span<const Json> sources);
  // Those of all sources, or English.
  static std::vector<Language> GetPreferredLanguages(std::span<const Json> sources);
};

}  // namespace KippoLocalization
