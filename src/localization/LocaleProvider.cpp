/*
 * Merges what the preferences and the device say into one Locale. GetLocale puts the stored record
 * before the device's, and that order is the priority: the first valid identifier wins, while the
 * languages of both are joined. Writing or clearing the record doesn't touch the current Locale.
 */
#include "localization/LocaleProvider.h"

#include <algorithm>

#include "engine/core/Json.h"
#include "engine/device/Preferences.h"
#include "localization/DeviceLocale.h"

namespace KippoLocalization {
namespace {

constexpr char LocaleMember[] = "localeIdentifier";
constexpr char LanguagesMember[] = "preferredLanguageIdentifiers";

}  // namespace

LocaleProvider::Json LocaleProvider::ReadFromNativePrefs() { return DeviceLocale::Read(); }

LocaleProvider::Json LocaleProvider::ReadFromStoredPrefs() {
  // A broken text gives an empty record.
  Engine::Json stored = Engine::Json::Parse(Engine::Preferences::GetText(StoredPrefsKey));
  // Nothing is checked here: invalid identifiers are dropped when GetLocaleIdentifier and
  // GetPreferredLanguages go through the sources.
  Json json{stored[LocaleMember].AsText(), {}};
  for (const Engine::Json& identifier : stored[LanguagesMember].Elements())
    json.PreferredLanguageIdentifiers.push_back(identifier.AsText());
  return json;
}

void LocaleProvider::WriteToStoredPrefs(std::string_view localeIdentifier,
                                        const std::vector<std::string>& preferredLanguageIdentifiers) {
  Engine::Json stored;
  stored.Set(LocaleMember, localeIdentifier);
  stored.Set(LanguagesMember,
             Engine::Json::Array(preferredLanguageIdentifiers.begin(), preferredLanguageIdentifiers.end()));
  Engine::Preferences::SetText(StoredPrefsKey, stored.ToText(true));
}

void LocaleProvider::ClearStoredPrefs() { Engine::Preferences::Delete(StoredPrefsKey); }

Locale LocaleProvider::GetLocale() {
  const Json sources[] = {ReadFromStoredPrefs(), ReadFromNativePrefs()};
  return Locale(GetLocaleIdentifier(sources), GetPreferredLanguages(sources));
}

std::string LocaleProvider::GetLocaleIdentifier(std::span<const Json> sources) {
  for (const Json& source : sources)
    if (Data::IsValid(source.LocaleIdentifier)) return source.LocaleIdentifier;
  return "en-US";
}

// Stored "fr" and the device's "de", "fr" give "fr", "de": a repeated language keeps its first
// place. The Locale constructor adds the wider languages and English afterwards.
std::vector<Language> LocaleProvider::GetPreferredLanguages(std::span<const Json> sources) {
  std::vector<Language> languages;
  for (const Json& source : sources)
    for (const std::string& identifier : source.PreferredLanguageIdentifiers)
      if (Data::IsValid(identifier) &&
          std::ranges::find(languages, identifier, &Language::GetIdentifier) == languages.end())
        languages.emplace_back(identifier);
  // The result is never empty, so Locale's fallback to its own identifier is not used for a locale
  // made by GetLocale.
  if (languages.empty()) languages.emplace_back("en");
  return languages;
}

}  // namespace KippoLocalization
