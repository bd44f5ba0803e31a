/*
 * Finds the text of a key by asking the languages in the given order and taking the first text
 * that is not empty. The shorter overloads pass the key as its own fallback value, and the format
 * calls fill placeholders after the text is chosen. Lookups all go through GetLocalizedString,
 * which strips the tag from the key and keeps one table per language identifier in
 * m_LanguageDictionary, loaded at the first lookup and held until Clear.
 */
#include "localization/references/LocalizedStringReference.h"

#include <algorithm>
#include <cctype>

#include "engine/core/Json.h"
#include "engine/core/Log.h"

using namespace Engine;

namespace KippoLocalization {

bool LocalizedStringReference::IsKeyExtern(std::string_view key) {
  // A key shorter than the tag gives a shorter range, so it compares unequal instead of failing.
  // Only the key is lowered, so ExternTag itself has to stay in lower case.
  return std::ranges::equal(key.substr(0, ExternTag.size()), ExternTag, {},
                            [](unsigned char c) { return std::tolower(c); });
}

// Loads tables just as GetString does, but gives no warning when no language has the text.
bool LocalizedStringReference::HasString(std::string_view key, const LookupLanguages& languages) {
  return std::ranges::any_of(languages, [&](const Language& language) {
    return !GetLocalizedString(key, language).GetString().empty();
  });
}

std::string LocalizedStringReference::GetString(std::string_view key, const LookupLanguages& languages) {
  // The fallback is the key as it was passed, with its tag if it has one.
  return GetString(key, key, languages);
}
std::string LocalizedStringReference::GetString(std::string_view key, std::string_view value,
                                                const LookupLanguages& languages) {
  for (const Language& language : languages) {
    std::string text = GetLocalizedString(key, language).GetString();
    // An entry with an empty text counts as missing, so the next language is asked.
    if (!text.empty()) return text;
  }
  Log::Warning(this, "Could not get string for key: {0}", key);
  return std::string(value);
}

std::string LocalizedStringReference::GetStringFormat(std::string_view key, FormatArguments arguments,
                                                      const LookupLanguages& languages) {
  return GetStringFormat(key, key, arguments, languages);
}
std::string LocalizedStringReference::GetStringFormat(std::string_view key, std::string_view value,
                                                      FormatArguments arguments,
                                                      const LookupLanguages& languages) {
  // The fallback value goes through the same formatting, so it may hold placeholders too.
  return FormatList(GetString(key, value, languages), arguments);
}

std::string LocalizedStringReference::GetPluralString(std::string_view key, int count,
                                                      const LookupLanguages& languages) {
  return GetPluralString(key, key, count, languages);
}
std::string LocalizedStringReference::GetPluralString(std::string_view key, std::string_view value, int count,
                                                      const LookupLanguages& languages) {
  for (const Language& language : languages) {
    LocalizedString string = GetLocalizedString(key, language);
    // A language without the text needs no rule.
    if (string.GetKey().empty()) continue;
    // The plural rule is that of the language whose table is being read, not of the first one
    // asked, since the forms belong to that language.
    std::string text = string.GetPluralString(count, LocalizedString::GetPluralizationRule(language));
    if (!text.empty()) return text;
  }
  Log::Warning(this, "Could not get plural string for key: {0}", key);
  return std::string(value);
}

std::string LocalizedStringReference::GetPluralStringFormat(std::string_view key, int count,
                                                            FormatArguments arguments,
                                                            const LookupLanguages& languages) {
  return GetPluralStringFormat(key, key, count, arguments, languages);
}
std::string LocalizedStringReference::GetPluralStringFormat(std::string_view key, std::string_view value,
                                                            int count, FormatArguments arguments,
                                                            const LookupLanguages& languages) {
  return FormatList(GetPluralString(key, value, count, languages), arguments);
}

LocalizedString LocalizedStringReference::GetLocalizedString(std::string_view key, const Language& language) {
  if (IsKeyExtern(key)) {
    // "[Extern].Title.Text" is looked up as "Title.Text". The tag alone would leave an empty key,
    // so it stays whole and is logged.
    if (key.size() > ExternTag.size())
      key.remove_prefix(ExternTag.size());
    else
      Log::Warning(this, "[LocalizedStringReference] Improperly formatted key ({0})", key);
  }
  // An empty table from a failed load is kept as well, so a broken one is not loaded and logged
  // again at each lookup.
  auto found = m_LanguageDictionary.find(language.GetIdentifier());
  if (found == m_LanguageDictionary.end())
    found =
        m_LanguageDictionary.emplace(language.GetIdentifier(), LoadLocalizedStringDictionary(language)).first;
  return found->second.Get(std::string(key));
}

LocalizedStringDictionary LocalizedStringReference::LoadLocalizedStringDictionary(
    const Language& language) const {
  // A language without a reference is a normal case and gives no warning.
  if (!GetResourceReference(language)) return {};
  Request request = Load(language);
  std::string error = request->GetError();
  Json table;
  // The parser gets the string that already holds the load's error, so the one check below covers
  // both steps.
  if (TextAsset* text = request->GetAsset()) table = Json::Parse(text->GetText(), &error);
  if (!error.empty())
    Log::Warning(this, "Could not load the texts for {0}: {1}", language.GetIdentifier(), error);
  return LocalizedStringDictionary(table);
}

}  // namespace KippoLocalization

ENGINE_CLASS(KippoLocalization::LocalizedStringReference)
