#include "localization/DeviceLocale.h"

#include <algorithm>
#include <cctype>
#include <cstdlib>

namespace KippoLocalization {
namespace {

std::string GetVariable(const char* name) {
  const char* value = std::getenv(name);
  return value ? value : "";
}

// The locale's own name comes after the list of languages.
LocaleProvider::Json MakeRecord(const std::string& locale, const std::string& languages) {
  LocaleProvider::Json json{DeviceLocale::ToIdentifier(locale), {}};
  std::string names = languages + ":" + locale;
  for (size_t begin = 0; begin <= names.size();) {
    size_t end = std::min(names.find(':', begin), names.size());
    if (std::string identifier = DeviceLocale::ToIdentifier(names.substr(begin, end - begin));
        !identifier.empty())
      json.PreferredLanguageIdentifiers.push_back(identifier);
    begin = end + 1;
  }
  return json;
}

// People also write "DE" or "pt-br": the language gets small letters, the country capitals, and the script
// one capital.
void SetCase(std::string& identifier) {
  for (size_t i = 0, part = 0; i < identifier.size(); ++i) {
    if (identifier[i] == '-') part = i + 1;
    const size_t length = std::min(identifier.find('-', part), identifier.size()) - part;
    const bool isCapital = part > 0 && (length == 2 || i == part);
    const auto letter = static_cast<unsigned char>(identifier[i]);
    identifier[i] = static_cast<char>(isCapital ? std::toupper(letter) : std::tolower(letter));
  }
}

}  // namespace

LocaleProvider::Json DeviceLocale::Read() {
  if (std::string languages = GetVariable("ZIMBLE_LANGUAGE"); !languages.empty())
    return MakeRecord(languages.substr(0, languages.find(':')), languages);
  for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    std::string locale = GetVariable(name);
    if (locale.empty()) continue;
    // Plain "C" asks for no language at all, whatever LANGUAGE says; "C.UTF-8" leaves the choice to it.
    return locale == "C" || locale == "POSIX" ? LocaleProvider::Json()
                                              : MakeRecord(locale, GetVariable("LANGUAGE"));
  }
  return {};
}

std::string DeviceLocale::ToIdentifier(std::string_view name) {
  // The only digits before those of the encoding are a region's.
  std::string identifier(name.substr(0, name.find_first_of(".@0123456789")));
  std::ranges::replace(identifier, '_', '-');
  SetCase(identifier);
  if (!Data::IsValid(identifier)) return {};
  Data data(identifier);
  std::string script = data.GetScriptCode();
  const std::string& country = data.GetCountryCode();
  if (data.GetLanguageCode() == "zh" && script.empty())
    script = country == "TW" || country == "HK" || country == "MO" ? "Hant" : "Hans";
  return Data(data.GetLanguageCode(), script, country).GetIdentifier();
}

}  // namespace KippoLocalization
